/*
 * Sends requests to the game server and sorts what comes back into an answer, a refusal or an
 * unknown result. Ask decides whether a refused request is sent again by AskUntilRead or goes out
 * once through AskOnce, which shows the loading overlay and hands the request to GameClient.
 * RefusedBy judges a reply and Tell words the refusal for the player. The owner's handlers are
 * skipped once the owner's life is over, but the overlay is still hidden.
 */
#include "net/Ask.h"

#include "core/Notice.h"
#include "core/ScreenManager.h"
#include "core/TimeManager.h"
#include "engine/Guarded.h"
#include "engine/text/TextTable.h"
#include "net/GameClient.h"
#include "net/Harmless.h"

namespace {

constexpr int kAgreed = 200;

// Follows a path with dots: "a.b" gives node["a"]["b"].
JsonNode Member(const JsonNode& node, std::string_view path) {
  const size_t dot = path.find('.');
  return dot == path.npos ? node[path] : Member(node[path.substr(0, dot)], path.substr(dot + 1));
}

// The code or the result by which the server has refused, if it has.
std::optional<int> RefusedBy(const JsonNode& reply, const Asking& how) {
  // The code comes first; the result inside the reply counts only when the code is 200 and the
  // caller has named a path to it.
  if (const int code = reply["code"].Int(); code != kAgreed) return code;
  if (how.result.empty()) return std::nullopt;
  const JsonNode said = Member(reply, how.result);
  // A result "true" has no number, so it is read as a boolean and becomes 1.
  const int result = said.Int() != 0 ? said.Int() : said.Bool();  // a boolean may travel as text
  return result == how.success || result == how.alsoSuccess ? std::nullopt : std::optional(result);
}

void Tell(int result, const JsonNode& reply, const Asking& how) {
  // The first match counts, so an entry with kAnyOther hides those after it. It matches only when
  // the code is 200, that is, when the result refused and not the code.
  const auto known = std::ranges::find_if(how.refusals, [&](const Refusal& one) {
    return one.result == result || (one.result == Refusal::kAnyOther && reply["code"].Int() == kAgreed);
  });
  // A listed refusal without a text is meant to pass in silence.
  if (known != how.refusals.end() && !known->text) return;
  std::string words = reply["msg"].Text(), key;
  if (known != how.refusals.end()) key = known->text;
  else if (how.numbered) key = fmt::format("{}{}", how.numbered, result);
  // The game's own text goes first if there is one, unless the server sent words and the caller
  // prefers them. With neither, the next line falls back on the general sentence.
  if (TextTable::Has(key) && (words.empty() || !how.prefersServerWords)) words = Text(key);
  if (words.empty()) words = Text(how.otherwise, result);
  if (known != how.refusals.end() && known->tell) return known->tell(words);
  how.asAlert ? ShowAlertPopup("", words) : ShowNoticePopup(words);
}

void AskOnce(Asker owner, std::string_view route, JsonNode body, Asking how, Answer answer) {
  const Ref<ScreenManager> screens = how.inBackground ? nullptr : ScreenManager::Instance();
  const int overlay = screens ? screens->ShowLoading(owner.component) : 0;
  ReconnectObject request{
      .route = std::string(route), .msg = std::move(body), .compress = how.compress, .isAwaited = how.isAwaited};
  const Referable::Life life(owner.owner);
  // Shared by the three functions below. The move must come after the last use of how above, which
  // it leaves empty.
  const auto asking = std::make_shared<const Asking>(std::move(how));
  request.isRefusal = [asking](const JsonNode& reply) { return RefusedBy(reply, *asking).has_value(); };
  // For a request whose outcome nobody knows. Without a handler of its own this counts as a
  // refusal with an empty reply, unless the request is quiet.
  request.unknown = [screens, overlay, life, asking] {
    if (screens) screens->HideLoading(overlay);
    if (!asking->inBackground) ShowNoticePopup(Text(asking->unknownText));
    if (life.IsOver()) return;
    if (asking->unknown) asking->unknown();
    else if (asking->refused && !asking->isQuiet) asking->refused(JsonNode::NewObject());
  };
  request.defaultCallback = [screens, overlay, life, asking, answer = std::move(answer)](const JsonNode& reply) {
    const Asking& how = *asking;
    // Before the check of the owner's life, or the overlay would stay when the owner has gone.
    if (screens) screens->HideLoading(overlay);
    if (life.IsOver()) return;
    const std::optional<int> refusal = RefusedBy(reply, how);
    if (refusal && !how.isQuiet && !how.inBackground) Tell(*refusal, reply, how);
    if (const Answer& next = refusal ? how.refused : answer) next(reply);
  };
  GameClient::Instance().request(std::move(request));
}

// Seconds until a refused reading is asked again. They end before the minute in which GameClient doesn't send a route
// that has broken the line.
constexpr float kAgainAfter[] = {3, 10, 20};

void AskUntilRead(Asker owner, const std::string& route, const JsonNode& body, const Asking& how, const Answer& answer,
                  size_t tries) {
  Asking attempt = how;
  // A reading that is refused each time goes out four times: at once, then after waits of 3, 10
  // and 20 seconds. The last attempt keeps the caller's own refused, which therefore hears only of
  // the final refusal.
  if (tries < std::size(kAgainAfter)) {
    attempt.refused = [=](const JsonNode&) {
      const auto again = [=] { AskUntilRead(owner, route, body, how, answer, tries + 1); };
      TimeManager::Instance().InvokeMethod(again, kAgainAfter[tries], {}, owner.owner);  // A name would have one timer.
    };
  }
  // A copy of its own for each attempt, since the body is needed again and copies of a JsonNode
  // share their nodes.
  AskOnce(owner, route, body.Clone(), std::move(attempt), answer);
}

}  // namespace

void Ask(Asker owner, std::string_view route, JsonNode body, Asking how, Answer answer) {
  // In the background, a request without a refused handler persists by itself, as nobody would
  // learn of its failure. Only readings are repeated; a route that may change something is sent
  // once.
  const bool persists = how.persists || (how.inBackground && !how.refused);
  if (persists && Harmless::KindOf(route) == Harmless::Reading)
    AskUntilRead(owner, std::string(route), body, how, answer, 0);
  else AskOnce(owner, route, std::move(body), std::move(how), std::move(answer));
}

void Ask(Asker owner, std::string_view route, JsonNode body, Answer answer) {
  Ask(owner, route, std::move(body), {}, std::move(answer));
}

void AskInBackground(Asker owner, std::string_view route, JsonNode body, Answer answer) {
  Ask(owner, route, std::move(body), {.inBackground = true}, std::move(answer));
}

void Fetch(Asker owner, std::string_view route, JsonNode body, Answer read, std::function<void(bool)> done) {
  // With nobody waiting for the end, this is a background request, and as such it is repeated when
  // refused.
  if (!done) return AskInBackground(owner, route, std::move(body), std::move(read));
  Ask(owner, route, std::move(body),
      {.isQuiet = true, .refused = [done](const JsonNode&) { done(false); }, .unknown = [done] { done(false); }},
      [read = std::move(read), done](const JsonNode& reply) {
        // Read comes before done, so that done finds the new data in place.
        read(reply);
        done(true);
      });
}

void ReadAnew(const Referable* store, std::function<void()> read) {
  GameClient::Instance().cameBack.Add(store, [read = std::move(read)] { Guarded("reading anew", read); });
}
