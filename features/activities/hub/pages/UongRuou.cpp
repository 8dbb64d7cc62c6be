// The wine feast: a lantern for each of its hours, and a mug that fills while one of them burns.

#include "core/ScreenManager.h"
#include "engine/scene/Bound.h"
#include "engine/scene/Tween.h"
#include "engine/sound/Audio.h"
#include "engine/text/TextTable.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Image.h"
#include "engine/widgets/Label.h"
#include "features/activities/hub/pages/Cells.h"
#include "features/activities/hub/pages/HubPage.h"
#include "ui/effects/Motion.h"
#include "ui/popups/ConfirmDialog.h"
#include "ui/rewards/Chip.h"

namespace {

// Integer division drops the minutes, so a window from 41400 to 46800 reads "11h-13h".
std::string HoursOf(const TimeHobNob& window) {
  return fmt::format("{}h-{}h", window.start_time / 3600, window.end_time / 3600);
}

class FeastLantern : public Component {
 public:
  // The text is set for every window, while the light and the paper's colour follow `isLit`. An
  // unlit lantern is dimmed by tinting the paper, so one image serves both states.
  void Show(const TimeHobNob& window, bool isLit) {
    hoursLb->SetText(HoursOf(window));
    light->SetActive(isLit);
    paper->color = isLit ? Color() : Color{0.5f, 0.45f, 0.58f, 1};
  }

 protected:
  void OnCreate() override {
    GetObject().angle = -3;
    // The swing begins at the -3 set above and goes to 3. Its time grows with the index, 1.7 s for
    // index 0 and 1.9 s for index 1, which keeps neighbouring lanterns out of step.
    RotateTo(GetObject(), 3, 1.7f + 0.2f * static_cast<float>(GetObject().Index())).By(Ease::InOutSine).BackAndForth();
  }

 private:
  Bound<Image> paper{"paper"};
  Bound<Object> light{"light"};
  Bound<Label> hoursLb{"hoursLb"};
};
REGISTER_LAYOUT(FeastLantern);

class UongRuou : public HubPage {
 public:
  void Bind(Binder& b) override { b.Click("OnClickDrink", &UongRuou::OnClickDrink); }

 private:
  void OnEnable() override {
    // Pour() goes on from the level it finds and does nothing at a full mug, so the mug must be
    // emptied here for the wine to be seen rising again.
    Fill(0);
    HubPage::OnEnable();
  }

  void Refresh() override {
    constexpr float kSideBySide = 3;  // more lanterns get smaller
    const DrinkData& feast = Hub().hobnob;
    const bool canDrink = feast.CanDrink();
    const std::optional<size_t> next = feast.NextDrinkIndex();
    std::string hours;
    FillCells(*lanterns, feast.times.size(), "FeastLantern", [&](Object& cell, size_t i) {
      // An empty `next` equals no index, so at most one lantern is lit, and none while the player
      // can't drink.
      cell.Get<FeastLantern>()->Show(feast.times[i], canDrink && i == next);
      hours += fmt::format("{}{},", i > 0 ? " " : "", HoursOf(feast.times[i]));
    });
    // Up to three lanterns keep scale 1, and four get 3 / 4 = 0.75. The max also avoids a division
    // by zero when there are no windows.
    lanterns->scale = Vec2{1, 1} * (kSideBySide / std::max(kSideBySide, static_cast<float>(feast.times.size())));
    Say(next ? Text("bc_drink_talk", hours) : Text("hub_feast_closed"));
    btnDrink->SetInteractable(canDrink);
    if (!next) lTime->SetText("");
    else if (canDrink) lTime->SetText(Text("bc_drink_endwhen", ServerTime::FormatTime(feast.times[*next].end_time)));
    else lTime->SetText(Text("bc_drink_nextturnwhen", ServerTime::FormatTime(feast.times[*next].start_time)));

    // Toast() may have left the mug raised or tilted, so the pose is reset before anything is
    // poured.
    Lift(0);
    Stop(pouring);
    // A stopped Pour() never reaches its own last line, so the stream has to be switched off here.
    stream->SetActive(false);
    if (canDrink && IsActive()) pouring = Run(Pour());
    else Fill(0);
  }

  // `part` runs from 0, empty, to 1, full. The foam rides 10 units above the wine's surface,
  // vanishes at 0.05 or less, and is never squeezed below 0.3 of its height.
  void Fill(float part) {
    wine->fill.y = part;
    foam->SetActive(part > 0.05f);
    foam->position.y = wine->size.y * part + 10;
    foam->scale = {1, std::max(part, 0.3f)};
  }

  // 0 is the mug at rest, 1 the mug raised and a quarter larger. The angle is cleared too, so a
  // caller that wants a tilt must set it after this call.
  void Lift(float part) {
    mug->position = Vec2{120, 100} * part;
    mug->scale = Vec2{1, 1} * (1 + 0.25f * part);
    mug->angle = 0;
  }

  Routine Pour() {
    const float from = wine->fill.y;
    if (from >= 1) co_return;
    stream->SetActive(true);
    // The time shrinks with what is missing, which keeps the speed the same: a half-full mug takes
    // 0.65 s instead of 1.3 s.
    co_await Glide(1.3f * (1 - from), [&](float part) { Fill(Mix(from, 1.0f, part)); });
    stream->SetActive(false);
  }

  void OnClickDrink() {
    Hub().Drink(IfShown([this] { Play(Toast()); }));
  }

  // Raises the mug, empties it while it tilts, lowers it and then tells of the success. The
  // pouring must stop first, since it sets the wine's level through Fill() as well.
  Routine Toast() {
    Stop(pouring);
    stream->SetActive(false);
    Fill(1);
    Cheer();
    co_await Glide(0.35f, [this](float part) { Lift(Eased(Ease::OutBack, part)); });
    Audio::Play("gulp");
    co_await Glide(0.9f, [this](float part) {
      // The tilt grows towards 50 with a tremble of up to 3 either way, while the wine sinks
      // evenly.
      mug->angle = 50 * Eased(Ease::OutCubic, part) + 3 * std::sin(part * 25);
      Fill(1 - part);
    });
    Audio::Play("heal");
    Burst(*mug, {1, 0.45f, 0.45f, 1}, 160);
    FlyToChips(std::vector<GiftItem>(1, {.type = GiftItemType::Heart, .number = DrinkData::kHearts}), *mug);
    co_await Glide(0.6f, [this](float part) {
      Lift(1 - part * part);
      // This follows Lift() because Lift() clears the angle. Halfway through, the mug is still
      // 0.75 raised but its tilt is down to 6.25, so it straightens before it comes down.
      mug->angle = 50 * (1 - Eased(Ease::OutCubic, part));
    });
    ScreenManager::Instance()->PopUp("ConfirmDialog", ConfirmDialogData(10, Text("bc_drink_success"), {}));
  }

  Bound<Object> lanterns{"lanterns"}, mug{"mug"}, foam{"foam"}, stream{"stream"};
  Bound<Image> wine{"wine"};
  Bound<Button> btnDrink{"btnDrink"};
  Bound<Label> lTime{"LTimeUR"};
  int pouring = 0;  // the routine
};
REGISTER_LAYOUT(UongRuou);

}  // namespace
