/*
 * Plays celebrations one after another in a single view. Celebrate creates the view if there is
 * none and adds the moment to its queue; Show presents the first one and sets a timer for End,
 * which a click can also call. End removes that moment, shows the next or destroys the view, and
 * then calls the moment's `ended`.
 */
#include "ui/rewards/Moment.h"

#include <deque>

#include "core/PerPlayer.h"
#include "core/ScreenManager.h"
#include "engine/scene/Bound.h"
#include "engine/scene/Layout.h"
#include "engine/scene/Touch.h"
#include "engine/scene/Tween.h"
#include "engine/scene/World.h"
#include "engine/sound/Audio.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/ParticleView.h"
#include "ui/cells/RecruitGiftItem.h"
#include "ui/effects/Motion.h"
#include "ui/growth/Pedestal.h"

namespace {

class MomentView : public Component {
 public:
  void Bind(Binder& b) override { b.Click("End", &MomentView::End); }

  void Add(Moment moment) {
    moments.push_back(std::move(moment));
    // A size of 1 means that nothing was showing; otherwise End reaches the new moment in its
    // turn.
    if (moments.size() == 1) Show(moments.front());
  }

 private:
  void Show(const Moment& moment) {
    title->SetText(moment.title);
    big->SetText(moment.big);
    text->SetText(moment.text);
    gift->GetObject().SetActive(moment.gift.has_value());
    if (moment.gift) gift->SetData(*moment.gift);
    model->GetObject().SetActive(moment.heroId > 0 || moment.beastId > 0);
    if (moment.heroId > 0) model->ShowHero(moment.heroId, moment.star);
    if (moment.beastId > 0) model->ShowBeast(moment.beastId, moment.star);
    const float scale = moment.beastId > 0 ? 1.1f : 1.4f;  // both as tall as there is room below the ribbon
    model->GetObject().scale = {scale, scale};
    stats->Show(moment.stats);
    stats->CountUp();

    for (const auto& child : GetObject().Children()) {
      if (auto* confetti = child->Get<ParticleView>()) confetti->Play();
    }
    PopIn(*ribbon);
    PopIn(*middle, 0.1f);
    Burst(*middle, {1, 0.85f, 0.4f, 1}, 260);
    Audio::Play(moment.sound);
    AfterReal(0.3f, [this] { model->Play("Win"); });
    // Each stat adds reading time: three of them make 3.4 seconds.
    AfterReal(2.2f + 0.4f * static_cast<float>(moment.stats.size()), [this] { End(); });
  }

  void End() {
    // After a click the timer of this moment is still waiting, and would cut the next one short.
    CancelAll();
    // Taken out before pop_front destroys the moment. As a local it also doesn't depend on this
    // view, which may be on its way out when it is called.
    const std::function<void()> ended = std::move(moments.front().ended);
    moments.pop_front();
    Touch::Uncovered();
    if (moments.empty()) GetObject().Destroy();
    else Show(moments.front());
    // Comes last, when the queue has already moved on.
    if (ended) ended();
  }

  std::deque<Moment> moments;  // the first one shows
  Bound<Object> ribbon{"ribbon"}, middle{"middle"};
  Bound<Label> title{"title"}, big{"big"}, text{"text"};
  Bound<RecruitGiftItem> gift{"gift"};
  Bound<Pedestal> model{"model"};
  Bound<StatList> stats{"stats"};
};
REGISTER_LAYOUT(MomentView);

// Belongs to the player, so that a celebration ends at logout.
class MomentStage : public PerPlayer<MomentStage> {
 public:
  ~MomentStage() {
    if (view) view->Destroy();
  }
  Ref<Object> view;
};

}  // namespace

void Celebrate(Moment moment) {
  Ref<Object>& view = MomentStage::Instance().view;
  // While a view is up, a new moment just joins its queue, without another fade.
  if (!view) {
    view = &Layout::Create("MomentView", World::Root());
    // One layer below the flying coins of Chip.cpp, which therefore pass in front of the
    // celebration.
    view->layer = ScreenManager::kFrontLayer - 1;
    ArrangeLayer(*view);
    view->alpha = 0;
    FadeTo(*view, 1, 0.12f).InRealTime();
  }
  view->Get<MomentView>()->Add(std::move(moment));
}
