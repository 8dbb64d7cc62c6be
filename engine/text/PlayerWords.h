#pragma once
// What other players have typed may hold anything: marks, hundreds of line breaks, thousands of letters.
//
// A <PlayerText> of a layout is safe by itself. These are for such words inside a text of the game's own:
//   ShowNoticePopup(Text("guild_joined", PlayerWords(name)));

#include <cstddef>
#include <string>
#include <string_view>

// Each run of white space becomes one blank, or one of at most `breaks` line breaks. What is longer than `letters` code
// points ends in "…". Control characters are dropped.
std::string Folded(std::string_view text, size_t letters, int breaks = 0);

// One line of bounded length in which a label finds no mark: square brackets become round ones.
std::string PlayerWords(std::string_view text, size_t letters = 40);
