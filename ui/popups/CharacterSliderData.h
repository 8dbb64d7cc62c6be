#pragma once
// For the popup "CharacterSlider": how many of the plainest heroes to make of their pieces.

#include <functional>
#include <memory>

class CharacterPiece;

struct CharacterSliderData {
  std::shared_ptr<CharacterPiece> piece;
  std::function<void(bool confirmed, int count)> callback;  // after the popup has closed
};
