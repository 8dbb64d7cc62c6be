#pragma once
// A new player names the captain, who gives the team its name, and gets the first crew.

#include "core/ScreenController.h"
#include "engine/JsonNode.h"
#include "engine/scene/Bound.h"

class Label;
class PuppetView;
class TextInput;
class TutoPlayTalk;

class CreateCharacter : public ScreenController {
 public:
  void Bind(Binder& b) override;
  void OnShow() override;

 protected:
  void OnStart() override;

 private:
  void GetOffered();
  void OnOffered(const JsonNode& reply);
  void AskToLogInAgain();

  void RandomCharClicked();
  void KhoiHanhClicked();
  void ChooseHero();
  void OnTeam();

  Bound<Label> talkLb{"talkLb"};
  Bound<PuppetView> heroSlot{"heroSlot"};
  Bound<TextInput> capName{"capName"};
  Bound<TutoPlayTalk> talkAudio{"talkAudio"};
  int firstHero = 0;
  int retryTime = 0;
};
