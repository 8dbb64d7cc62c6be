#pragma once
// The card for one kind of draw. It shows the quality that is promised, the event's gifts, and the next draw's price.

#include "engine/scene/Component.h"

class ConfigRecruit;
class Countdown;
class Image;
class Label;
class PriceButton;
class ProgressBar;
class RewardRow;

class RecruitCard : public Component {
 public:
  void Bind(Binder& b) override;
  void UpdateData(const ConfigRecruit& kind);

 private:
  void ShowPromise();
  void ShowTime();
  void RecruitButtonCallback();

  Ref<const ConfigRecruit> rConfig;
  Ref<Image> cardBackground, lure;
  Ref<Label> cardTitle, eventName, eventDate, receivedLabel, heroName, tickets;
  Ref<Countdown> cardTime;
  Ref<ProgressBar> progress;
  Ref<RewardRow> gridGift;
  Ref<PriceButton> recruitBtn;
};
