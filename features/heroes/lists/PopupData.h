#pragma once
// Tells the popup "CharacterPopup" which list to page through, the bench or the stacks of pieces, and where to begin.

enum class PopupType { character = 1, piece = 2 };

struct PopupData {
  int itemIndex = 0;
  PopupType popupType = PopupType::character;
};
