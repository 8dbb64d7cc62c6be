/*
 * Shows one shared tooltip whose inner template is chosen by the type of the data. Show takes the
 * owner and the callback, ShowUtil fades out what is still visible, and Switch fills the template,
 * sizes the panel, places it and fades it in. Templates stay as children of `content` and are used
 * again by name. The template's own widget size drives the panel, so it must be filled before it
 * is measured.
 */
#include "ui/tooltips/GiftItemDetailTooltip.h"

#include "engine/scene/Layout.h"
#include "engine/scene/Tween.h"
#include "engine/widgets/Image.h"
#include "ui/tooltips/TooltipContent.h"

namespace {

constexpr float kFadeIn = 0.12f, kFadeOut = 0.06f, kSmallest = 0.85f, kMargin = 16;
constexpr std::string_view kFallback = "SimpleGiftTooltipContent";

// Some rewards have more to tell.
constexpr std::pair<GiftItemType, std::string_view> giftContents[] = {
    {GiftItemType::Accessory, "AccesTooltipContent"},
    {GiftItemType::HeroPiece, "CharPieceTooltipCnt"},
};

struct Kind {
  bool (*fits)(const ScreenData&);
  std::string layout;
};
// The list is built at its first use, so a registration that runs during static initialization
// finds it ready.
std::vector<Kind>& Kinds() {
  static std::vector<Kind> kinds;
  return kinds;
}

Ref<GiftItemDetailTooltip> tooltip;

}  // namespace

REGISTER_LAYOUT(GiftItemDetailTooltip);

GiftItemDetailTooltip& GiftItemDetailTooltip::DefaultTooltip(Object& owner) {
  Object* screen = &owner;
  while (screen->Parent() && !screen->layer) screen = screen->Parent();
  if (!tooltip) tooltip = Layout::Create("GiftItemDetailTooltip", *screen).Get<GiftItemDetailTooltip>();
  if (tooltip->GetObject().Parent() != screen) tooltip->GetObject().MoveTo(*screen);
  return *tooltip;
}

void GiftItemDetailTooltip::RegisterContent(bool (*fits)(const ScreenData&), std::string_view layout) {
  Kinds().push_back({fits, std::string(layout)});
}

std::string GiftItemDetailTooltip::ContentFor(const ScreenData& data) {
  std::string_view name = kFallback;
  if (const auto* gift = data.As<GiftItem>()) {
    const auto special = std::ranges::find(giftContents, gift->type, &std::pair<GiftItemType, std::string_view>::first);
    if (special != std::end(giftContents)) name = special->second;
  }
  // There is no early exit: a registered kind wins over giftContents, and the last one that fits
  // wins over earlier ones.
  for (const Kind& kind : Kinds()) {
    if (kind.fits(data)) name = kind.layout;
  }
  return std::string(name);
}

void GiftItemDetailTooltip::Show(ScreenData data, Object& newOwner, std::function<void()> quit) {
  // The owner must be set first, since CanShow compares it with the one before. For the same owner
  // while the tooltip shows, data and quit are dropped and the old ones stay.
  SetOwner(&newOwner);
  if (!CanShow()) return;
  OnQuit = std::move(quit);
  ShowUtil(data);
}

void GiftItemDetailTooltip::ShowUtil(const ScreenData& data) {
  Object& object = GetObject();
  StopTweens(object);
  if (!IsShowing()) return Switch(data);
  FadeTo(object, 0, kFadeOut).By(Ease::InSine);
  // The data is copied into the callback, because the reference may be gone when the fade has
  // ended.
  ScaleTo(object, kSmallest, kFadeOut).By(Ease::InSine).Then([this, data] { Switch(data); });
}

void GiftItemDetailTooltip::Switch(const ScreenData& data) {
  const std::string name = ContentFor(data);
  Object* wanted = content->Child(name);
  if (!wanted) wanted = &Layout::Create(name, *content);
  for (const auto& child : content->Children()) child->SetActive(child.get() == wanted);
  current = wanted->Get<TooltipContent>();

  Object& object = GetObject();
  // The order matters: SetContent sets the template's size, CalcSize reads it, and Reposition
  // calls CalcSize again to place the panel.
  object.SetActive(true);
  if (current) current->SetContent(data);
  background->size = CalcSize();
  object.scale = {1, 1};
  Reposition();
  // A timer left from the previous content would otherwise hide this one too early.
  Cancel("hide");
  if (TimeForHide > 0)
    After(
        TimeForHide, [this] { SetHide(); }, "hide");

  object.alpha = 0;
  object.scale = {kSmallest, kSmallest};
  FadeTo(object, 1, kFadeIn).By(Ease::OutSine);
  ScaleTo(object, 1, kFadeIn).By(Ease::OutSine);
}

Vec2 GiftItemDetailTooltip::CalcSize() const {
  const auto* widget = current ? current->GetObject().Get<Widget>() : nullptr;
  return (widget ? widget->size : Vec2{200, 60}) + Vec2{2 * kMargin, 2 * kMargin};
}

void GiftItemDetailTooltip::OnHookPressOther(Widget*) {
  SetHide();
  // Emptied before it runs, so it runs once at most, and it may itself show the tooltip with a new
  // callback.
  if (OnQuit) std::exchange(OnQuit, {})();
}
