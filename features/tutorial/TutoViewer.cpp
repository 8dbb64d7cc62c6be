#include "features/tutorial/TutoViewer.h"

#include "core/Notice.h"
#include "core/ScreenManager.h"
#include "engine/Clock.h"
#include "engine/scene/Layout.h"
#include "engine/scene/Theme.h"
#include "engine/scene/Touch.h"
#include "engine/scene/Tween.h"
#include "engine/scene/World.h"
#include "engine/text/TextTable.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/ScrollView.h"
#include "features/tutorial/TutoManager.h"
#include "features/tutorial/TutoSpot.h"
#include "net/GameClient.h"
#include "ui/effects/Motion.h"
#include "ui/widgets/TutoPlayTalk.h"

REGISTER_LAYOUT(TutoViewer);

namespace {

// Real seconds.
constexpr float kActionPatience = 8, kTargetPatience = 4, kScenePatience = 1;
constexpr float kGuardTime = 0.5f;  // before a step shows, the second half of a double tap is caught for so long
constexpr float kSecondTap = 1;     // after it shows, a tap beside its target may still be meant for the one before

constexpr float kLettersPerSecond = 50;
constexpr float kDarkWithTalk = 0.6f, kDarkWithHand = 0.4f;
constexpr float kMargin = 12;       // the width of the bright edge around the target
constexpr float kHandLength = 140;  // including its swing
constexpr Vec2 kTalkSize{620, 190};

Rect Window() { return Rect::Around({}, World::Size()); }
Rect AreaOf(const Widget& widget) { return widget.GetObject().WorldTransform().Bounds(widget.Place()); }
bool IsEverywhere(const Rect& area) { return area.Height() > World::Size().y * 0.9f; }

bool IsAnswerAwaited() { return std::ranges::any_of(GameClient::Instance().Pending(), &ReconnectObject::isAwaited); }

template <class Test>
Object* FindShown(Object* object, const Test& fits) {
  if (!object || !object->IsShown()) return nullptr;
  if (fits(*object)) return object;
  for (const auto& child : object->Children()) {
    if (Object* found = FindShown(child.get(), fits)) return found;
  }
  return nullptr;
}

Widget* ClickableOf(const Object& object) {
  for (const auto& component : object.Components()) {
    Widget* widget = component->AsWidget();
    if (widget && widget->isTouchable && widget->TakesClick()) return widget;
  }
  return nullptr;
}

// Adds the parts that hang out of a button and are pressed with it, as its caption.
void IncludeParts(const Object& object, Rect& area) {
  for (const auto& child : object.Children()) {
    const auto* part = child->Get<Widget>();
    if (!child->IsActive() || dynamic_cast<const Button*>(part)) continue;
    if (part && part->isTouchable && part->clicked.IsEmpty()) area.Include(AreaOf(*part));
    IncludeParts(*child, area);
  }
}

// Where the talk stands when it points at nothing. On a result, headline and rewards have to stay in sight: it
// stands before the heroes, or takes the place of the button whose work its tap does.
Vec2 FreePlace(Object* screen) {
  constexpr float kAloft = 0.35f;  // of the window's height, above its middle
  constexpr Vec2 kBelowFeet{0, -40};
  const auto find = [screen](std::string_view name) {
    return FindShown(screen, [name](const Object& object) { return object.name == name; });
  };
  if (const Object* heroes = find("heroGrid")) return heroes->WorldPoint() + kBelowFeet;
  const Object* button = find("CloseBtn");
  return button ? button->WorldPoint() : Vec2{0, kAloft * World::Size().y};
}

void BringIntoView(const Widget& widget) {
  auto* list = widget.GetObject().GetAbove<ScrollView>();
  if (!list) return;
  const Rect view = AreaOf(*list), area = AreaOf(widget);
  const auto beyond = [](float before, float after) { return std::max(after, 0.0f) - std::max(before, 0.0f); };
  const float way = list->axis == ScrollView::Axis::Vertical ? beyond(area.top - view.top, view.bottom - area.bottom)
                                                             : beyond(view.left - area.left, area.right - view.right);
  if (std::abs(way) > 1 && !list->IsMoving()) list->SetOffset(std::clamp(list->Offset() + way, 0.0f, list->Range()));
}

}  // namespace

void TutoViewer::Bind(Binder& b) {
  b.Click("OnBtnClicked", &TutoViewer::OnBtnClicked)
      .Click("OnBgClicked", &TutoViewer::OnBgClicked)
      .Click("OnSkipBtnClicked", &TutoViewer::OnSkipBtnClicked);
}

void TutoViewer::ShowStep(const TutoStep& step, bool canSkip) {
  item = step;
  ArrangeLayer(GetObject());
  skipBtn->SetActive(canSkip);
  blocker->isTouchable = spot->isTouchable = item.needTouch;
  MoveBy(*hand, {0, 30}, 0.5f).InRealTime().BackAndForth();
  FadeTo(ring->GetObject(), 0.35f, 0.5f).InRealTime().BackAndForth();
  FollowScene();
  EveryFrame();
}

