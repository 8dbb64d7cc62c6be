// News, notices, error reports and gift codes.

#include "engine/text/Utf8.h"
#include "practice/Gates.h"
#include "practice/PracticeServer.h"

namespace {

JsonNode GetNews(Account& a, const JsonNode&) {
  JsonNode news = JsonNode::NewList();
  for (const JsonNode& text : a.tables.OfServer("news")["news"].Items()) news.Add({{"news", text}});
  return {{"news", news}};
}

// Each is {"id", "title", "desc", "content"}. A list that was posted in this world takes the place of the tables'.
JsonNode GetNotify(Account& a, const JsonNode&) {
  // The table's notices are read only when the "notices" part holds no "list".
  const JsonNode& notices = a.server.Part("notices")["list"];
  return {{"collection_notify", notices ? notices : a.tables.OfServer("news")["notices"]}};
}

JsonNode AddFeedbackError(Account& a, const JsonNode& body) {
  constexpr size_t kMost = 100;
  JsonNode reports = ListIn(a.Part("reports"), "list");
  // The oldest report makes room before the new one is added: at 100 entries, index 0 goes and the
  // list is back at 100. One call adds one report, so a test for equality is enough here.
  if (reports.Size() == kMost) reports.Remove(size_t{0});
  reports.Add({{"at", UtcSeconds()}, {"content", body["content"].Text().substr(0, 4000)}});
  return {};
}

constexpr int kCodeAccepted = 1, kCodeUnknown = 2, kCodeUsed = 3, kCodeOfSomebodyElse = 4, kCodeExpired = 5;

struct GiftCode {
  std::string_view code;
  const char* gifts;
  // Any result other than accepted is final: ReceiveGiftCode returns it before it looks at what
  // the player has used, so such a code needs no gifts.
  int result = kCodeAccepted;
};
constexpr GiftCode codes[] = {
    {"GULLWAKE",
     R"([{"type": 7, "id": 0, "number": 300}, {"type": 4, "id": 13, "number": 2}, {"type": 4, "id": 66, "number": 1}])"},
    {"HAIAU", R"([{"type": 5, "id": 0, "number": 50000}, {"type": 4, "id": 1, "number": 5}])"},
    {"THUYENMA", "[]", kCodeExpired},
    {"THUYENTRUONG", "[]", kCodeOfSomebodyElse},
};

// The tests run from the general to the personal: unknown code, fixed result, already used. Only a
// code that passes all three is recorded and paid out.
JsonNode ReceiveGiftCode(Account& a, const JsonNode& body) {
  const std::string typed = body["code"].Text();
  const auto code =
      std::ranges::find_if(codes, [&](const GiftCode& one) { return EqualsIgnoreCase(Trim(typed), one.code); });
  if (code == std::end(codes)) return {{"giftcode", kCodeUnknown}};
  if (code->result != kCodeAccepted) return {{"giftcode", code->result}};
  JsonNode used = a.Part("giftcode");
  // Use is recorded under the table's spelling, not the typed one, so " gullwake" and "GULLWAKE"
  // count as the same code.
  if (used.Has(code->code)) return {{"giftcode", kCodeUsed}};
  used.Set(code->code, true);
  const JsonNode gifts = JsonNode::Parse(code->gifts);
  a.Give(gifts);
  return {{"giftcode", kCodeAccepted}, {"gifts", gifts}};
}

// Rules that the operator can change without a new version of the game.
JsonNode GetFeatureGame(Account&, const JsonNode&) {
  // The two sweep limits are the constants that MaySweepTower tests, so what the client is told
  // agrees with what the server allows.
  return {{"collection",
           {{"config",
             {{"FEATURE_GAME",
               {{"VIP_REPORT_ERROR", 0},
                {"TURN_SKIP", 15},
                {"TURN_SKIP_VIP", 3},
                {"LEVEL_SCAN_ACTIVITY", kSweepAllLevel},
                {"VIP_SCAN_ACTIVITY", kSweepAllVip}}}}}}}};
}

const Routes routes = {
    {"area.newsHandler.getNews", GetNews},
    {"area.settingsHandler.getNotify", GetNotify},
    {"area.settingsHandler.addFeebBackError", AddFeedbackError},
    {"area.settingsHandler.receiveGiftCode", ReceiveGiftCode},
    {"area.resourceHandler.getFeatureGame", GetFeatureGame},
};

}  // namespace
