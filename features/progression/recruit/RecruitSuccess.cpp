// What a draw has brought, or pieces have made (RecruitSuccessData). A bottle rises from the sea and shines in the
// colour of the best who is in it; one hero makes an entrance; many land in a row that stops for the rare. A tap skips
// it all.

#include <algorithm>

#include "core/ConfirmPopupSceneData.h"
#include "core/DisplayTables.h"
#include "core/ScreenController.h"
#include "core/ScreenManager.h"
#include "core/ScreenMotion.h"
#include "engine/scene/Bound.h"
#include "engine/scene/Layout.h"
#include "engine/scene/Routine.h"
#include "engine/scene/Tween.h"
#include "engine/sound/Audio.h"
#include "engine/text/TextTable.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Image.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/ParticleView.h"
#include "features/progression/recruit/RecruitChar.h"
#include "features/progression/recruit/RecruitGrid.h"
#include "features/progression/recruit/RecruitUtil.h"
#include "features/progression/recruit/RecruitedHero.h"
#include "features/tutorial/TutoManager.h"
#include "model/heroes/BaseCharacter.h"
#include "model/heroes/CharacterPiece.h"
#include "model/tables/BaseConfig.h"
#include "ui/effects/Motion.h"
#include "ui/growth/Costs.h"
#include "ui/popups/RecruitSuccessData.h"
#include "ui/rewards/RewardRow.h"

// Plays the result of a draw as a chain of routines that can be cut short. OnSet keeps a copy of
// the data and starts Play, which raises the bottle, lets a single hero enter or a row land, and
// ends in ShowResults. Skip stops the chain and calls the same ShowResults, so the methods behind
// it must reach the final picture from any point of the show. Drawing again goes through the
// callback in the data once the scene has closed.
class RecruitSuccess : public ScreenController {
 public:
  void Bind(Binder& b) override;
  void OnSet(const ScreenData& data) override;
  void OnHide() override;

 private:
  Routine Play();
  Routine RaiseBottle();
  Routine Enter(const BaseCharacter* hero);
  Routine LandRow();
  void Shine(int quality);
  void Flash();
  void Skip();
  void ShowResults();
  void ShowSingle(const IBaseItem& result);
  void ShowMany();
  void ShowButtons();
  void WaitWithAgain();
  void EnableAgain(bool canDraw);
  void CallbackRecruit(int times);

  RecruitSuccessData recruitData;
  Bound<Object> door{"door"}, bottle{"bottle"}, cork{"cork"}, whitePanel{"whitePanel"}, skip{"skip"};
  Bound<Object> extraPanel{"extraPanel"}, recruit10Time{"recruit10Time"}, buttonWidget{"buttonWidget"};
  Bound<Image> bottleLight{"bottleLight"}, aura{"aura"}, rays{"rays"};
  Bound<ParticleView> splash{"splash"}, particle{"particle"};
  Bound<RecruitChar> recruitCharacter{"recruitCharacter"};
  Bound<RecruitGrid> collGrid{"collGrid"};
  Bound<Label> pieceLabel{"pieceLabel"}, giftLabel{"giftLabel"};
  Bound<RewardRow> giftWidget{"giftWidget"}, giftGrid{"giftGrid"};
  Bound<PriceButton> again1Btn{"again1Btn"}, again10Btn{"again10Btn"};
  Bound<Object> rest{"rest"};
};
REGISTER_LAYOUT(RecruitSuccess);

void RecruitSuccess::Bind(Binder& b) {
  GetRootPanel()->Add<FadeMotion>();  // it fills the window
  b.Click("Skip", &RecruitSuccess::Skip).Click("WaitWithAgain", &RecruitSuccess::WaitWithAgain);
  b.Handle("Recruit1TimeCallback", [this](Widget&) { CallbackRecruit(1); });
  b.Handle("Recruit10TimeCallback", [this](Widget&) { CallbackRecruit(10); });
}

void RecruitSuccess::OnSet(const ScreenData& data) {
  const auto* given = data.As<RecruitSuccessData>();
  // With data of another type there is nothing to play, so the screen only shows an error, and
  // answering it closes the screen.
  if (!given) {
    const auto close = IfAlive(this, [this](bool) { OnCloseBtnTapped(); });
    return ScreenManager::Instance()->PopUp("ConfirmPopupScene",
                                            ConfirmPopupSceneData{Text("message_error_common"), close});
  }
  recruitData = *given;
  // Nulls go before the size is looked at, since the size decides between the single show and the
  // row, and both dereference what is left.
  std::erase(recruitData.collection, nullptr);
  // LandRow and ShowMany take cells by the index of the result, so the grid must be filled from
  // this same list before either runs.
  if (recruitData.collection.size() != 1) collGrid->SetData(recruitData.collection);
  Audio::PlayJingle("Call_Heroes", this);
  After(0, [this] { Run(Play()); });
}

