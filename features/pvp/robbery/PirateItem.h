#pragma once
// A target of robbery: a boat with its captain and its cargo, and a card beside it.

#include "engine/scene/Bound.h"
#include "engine/scene/Component.h"
#include "features/pvp/robbery/PirateModel.h"

class Button;
class Image;
class PlayerCard;
class UIHeroSlot;

// Everybody keeps the same boat on all screens.
void ShowBoat(int uid, Image& sail, Image& hull);

class PirateItem : public Component {
 public:
  void Bind(Binder& b) override;
  void SetData(const PirateUser& data);

 protected:
  void OnCreate() override { EveryFrame(); }
  void OnFrame(float seconds) override;

 private:
  void OnPirateBtn();
  void OnShowInfoBtn();

  PirateUser item;
  Bound<Object> boat{"boat"}, cargo{"cargo"}, goods{"goods"};
  Bound<Image> sail{"sail"}, hull{"hull"};
  Bound<UIHeroSlot> captain{"captain"};
  Bound<PlayerCard> card{"card"};
  Bound<Button> pirateBtn{"Pirate"};
};
