// The end of a fight against the guild's boss. Closing it closes the battle below it too.

#include "combat/rules/records/MatchItem.h"
#include "combat/rules/records/RecModel.h"
#include "combat/rules/records/ResultItem.h"
#include "core/ScreenManager.h"
#include "engine/scene/Bound.h"
#include "engine/scene/Layout.h"
#include "engine/sound/Audio.h"
#include "engine/widgets/Image.h"
#include "engine/widgets/Label.h"
#include "model/rivals/ObjectBoss.h"
#include "resources/TextureManager.h"
#include "ui/effects/Motion.h"

// Shows what a fight against the guild's boss has brought and passes the damage on to the model of
// the boss. OnSet takes the outcome from the BossResultItem, but the boss from the battle that
// RecModel still holds, so the record may be reset only at the end. The name, the portrait and the
// signs of a beaten boss need that record; the rewards and the damage count up without it too.
class EndBossCombatScene : public ScreenController {
 public:
  void Bind(Binder& b) override;
  void OnSet(const ScreenData& data) override;

 private:
  void Celebrate();
  void OnCloseClicked();

  Bound<Label> titleLb{"titleLb"}, silverLb{"silverLb"}, foodLb{"foodLb"}, totalDamLb{"totalDamLb"};
  Bound<Picture> portrait{"portrait"};
  Bound<Object> felled{"felled"}, fallen{"fallen"};
};

REGISTER_LAYOUT(EndBossCombatScene);

void EndBossCombatScene::Bind(Binder& b) { b.Click("OnCloseClicked", &EndBossCombatScene::OnCloseClicked); }

void EndBossCombatScene::OnSet(const ScreenData& data) {
  const auto* item = data.As<BossResultItem>();
  if (!item) return;
  RecModel& record = RecModel::Instance();
  // The cast gives null if there is no match or one of another kind. The shared pointer also keeps
  // the match alive while boss refers to what it holds.
  if (const auto match = std::dynamic_pointer_cast<BossMatchItem>(record.Match()); match && match->boosItem) {
    ObjectBoss& boss = *match->boosItem;
    titleLb->SetText(boss.name);
    const TextureManager& textures = TextureManager::Instance();
    textures.ShowImage(*portrait, textures.BossBigImgPath(boss.boss_id, 1));
    if (item->hasFelledBoss) Celebrate();
    // At most one of the two signs shows. A boss at 0 hp whom this fight felled gets felled, one
    // at 0 hp without that gets fallen, and one with 500 hp left gets neither. The hp is read
    // before UpdateFightUser hears of the damage.
    fallen->SetActive(boss.hp_boss <= 0 && !item->hasFelledBoss);
    boss.UpdateFightUser(item->totalDam);
  }
  CountUp(*silverLb, 0, item->silverBonus);
  CountUp(*foodLb, 0, item->foodBonus);
  CountUp(*totalDamLb, 0, item->totalDam);
  record.Reset();
}

void EndBossCombatScene::Celebrate() {
  portrait->color = Color::FromHex("8a93a6");
  felled->SetActive(true);
  PopIn(*felled);
  Audio::PlayJingle("Victory");
}

void EndBossCombatScene::OnCloseClicked() {
  // The battle is closed from the callback of the first close, not beside it. That callback
  // captures nothing, so it doesn't depend on this screen still being there.
  ScreenManager::Instance()->CloseScene(SceneName(), true,
                                        [] { ScreenManager::Instance()->CloseScene("BossCombatScene", true); });
}