// Each sound of this screen is started with it as the owner, which lets them all be stopped
// together.
void RecruitSuccess::OnHide() { Audio::StopSoundsOf(this); }

Routine RecruitSuccess::Play() {
  co_await RaiseBottle();
  // A single result without a hero makes Enter return at once, and ShowResults follows directly.
  if (recruitData.collection.size() == 1) co_await Enter(HeroOf(*recruitData.collection[0]));
  else co_await LandRow();
  ShowResults();
}

// Each shake takes the light one quality higher, as far as the best one goes.
Routine RecruitSuccess::RaiseBottle() {
  constexpr int kLights[] = {2, 3, 5};
  constexpr float kAfloat = -60;
  // Starts at 1, so a draw without any hero still has a light to shine.
  int best = 1;
  for (const ItemPtr& result : recruitData.collection) {
    if (const BaseCharacter* hero = HeroOf(*result)) best = std::max(best, hero->color);
  }
  Shine(0);
  splash->Play();
  Audio::Play("sfx_water1", this);
  MoveYTo(*bottle, kAfloat, 0.8f).By(Ease::OutBack);
  // Slightly longer than the rise of 0.8 seconds, so the first shake finds the bottle in its
  // place.
  co_await Seconds(0.85);
  for (const int quality : kLights) {
    // A best of 5 gives three shakes, in 2, 3 and 5; a best of 3 or 4 stops after 3. The first
    // shake is never left out: with a best of 1 it comes in colour 1, through the min below.
    if (quality > best && quality != kLights[0]) break;
    Shine(std::min(quality, best));
    Burst(*bottle, aura->color, 240);
    Shake(*bottle, {4.0f * static_cast<float>(quality), 0}, 0.4f);
    Audio::Play("star", this);
    co_await Seconds(0.5);
  }
  Audio::PlayJingle("Open_Heroes", this);
  MoveBy(*cork, {60, 700}, 0.5f);
  RotateTo(*cork, -400, 0.5f);
  particle->Play();
  ScaleTo(aura->GetObject(), 3, 0.45f).By(Ease::InQuad);
  // As long as the aura takes to grow, so the flash comes when it is largest.
  co_await Seconds(0.45);
  Flash();
}

void RecruitSuccess::Shine(int quality) {
  const Color light = CharColor(quality, true);
  bottleLight->color = aura->color = rays->color = particle->color = light;
  // Quality 0 is the faint light before the first shake. The rays grow with the quality, from
  // invisible at 0 to full at 5.
  FadeTo(bottleLight->GetObject(), quality > 0 ? 0.9f : 0.15f, 0.2f);
  FadeTo(rays->GetObject(), 0.2f * static_cast<float>(quality), 0.3f);
}

void RecruitSuccess::Flash() {
  // The door goes while the white panel covers the change.
  door->SetActive(false);
  // A fade from an earlier flash may still be running and would go on lowering the alpha that is
  // set here.
  StopTweens(*whitePanel);
  whitePanel->alpha = 1;
  FadeTo(*whitePanel, 0, 0.4f);
}

// Serves the single hero and each rare one in a row. SetData shows the silhouette, and the pause
// before Reveal is longer for the rare.
Routine RecruitSuccess::Enter(const BaseCharacter* hero) {
  if (!hero) co_return;
  recruitCharacter->GetObject().SetActive(true);
  recruitCharacter->SetData(*hero);
  co_await Seconds(IsRare(*hero) ? 1 : 0.6);
  recruitCharacter->Reveal();
  co_await Seconds(0.5);
}

Routine RecruitSuccess::LandRow() {
  const std::vector<ItemPtr>& results = recruitData.collection;
  recruit10Time->SetActive(true);
  for (size_t i = 0; i < results.size(); ++i) {
    // Ten results come 0.18 seconds apart. Forty come 0.05 apart, so a long row takes about 2
    // seconds besides its rare heroes.
    co_await Seconds(std::min(0.18, 2.0 / static_cast<double>(results.size())));
    const BaseCharacter* hero = HeroOf(*results[i]);
    const Color light = hero ? hero->bgColor() : Color();
    // A rare hero halts the row for about 2.6 seconds: 1 as a silhouette, 0.5 after the reveal and
    // 1.1 more to be looked at. The row is made transparent meanwhile and stays active; its old
    // fade is stopped first, as it would bring the row back too early.
    if (hero && IsRare(*hero)) {
      Flash();
      StopTweens(*recruit10Time);
      recruit10Time->alpha = 0;
      co_await Enter(hero);
      co_await Seconds(1.1);
      recruitCharacter->GetObject().SetActive(false);
      FadeTo(*recruit10Time, 1, 0.15f);
    }
    Object& cell = collGrid->Cell(i);
    cell.SetActive(true);
    PopIn(cell);
    Burst(cell, light);
    Audio::Play("select", this);
  }
  co_await Seconds(0.3);
}

