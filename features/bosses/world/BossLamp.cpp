// The sign on home's button: it is lit while the world's boss is up, and tells for how long.

#include "engine/scene/Bound.h"
#include "engine/scene/Layout.h"
#include "engine/scene/Object.h"
#include "engine/scene/Watch.h"
#include "model/rivals/BossTGService.h"
#include "resources/HomeEntry.h"
#include "resources/ShortCut.h"
#include "ui/widgets/Countdown.h"

namespace {

[[maybe_unused]] const bool isAskedAtHome = HomeEntry::AtArrival([] {
  if (IsFeatureOffered("BossTGScene")) BossTGService::Instance().GetOutlook();
});

class BossLamp : public Component {
 protected:
  void OnEnable() override {
    Watch(*this, BossTGService::Instance().outlookChanged, [this] { Show(); });
    Show();  // the countdown ended when home was left for another first screen
  }

 private:
  // While the boss is away the countdown runs unseen, to a moment at which the next one has surely risen.
  void Show() {
    constexpr int64_t kRisingMs = 1500;
    const BossTGService& service = BossTGService::Instance();
    const int64_t end = service.UpUntilMs();
    light->SetActive(end > 0);
    pill->alpha = end > 0 ? 1 : 0;
    timeLb->Until(static_cast<double>(end > 0 ? end : service.NextStartMs() + kRisingMs) / 1000, [this] {
      Show();
      BossTGService::Instance().GetOutlook();
    });
  }

  Bound<Object> light{"light"}, pill{"pill"};
  Bound<Countdown> timeLb{"timeLb"};
};

}  // namespace

REGISTER_LAYOUT(BossLamp);
