#pragma once
// Shows a battle that the server has decided, and asks for its result. This one ends fights of the arenas and of
// friends; the other kinds of replay derive from it.

#include <array>
#include <memory>

#include "combat/stage/Stage.h"
#include "engine/scene/Bound.h"

class JsonNode;
class PKHeroControl;
class PKTeamInfo;
class Replay;
class ScreenData;
struct PKMatchItem;

class PKManager : public Stage {
 public:
  PKManager();
  ~PKManager() override;
  void Bind(Binder& b) override;
  Replay* GetReplay() const { return replay.get(); }

  void PlayCue(SlotItem& fighter, Step shown) override;
  void ShowTeams() override;
  void ShowHit(const SlotItem& attacker, const SlotItem& target, const HitItem& hit) override;
  void ShowReflected(const SlotItem& attacker, int damage) override;
  void ShowHeal(const SlotItem& fighter, int amount) override;
  void ShowChange(const SlotItem& fighter, int amount) override;
  void ShowCommandPlayed() override;
  void EndBattle() override;

 protected:
  using Controls = std::array<Ref<PKHeroControl>, kPlaces>;

  void OnStart() override;
  Battlefield* Field() const override;
  bool LoadData(std::shared_ptr<PKMatchItem> played);  // False when a side has no fighters.
  virtual void FinishAutoCombat();
  void ShowAndLeave(const char* popup, ScreenData data);

  std::shared_ptr<PKMatchItem> match;
  std::unique_ptr<Replay> replay;
  // A fighter without a panel has a bar above its head.
  BoundRow<PKHeroControl, kPlaces> Team1Controls{"foe{}", kIfThere}, Team2Controls{"hero{}"};
  Bound<PKTeamInfo> Team1Info{"Team1Info"}, Team2Info{"Team2Info"};
  Bound<Object> turnBox{"turnBox"};
  float cueRise = 30;  // how far a panel bobs before its fighter acts

 private:
  PKHeroControl* ControlOf(const SlotItem& fighter) const;
  void ShowNumber(const SlotItem& fighter, int number, bool isHeal);
  void OnAutoBtnClicked();
  void OnPassClicked();
  void HandleInServerPK(const JsonNode& reply);
  void HandleLienServerPK(const JsonNode& reply);

  Bound<Object> autoBtn{"autoBtn", kIfThere}, passBtn{"passBtn", kIfThere};
  Bound<Label> turnLb{"turnLb"};
};
