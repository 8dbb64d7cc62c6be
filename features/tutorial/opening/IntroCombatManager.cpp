/*
 * Plays a battle whose course is fixed beforehand, as one coroutine: two teams are cast, loaded
 * and set up, then talk and blows alternate until a closing text gives way to the creation of the
 * captain. Play awaits the other routines one by one, so the order of its lines is the script
 * itself. They share the two teams and the field, which have to be filled before the first talk,
 * because both the talk and the blows look up their heroes through Leader.
 */
#include "features/tutorial/opening/IntroCombatManager.h"

#include "combat/rules/BattleMove.h"
#include "combat/rules/fighters/Battlefield.h"
#include "combat/rules/fighters/SlotItem.h"
#include "combat/stage/BattleAssets.h"
#include "combat/stage/Ground.h"
#include "combat/stage/Slot.h"
#include "engine/drawing/Texture.h"
#include "engine/scene/Layout.h"
#include "engine/scene/Theme.h"
#include "engine/scene/Tween.h"
#include "engine/sound/Audio.h"
#include "engine/text/TextTable.h"
#include "engine/widgets/Image.h"
#include "engine/widgets/Label.h"
#include "features/tutorial/opening/Cast.h"
#include "features/tutorial/opening/OpeningScene.h"
#include "model/heroes/BaseCharacter.h"
#include "resources/AssetBundleManager.h"
#include "resources/TextureManager.h"
#include "ui/Backdrop.h"
#include "ui/effects/Motion.h"
#include "ui/widgets/TutoPlayTalk.h"

REGISTER_LAYOUT(IntroCombatManager);

namespace {

// Five blows of 500 take 2500 from an enemy cast with 1,000,000, so he can't fall. In return, a
// mate goes from 3400 to 1400 and is finished by the second blow, while the captain goes from 4300
// to 2300 and then to 300.
constexpr int kStar = 5, kHeroBlow = 500, kEnemyBlow = 2000;
constexpr int kMateHp = 3400, kCaptainHp = 4300;  // everybody survives the first blow, and only the captain the second
constexpr float kLettersPerSecond = 36;

std::string Clip(std::string_view name) { return fmt::format("Sounds/OpenStory/{}", name); }

}  // namespace

// Defined here, where Battlefield.h is included, because the unique_ptr needs the complete type to
// delete the field.
IntroCombatManager::IntroCombatManager() = default;
IntroCombatManager::~IntroCombatManager() = default;

Routine IntroCombatManager::Play() {
  // Leader takes the front slot, so whoever stands first speaks for the team and is the target of
  // the enemy's blow. That one also needs the captain's higher health.
  myTeam = CastTeam({{kHaiVan, kStar, kCaptainHp},
                     {kPhiHoa, kStar, kMateHp},
                     {kLoiChan, kStar, kMateHp},
                     {kNguyetCam, kStar, kMateHp},
                     {kThietTam, kStar, kMateHp}});
  enemy = CastTeam({{kHacTrieu, kStar, 1'000'000, SkillAffect::All}});
  // Leader calls front(), which is undefined on an empty vector, so without fighters on both sides
  // the battle is left out and the player goes straight on.
  if (myTeam->slots.empty() || enemy->slots.empty()) co_return OpeningScene::GoOnToCaptain();
  std::vector<std::shared_ptr<TeamItem>> teams{myTeam, enemy};
  co_await LoadUnderOverlay(*this, std::move(teams), "boongtau");
  LoadData();

  Audio::PlayJingle(Clip("open_danhnhau"));
  co_await ShowTalk(1, 1);
  co_await ShowTalk(2, 2);
  co_await ShowTalk(3, 2);
  co_await MyTeamAttack();
  co_await EnemyAttack();
  co_await ShowTalk(4, 2);
  co_await Seconds(1);
  co_await EnemyAttack();
  // The captain has to outlast the second blow, since ShowTalkUI and the sixth line still ask
  // Leader for the front of this team.
  myTeam->ClearDieHero();
  co_await ShowTalk(5, 0.5f);
  co_await ShowTalkUI();
  co_await ShowTalk(6, 0.5f);
  co_await ShowFinishTalk();
  OpeningScene::GoOnToCaptain();
}

