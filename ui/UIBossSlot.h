#pragma once
// A place where a boss's model stands, as large as the place allows.   <UIBossSlot id="boss" size="500,400"/>

#include "ui/UIHeroSlot.h"

class UIBossSlot : public UIHeroSlot {
 public:
  void ShowBoss(int bossId);  // If the boss has no model, the place stays as it is.
  void ClearSlot() override;
  void Play(std::string_view animation);  // Plays it once. Then the boss stands again, unless it has died.
  bool IsStanding() const;

  void Read(const Element& element) override;

 protected:
  void OnFrame(float seconds) override;

 private:
  void Fit(std::shared_ptr<const PuppetModel> model);

  int wanted = 0;
};