bool TutoViewer::IsPointing() const { return shown->IsShown(); }

// The overlay lies just above its screen and the menu. A notice may pass over it, and for any other popup it hides.
bool TutoViewer::FollowScene() {
  constexpr int kAboveMenu = 9;
  const ScreenManager& screens = *ScreenManager::Instance();
  const std::string top = screens.TopScene();
  const bool isThere = item.type != TStepType::WaitScene && screens.IsSceneActive(item.sceneName) &&
                       (top == item.sceneName || top == "NoticePopup");
  body->SetActive(isThere);
  if (!isThere) return false;
  GetObject().layer = std::max(screens.GetRoot(item.sceneName)->layer.value_or(0), kAboveMenu);
  return top == item.sceneName && !screens.IsBusy();
}

void TutoViewer::OnFrame(float) {
  // A hasty player has closed a result before the hand came.
  if (takesAnyTap && !ScreenManager::Instance()->IsSceneInAnyStack(item.sceneName)) return Finish();
  if (!FollowScene()) return body->IsActive() ? void() : AwaitScene();
  if (IsCovered()) return;
  waited += Clock::RealFrameTime();
  const Ref<TutoViewer> self = this;
  Advance();
  if (self)
    blocker->isTouchable = item.needTouch && (IsPointing() || waited < (hasBegun ? 0 : item.delay) + kGuardTime);
}

// The last tap should have led to the step's screen. If nothing more happens, it was refused.
void TutoViewer::AwaitScene() {
  const ScreenManager& screens = *ScreenManager::Instance();
  const std::string top = screens.TopScene();
  if (screens.IsBusy() || IsAnswerAwaited() || std::exchange(restsOn, top) != top) rested = 0;
  rested += Clock::RealFrameTime();
  if (rested < kScenePatience) return;
  rested = 0;
  TutoManager::Instance().TryAgain();
}

bool TutoViewer::IsCovered() {
  if (!item.needTouch) return false;
  const bool blocks = std::exchange(blocker->isTouchable, true);
  const Widget* inFront = Touch::At({});
  blocker->isTouchable = blocks;
  return !inFront || inFront->GetObject().GetAbove<TutoViewer>() != this;
}

void TutoViewer::Advance() {
  if (!hasBegun && !IsDue()) return;

  if (item.type == TStepType::LockScreen || (!item.HasTarget() && !item.needTouch)) return Point(nullptr);
  Widget* target = FindTarget();
  takesAnyTap = target && IsEverywhere(AreaOf(*target));
  if (target) BringIntoView(*target);
  if (target && CanReach(*target)) {
    waited = 0;
    return Point(target);
  }
  if (!item.needTouch) return Point(nullptr);
  shown->SetActive(false);
  if (waited > kTargetPatience) TutoManager::Instance().GiveUp();
}

// False while the step waits for its action or its delay, and when it ended before it was shown.
bool TutoViewer::IsDue() {
  TutoManager& manager = TutoManager::Instance();
  const bool awaitsAction = item.type == TStepType::WaitAction;
  if (awaitsAction && !manager.HasHappened(item.actionName) && waited < kActionPatience) return false;
  if (awaitsAction && !item.HasTarget()) {
    manager.NextStep();
    return false;
  }
  if (waited < item.delay) return false;
  if (item.premise && !item.premise()) {
    if (!IsAnswerAwaited()) manager.TryAgain();
    return false;
  }
  hasBegun = true;
  waited = 0;
  const Ref<TutoViewer> self = this;
  if (item.StartCallback) item.StartCallback();
  return self != nullptr;
}

Widget* TutoViewer::FindTarget() const {
  const ScreenManager& screens = *ScreenManager::Instance();
  const auto isNamed = [this](const Object& object) { return object.name == item.btnname; };
  Object* object = item.targetBtnObj ? item.targetBtnObj.Get() : FindShown(screens.GetRoot(item.sceneName), isNamed);
  if (!object && screens.GetMenu()) object = FindShown(&screens.GetMenu()->GetObject(), isNamed);
  const Object* clickable = FindShown(object, ClickableOf);
  return clickable ? ClickableOf(*clickable) : nullptr;
}

// Tells whether a finger would reach the target if there were no overlay. Parts of the target don't cover it, nor does
// what stands in the middle of one that fills the window.
bool TutoViewer::CanReach(const Widget& widget) {
  const Rect area = AreaOf(widget);
  const Vec2 point = IsEverywhere(area) ? Vec2{0, Window().bottom + 1} : area.Centre();
  const std::optional<int> layer = std::exchange(GetObject().layer, -1);
  const Widget* hit = Window().Contains(point) ? Touch::At(point) : nullptr;
  GetObject().layer = layer;
  const Object* object = hit ? &hit->GetObject() : nullptr;
  while (object && object != &widget.GetObject()) object = object->Parent();
  return object != nullptr;
}

