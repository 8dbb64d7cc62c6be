#pragma once
// For the popup "CharacterPopup", which walks through the bench or through the stacks of pieces.

enum class PopupType { character = 1, piece = 2 };

struct PopupData {
  int itemIndex = 0;
  PopupType popupType = PopupType::character;
};
