#pragma once
// A guild's name, emblem and conditions, as its founder or its captain chooses them; 560 by 330.

#include <vector>

#include "engine/scene/Bound.h"
#include "engine/scene/Component.h"
#include "features/guild/GuildService.h"
#include "model/guild/GuildCondition.h"

class GuildEmblem;
class Label;
class TextInput;

// One condition, between two arrows that go round its options.
class GuildOption : public Component {
 public:
  void Bind(Binder& b) override;
  void Show(std::vector<GuildOptionData> offered, int chosen);  // Falls back to the first option.
  int Value() const { return value; }

 private:
  void NextBtn() { Turn(1); }
  void PrevBtn() { Turn(-1); }
  void Turn(int steps);

  std::vector<GuildOptionData> options;
  int index = 0, value = 0;
  Bound<Label> valueLb{"valueLb"};
};

class GuildForm : public Component {
 public:
  void Bind(Binder& b) override;
  void Show(const GuildChoices& choices);  // Without an icon it shows the first that is offered.
  GuildChoices Choices() const;
  // While the server hasn't told what can be chosen, this tells the player, asks again and returns false.
  bool CheckOffered() const;

 private:
  void ShowOptions(const GuildChoices& choices);
  void ChangeGuildIcon();

  int icon = 0;
  Bound<TextInput> guildName{"guildName"};
  Bound<GuildEmblem> guildIcon{"guildIcon"};
  Bound<GuildOption> type{"type"}, level{"level"}, vip{"vip"};
};
