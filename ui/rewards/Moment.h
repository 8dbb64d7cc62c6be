#pragma once
// What a player has achieved gets the whole window for a moment: short, loud, skipped by a tap. It lies above screens
// and popups and is none of them; several follow each other.
//   Celebrate({.title = Text("ui_thang_cap"), .big = "12", .stats = {{"Công", 120, 135}}});

#include <functional>
#include <optional>
#include <string>
#include <vector>

#include "model/items/GiftItem.h"
#include "ui/growth/StatList.h"

struct Moment {
  std::string title;  // on the ribbon
  // In the middle, one of these: a number or a word, a thing, a hero, a beast.
  std::string big;
  std::optional<GiftItem> gift;
  int heroId = 0, beastId = 0, star = 1;
  std::string text;  // below it
  std::vector<StatChange> stats;
  std::string sound = "levelup";
  std::function<void()> ended;  // may come after the caller is gone: wrap it in IfAlive(this, ...)
};

void Celebrate(Moment moment);