void RecruitSuccess::Skip() {
  // Timers and routines have to stop before the results are shown. Otherwise a start still waiting
  // from OnSet, or Play itself, would go on and reach ShowResults a second time.
  CancelAll();
  StopRoutines();
  Flash();
  ShowResults();
}

void RecruitSuccess::ShowResults() {
  // Both Play and Skip end here; with this object hidden, a later tap can't start the ending
  // again.
  skip->SetActive(false);
  if (recruitData.collection.size() == 1) ShowSingle(*recruitData.collection[0]);
  else ShowMany();
  TutoManager::Instance().OnUpdateAction(SceneName());
}

void RecruitSuccess::ShowSingle(const IBaseItem& result) {
  const BaseCharacter* hero = HeroOf(result);
  // After a skip the hero may not have been set up yet. One already on screen is left alone,
  // because SetData would turn it back into a silhouette; Reveal then does nothing if it has
  // already run.
  if (hero && !recruitCharacter->GetObject().IsActive()) {
    recruitCharacter->GetObject().SetActive(true);
    recruitCharacter->SetData(*hero);
  }
  if (hero) recruitCharacter->Reveal();

  // A copy, since pieces are added to it for show. Their hero fills the screen, so the pieces
  // themselves lead the gift row: 30 pieces make its first entry a HeroPiece of 30.
  std::vector<GiftItem> gifts = recruitData.gift;
  if (hero && dynamic_cast<const CharacterPiece*>(&result)) {
    pieceLabel->SetText(Text(hero->uCharID > 0 ? "ui_recruit_convert_piece" : "ui_recruit_receive_piece"));
    gifts.insert(gifts.begin(), {GiftItemType::HeroPiece, hero->charID, result.quantity});
  } else if (!gifts.empty()) {
    pieceLabel->SetText(Text("recruit_with_gifts"));
  }
  extraPanel->SetActive(true);
  giftWidget->Land(gifts);
}

// Undoes whatever a skip has interrupted: a rare hero still in front, a row that is transparent or
// fading, and cells that haven't landed.
void RecruitSuccess::ShowMany() {
  recruitCharacter->GetObject().SetActive(false);
  recruit10Time->SetActive(true);
  StopTweens(*recruit10Time);
  recruit10Time->alpha = 1;
  for (size_t i = 0; i < recruitData.collection.size(); ++i) collGrid->Cell(i).SetActive(true);
  // The buttons appear after 1 second and are dimmed from the start by the call below, so they can
  // be seen for a moment before they work.
  After(1, [this] { ShowButtons(); });
  WaitWithAgain();
}

void RecruitSuccess::ShowButtons() {
  buttonWidget->SetActive(true);
  giftLabel->GetObject().SetActive(!recruitData.gift.empty());
  giftGrid->Land(recruitData.gift);
  for (const auto& [button, type] :
       {std::pair(again1Btn, RecruitUtil::kAdvanced), {again10Btn, RecruitUtil::kSpecial}}) {
    // Without a callback, or without the kind in the table, there is nothing to draw again and the
    // button stays hidden. The price shown is always gold, which is also how CallbackRecruit pays.
    const ConfigRecruit* kind = recruitData.callback ? BaseConfig::Instance().GetRecruitConfigWithID(type) : nullptr;
    button->GetObject().SetActive(kind);
    if (kind) button->Show(RecruitUtil::GoldPriceOf(*kind));
  }
}

// A finger that taps on to skip may lie where it pressed for these ten. The buttons that would replace them at once,
// and cost most of all, are dim until it has paused.
void RecruitSuccess::WaitWithAgain() {
  EnableAgain(false);
  // Each further tap starts the 1.6 seconds anew. Without the cancel, the timer of an earlier tap
  // would light the buttons in the middle of the tapping.
  Cancel("again");
  After(
      1.6f, [this] { EnableAgain(true); }, "again");
}

void RecruitSuccess::EnableAgain(bool canDraw) {
  rest->SetActive(!canDraw);
  for (const auto& button : {again1Btn, again10Btn}) button->Get<Button>()->SetInteractable(canDraw);
}

void RecruitSuccess::CallbackRecruit(int times) {
  // Checked while the scene is still open, so a player who can't pay keeps the results on screen.
  if (!CanPay({(times == 1 ? again1Btn : again10Btn)->Price()})) return;
  buttonWidget->SetActive(false);
  ScreenManager::Instance()->CloseScene(SceneName(), true,
                                        [again = recruitData.callback, times] { again(times, RecruitUtil::kByGold); });
}
