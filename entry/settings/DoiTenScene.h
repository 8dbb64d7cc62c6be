/*
 * Checks a typed name, has the server change it, and keeps the shown card count current.
 */
#pragma once
// A form that renames the team, for one rename card.

#include "core/ScreenController.h"
#include "engine/scene/Bound.h"

class Label;
class Picture;
class TextInput;

class DoiTenScene : public ScreenController {
 public:
  void Bind(Binder& b) override;
  void OnSet(const ScreenData& data) override;

 private:
  void OnBtnAcceptClicked();
  // newName is the cleaned name that was sent, which the field may no longer hold.
  void OnRenamed(const std::string& newName, const JsonNode& reply);
  void ShowCards();

  Bound<TextInput> inputTeamName{"inputTeamName"};
  Bound<Picture> cardPicture{"cardPicture"};
  Bound<Label> labelCards{"labelCards"};
};
