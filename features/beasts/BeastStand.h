#pragma once
// A beast on its pedestal, with its stars, name, level and force at its feet.

#include "engine/JsonNode.h"
#include "engine/scene/Component.h"

class Label;
class Pedestal;
class UIStarGrid;

class BeastStand : public Component {
 public:
  void Bind(Binder& b) override;
  void Show(const JsonNode& beast);  // of the player, or of the tables: then without level and force
  Pedestal& Model() const { return *model; }

 private:
  Ref<Pedestal> model;
  Ref<UIStarGrid> charStar;
  Ref<Label> lbName, lbLevel, lbLucChien;
  Ref<Object> numbers;
};

void CelebrateNewBeast(int beastId);
void CelebrateGrowth(std::string title, std::string text, const JsonNode& beast, const JsonNode& attributeBefore);
