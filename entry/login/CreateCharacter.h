#pragma once
// A new player names the captain, who gives the team its name, and gets the first crew.

#include "core/ScreenController.h"
#include "engine/JsonNode.h"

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

  Ref<Label> talkLb;
  Ref<PuppetView> heroSlot;
  Ref<TextInput> capName;
  Ref<TutoPlayTalk> talkAudio;
  int firstHero = 0;
  int retryTime = 0;
};
