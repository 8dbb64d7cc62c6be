#pragma once
// The one way to ask the game server for something.
//
//   Ask(this, "area.pageBagHandler.sellItem", {{"items_id", id}},
//       {.result = "sell", .refusals = {{2, "bag_not_enough"}, {3, "bag_cannot_sell"}}},
//       [this](const JsonNode& reply) { ... });
//
// The answer runs on the main thread, after the reply's totals have reached the model, only when the server has agreed,
// and only while the owner lives. Until then the loading overlay covers the screen. Nobody needs a timer of their own:
// - A harmless request (Harmless.h) whose answer is lost is sent again. If it stays unanswered, it ends in a choice for
//   the player or, in the background, as a refusal.
// - Any other is sent once. If its answer is lost, the player and all stores are read anew (`ReadAnew`), and then it
//   ends as unknown: the player is told that the line broke, and that the screen shows what the server has.
// Reading anew replaces the model's objects, so what outlives a request keeps ids.
//
// An answer to a reading never undoes what has happened since the question was asked, and never holds what an answer
// yet to come will change: GameClient asks again until no push and no other request has crossed the reading. So a store
// may simply replace its data by each answer, and count by hand what a reply to a change doesn't tell.

#include <functional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/JsonNode.h"
#include "engine/Ref.h"

class Component;

// Who asks: a screen, a widget or a store.
class Asker {
 public:
  template <std::derived_from<Referable> T>
  Asker(const T* owner) : owner(owner) {
    if constexpr (std::derived_from<T, Component>) component = owner;
  }
  const Referable* owner;
  const Component* component = nullptr;
};

using Answer = std::function<void(const JsonNode& reply)>;

// The member of a reply that lists the totals which pushes have brought since its request left, as "add" does.
inline constexpr const char* kPushedTotals = "pushed_totals";

// What a result of the server means, as the key of a text.
struct Refusal {
  static constexpr int kAnyOther = -1;  // in the last row: whatever else the result is, but no bad code

  int result;
  const char* text;                     // none when `Asking::refused` tells the player itself
  void (*tell)(std::string) = nullptr;  // in place of a notice or an alert, such as a question
};

struct Asking {
  // Where the reply says how it went, beyond its "code": "sell", or "info.result" for a member of a member. Any value
  // but `success` is a refusal.
  std::string result;
  int success = 1;
  int alsoSuccess = success;  // where a second result means that it was carried out: a try that was paid, and failed
  // A refusal is told in the words of this table, which may also name codes; else in the server's own ("msg"); else by
  // the text `otherwise`.
  std::vector<Refusal> refusals;
  const char* numbered = nullptr;  // "bet_" adds to that table all texts like "bet_7", also those of the operator
  const char* otherwise = "bc_message_error";
  bool prefersServerWords = false;  // "msg" goes before the table
  bool asAlert = false;             // the player has to put the refusal away; a notice goes by itself
  bool isQuiet = false;             // a refusal isn't told: `refused` does what is needed
  bool inBackground = false;        // no overlay, and quiet
  bool isAwaited = !inBackground;   // the player waits for it; true where the screen has a sign of its own for that
  // A refused reading is asked again after 3, 10 and 20 seconds before `refused` hears of it. In the background all do
  // so that have no `refused`.
  bool persists = false;
  bool compress = false;
  Answer refused;  // after a refusal of any kind
  // The answer was lost, and the server may have done it or not; never speak of a failure here. Without it `refused`
  // runs in its place, unless `isQuiet` says that `refused` does the telling. In the background nothing is told.
  std::function<void()> unknown;
  const char* unknownText = "net_unknown";  // what the player reads then: that the screen shows what the server has
};

void Ask(Asker owner, std::string_view route, JsonNode body, Answer answer = {});
void Ask(Asker owner, std::string_view route, JsonNode body, Asking how, Answer answer);
// For a request that the player doesn't wait for. It shows no overlay and tells of no refusal. A refused reading is
// asked again after a while, up to three times.
void AskInBackground(Asker owner, std::string_view route, JsonNode body = {}, Answer answer = {});
// For a store that loads its data. With `done`, the overlay is shown meanwhile, and the caller tells the player of a
// failure. Without it, the request is made in the background.
void Fetch(Asker owner, std::string_view route, JsonNode body, Answer read, std::function<void(bool isRead)> done);

// A store that keeps data beside the player's record calls this in its constructor. `read` runs each time the
// connection is back, because pushes and answers may have been lost, and should ask in the background. The player's
// record is asked for before it.
void ReadAnew(const Referable* store, std::function<void()> read);