// Runs in each frame, because targets slide and windows change their size. Without a target the player may tap
// anywhere.
void TutoViewer::Point(Widget* target) {
  Rect area = target ? AreaOf(*target) : Window();
  if (target) IncludeParts(target->GetObject(), area);
  if (target) area = area.Grown(kMargin);
  const bool isSmall = !IsEverywhere(area), talks = !item.talk.empty();
  spot->target = item.type == TStepType::ActionByStep ? nullptr : target;
  spot->GetObject().position = area.Centre();
  spot->size = area.Size();
  ring->size = area.Size();
  ring->GetObject().SetActive(isSmall);
  const float dark = talks && !item.isAloft ? kDarkWithTalk : item.showPoint ? kDarkWithHand : 0;
  const Color shade = Theme::GetColor("well");
  spot->color = shade.WithAlpha(isSmall && item.needTouch && item.dims ? dark : 0);
  blocker->color = shade.WithAlpha(item.lockBgTransperent);

  pointer->SetActive(isSmall && item.showPoint);
  PlaceHand(area);
  talkBox->SetActive(talks);
  tapHint->SetActive(!isSmall && item.needTouch);
  PlaceTalk(area);
  PlaceSkip(area);
  if (shown->IsActive()) return;

  shown->SetActive(true);
  pointsSince = Clock::Real();
  shown->alpha = 0;
  FadeTo(*shown, 1, 0.18f).InRealTime();
  if (!talks || !talkLb->GetText().empty()) return;
  PopIn(*talkBox);
  talkLb->SetText(TutoManager::Instance().WordsOf(item));
  talkLb->Type(kLettersPerSecond);
  playTalk->talkPath = item.talkPath;
  playTalk->Talk();
}

// The hand lies on the side that the step names, or on the other one if the window ends there.
void TutoViewer::PlaceHand(const Rect& area) {
  constexpr Vec2 kSides[] = {{0, 1}, {-1, 0}, {1, 0}, {0, -1}};
  Vec2 side = kSides[static_cast<size_t>(item.pointer)];
  const auto edge = [&] { return area.Centre() + side * area.Size() * 0.5f; };
  if (!Window().Contains(edge() + side * (kHandLength * 0.7f))) side = side * -1;
  pointer->position = edge() - side * (2 * kMargin);
  pointer->angle = side.x != 0 ? -90 * side.x : side.y > 0 ? 0 : 180;
  pointer->scale.x = side.y * area.Centre().x > 0 ? -1 : 1;  // the fist points towards the middle of the window
}

// The talk stands beside the hand, towards the middle of the window, and never over the target.
void TutoViewer::PlaceTalk(const Rect& area) {
  const Vec2 room = (World::Size() - kTalkSize) * 0.5f;
  const auto moveTo = [&](Vec2 at) {
    talkBox->position = {std::clamp(at.x, -room.x, room.x), std::clamp(at.y, -room.y, room.y)};
  };
  if (item.isAloft || IsEverywhere(area)) return moveTo(FreePlace(ScreenManager::Instance()->GetRoot(item.sceneName)));
  Rect taken = area;
  taken.Include(Rect::Around(pointer->WorldPoint({0, kHandLength / 2}), {kHandLength, kHandLength}));
  const float y = taken.Centre().y < 0 ? taken.top + kTalkSize.y / 2 : taken.bottom - kTalkSize.y / 2;
  moveTo({area.Centre().x, y});
}

// The skip button is in the upper right corner, unless the hand points there. It must not be taken for the target.
void TutoViewer::PlaceSkip(const Rect& area) {
  constexpr Vec2 kFromCorner{96, 25};
  const Vec2 corner = World::Size() * 0.5f - kFromCorner;
  const bool isInTheWay =
      !IsEverywhere(area) && area.right > corner.x - kHandLength && area.top > corner.y - 2 * kHandLength;
  skipBtn->position = {corner.x, isInTheWay ? -corner.y : corner.y};
}

void TutoViewer::OnBtnClicked() {
  TutoManager& manager = TutoManager::Instance();
  const Ref<TutoViewer> self = this;
  manager.BeginTap();
  spot->ClickTarget();
  if (self) Finish();
}

void TutoViewer::Finish() {
  const Ref<TutoViewer> self = this;
  if (item.Callback) item.Callback();
  if (!self) return;  // the tap or its callback has led to another step
  TutoManager& manager = TutoManager::Instance();
  item.autoNext ? manager.NextStep() : manager.ClearTutoViewer();
}

void TutoViewer::OnBgClicked() {
  if (IsPointing() && Clock::Real() - pointsSince > kSecondTap) ShowNoticePopup(Text("msg_xin_lam_theo_huong_dan"));
}

void TutoViewer::OnSkipBtnClicked() { TutoManager::Instance().ForceFinishTutoList(); }