void IntroCombatManager::LoadData() {
  // The field gets bare pointers, and the shared pointers of this class keep the teams alive. As
  // `field` is declared after them, it is destroyed first and doesn't outlive what it points to.
  field = std::make_unique<Battlefield>(*this, 0);
  field->Team1 = enemy.get();
  field->Team2 = myTeam.get();
  enemy->Enter(*field, true);
  myTeam->Enter(*field, false);
  for (Slot* slot : Team1) slot->hasOwnBar = false;
  for (Slot* slot : Team2) slot->hasOwnBar = false;
  ShowTeams();
  auto& ground = *GetObject().GetBelow<Ground>();
  ground.color = Theme::GetColor("storm");
  ground.GetObject().DestroyChildren();  // the white clouds and the gulls of a fine day
  // Comes after DestroyChildren, which would otherwise remove these clouds along with the old
  // ones.
  Layout::Create("IntroClouds", ground.GetObject());
}

SlotItem& IntroCombatManager::Leader(bool isLeft) const { return *(isLeft ? enemy : myTeam)->slots.front(); }

// The enemy speaks the odd lines, from the left.
Routine IntroCombatManager::ShowTalk(int line, float after) {
  co_await Seconds(after);
  const bool isEnemy = line % 2 == 1;
  const BaseCharacter& hero = *Leader(isEnemy).info;
  const float side = isEnemy ? -1 : 1;
  // Taking abs first makes the result independent of who spoke before: from an x of 300 or -300,
  // the enemy gets -300 and the captain 300. The text goes to the opposite side in the same way.
  speaker->position.x = side * std::abs(speaker->position.x);
  talkLb->GetObject().position.x = -side * std::abs(talkLb->GetObject().position.x);
  speakerLb->SetText(hero.name);
  TextureManager::Instance().ShowHeroGridAvatar(*speakerFace, hero.charID);
  talkBox->SetActive(true);
  PopIn(*speaker);
  co_await Tell(*talkLb, fmt::format("intro_talk_{}", line), Clip(fmt::format("talk{}", line)));
}

// Waits for the typing only, not for the voice, so callers add their own pauses. The strings are
// taken by value so that they live in the coroutine's own frame while it is suspended.
Routine IntroCombatManager::Tell(Label& label, std::string textKey, std::string voice) {
  talkAudio->StopTalk();
  talkAudio->talkPath = std::move(voice);
  talkAudio->Talk();
  label.SetText(Text(textKey));
  label.Type(kLettersPerSecond);
  co_await Until([&label] { return !label.IsTyping(); });
}

Routine IntroCombatManager::MyTeamAttack() {
  co_await Seconds(1);
  talkBox->SetActive(false);
  for (const auto& fighter : myTeam->slots) {
    BattleMove::Run(ScriptedMove(*field, *fighter, Leader(true), {kHeroBlow}), {});
    co_await Seconds(0.3f);
  }
  // The blows start 0.3 seconds apart and may overlap, so the end of the loop isn't the end of the
  // attack.
  co_await Until([this] { return !myTeam->HaveHitting(); });
}

Routine IntroCombatManager::EnemyAttack() {
  talkBox->SetActive(false);
  BattleMove::Run(ScriptedMove(*field, Leader(true), Leader(false), {kEnemyBlow, true}), {});
  co_await Until([this] { return !enemy->HaveHitting(); });
}

Routine IntroCombatManager::ShowTalkUI() {
  constexpr float kWay = 420;
  Object& portrait = team2TalkBig->GetObject();
  TextureManager::Instance().ShowBigHeroAvatar(*team2TalkBig, *Leader(false).info);
  portrait.SetActive(true);
  portrait.alpha = 0;
  // Moved out by 420 and then back by the same way, the portrait comes to rest where the layout
  // put it: an x of 100 becomes 520 and returns to 100.
  portrait.position.x += kWay;
  FadeTo(portrait, 1, 0.3f);
  MoveBy(portrait, {-kWay, 0}, 1).By(Ease::OutCubic);
  co_await Seconds(1);
}

Routine IntroCombatManager::ShowFinishTalk() {
  constexpr float kFade = 1;
  finishPanel->GetBelow<Backdrop>()->Show("sea");
  co_await Seconds(2);
  Audio::PlayJingle(Clip("open_ketthuc"));
  ChangeMusic("Main_Music_4");
  talkBox->SetActive(false);
  finishPanel->SetActive(true);
  FadeTo(*finishPanel, 1, kFade);
  co_await Seconds(kFade);
  // The battle's ground isn't seen again.
  AssetBundleManager::Instance().combatBackground = nullptr;
  // Has to wait for the end of the fade, as the ground would otherwise change in plain view. The
  // picture is let go before the large textures are dropped.
  ShowBackground();
  Texture::DropLarge();
  for (int line = 1; line <= 2; ++line) {
    co_await Tell(*finishLb, fmt::format("intro_end_{}", line), Clip(fmt::format("loidan{}", line)));
    // The pause grows with the line: one second after the first, two after the second.
    co_await Seconds(line);
  }
}
