#pragma once
// The tutorials. The server keeps their ids and the positions of their steps, so never insert a step between two
// others.

#include <memory>

#include "features/tutorial/TutoListStep.h"

std::unique_ptr<TutoListStep> LoadListStep(int tutoIndex);  // Null for an id that no tutorial has.

// The first voyage: recruiting, the team, three battles, a hero raised, missions, equipment.
struct NewbieTuto : TutoListStep {
  static constexpr int kId = 0;
  static constexpr int kDone = 93;
  bool CanSkip() const override { return true; }
  void CreateTuto() override;

 private:
  void AddFirstMate();
  void AddTraining();
  void AddBattles();
  void AddEquipment();
  void AddSecondMate();
  // The tap on a result. A victory goes on at the step with that label, or else at the next one.
  TutoStep AfterBattle(TutoStep step, const char* afterVictory = nullptr);

  bool isWon = false;   // Whether the battle whose result shows was won.
  int starsBefore = 0;  // The first hero's, before the lesson.
};

// The base of the short tutorials that begin on the result of the battle whose level has opened a feature.
struct FeatureTuto : TutoListStep {
 protected:
  void LeadHome(std::string_view congratulation, std::string voice);
  void LeadToHero(const char* upgrade);
  void LeadToEquipment();
  void CloseWith(const char* scene, std::string_view textKey, std::string voice = {}, float shade = 0.5f);
};

struct ActivityTuto : FeatureTuto {
  static constexpr int kId = 1;
  void CreateTuto() override;
};
struct PKTuto : FeatureTuto {
  static constexpr int kId = 3;
  void CreateTuto() override;
};
struct RobTuto : FeatureTuto {
  static constexpr int kId = 4;
  void CreateTuto() override;
};
struct BoiDuongTuto : FeatureTuto {
  static constexpr int kId = 5;
  void CreateTuto() override;
};
struct DotPhaTuto : FeatureTuto {
  static constexpr int kId = 6;
  void CreateTuto() override;
};
struct KyNangTuto : FeatureTuto {
  static constexpr int kId = 7;
  void CreateTuto() override;
};
struct AmuletTuto : FeatureTuto {
  static constexpr int kId = 8;
  void CreateTuto() override;
};
struct GemTuto : FeatureTuto {
  static constexpr int kId = 9;
  void CreateTuto() override;
};
// No level starts it, so it has no id yet.
struct EquipTuto : FeatureTuto {
  void CreateTuto() override;
};
