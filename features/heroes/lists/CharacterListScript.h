#pragma once
// The whole crew in one row, with one of them chosen.

#include <functional>
#include <memory>

#include "engine/scene/Component.h"

class BaseCharacter;
class RecycleList;

class CharacterListScript : public Component {
 public:
  void Bind(Binder& b) override;
  void SetData(const std::shared_ptr<BaseCharacter>& chosen);

  std::function<void(const std::shared_ptr<BaseCharacter>&)> callback;  // another hero was pressed

 private:
  Ref<RecycleList> listCharWrap;
};
