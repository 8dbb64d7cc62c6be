#pragma once
// The card for one kind of draw. It shows the quality that is promised, the event's gifts, and the next draw's price.

#include "engine/scene/Bound.h"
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
  Bound<Image> cardBackground{"cardBackground"}, lure{"lure"};
  Bound<Label> cardTitle{"cardTitle"}, eventName{"eventName"}, eventDate{"eventDate"};
  Bound<Label> receivedLabel{"receivedLabel"}, heroName{"heroName"}, tickets{"tickets"};
  Bound<Countdown> cardTime{"cardTime"};
  Bound<ProgressBar> progress{"progress"};
  Bound<RewardRow> gridGift{"gridGift"};
  Bound<PriceButton> recruitBtn{"RecruitBtn"};
};
