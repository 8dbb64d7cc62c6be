/*
 * Logs players in, registers them and checks their tokens through web requests whose parameters
 * all travel in the address. Call builds the address, parses the reply and passes it on through
 * MainQueue, so the code that judges replies runs there. Logins and registrations succeed by the
 * status "success", the check of a token by the status "1". A registration without an answer is
 * remembered in unanswered, which lets the next attempt end in a login if the account was made
 * after all.
 */
#include "net/AccountApi.h"

#include "core/Notice.h"
#include "engine/JsonNode.h"
#include "engine/MainQueue.h"
#include "engine/files/Codec.h"
#include "engine/files/Settings.h"
#include "engine/network/Http.h"
#include "engine/text/TextTable.h"
#include "net/GameClient.h"

namespace {

const Setting accountApi("account-api", "", "the web API for accounts: https://host");
const Setting accountApp("account-app", "", "the game's id there, 32 hexadecimal characters");
const Setting publisherApi("publisher-api", "", "the publisher's login: https://host");
const Setting publisherApp("publisher-app", "", "the game's id there, 32 hexadecimal characters");

using Query = std::vector<std::pair<std::string_view, std::string>>;

// No reply, or one that isn't JSON, arrives as none. The address holds a password or a token: it is never logged.
void Call(const std::string& base, std::string_view path, const Query& query,
          std::function<void(JsonNode reply, int status)> answered) {
  std::string url = base + std::string(path);
  char separator = '?';
  for (const auto& [name, value] : query) {
    // Only values are encoded, as the names are literals from this file. A typed "a&b=c" becomes
    // "a%26b%3Dc" and so can't add a parameter of its own.
    url += fmt::format("{}{}={}", separator, name, PercentEncode(value));
    separator = '&';
  }
  Http::Instance().Get(std::move(url), [answered = std::move(answered)](const HttpReply& reply) {
    // The reply is only lent for this call, so the parsed body and the status are taken along by
    // value.
    MainQueue::Post([answered, body = JsonNode::Parse(reply.text), status = reply.status] { answered(body, status); });
  });
}

const std::string& Version() { return GameClient::Instance().currentVersion; }

std::string_view TestLoginProblem(const JsonNode& reply) {
  // Comes before the codes, because a reply about maintenance may carry an error_code too. The
  // spelling is the server's and must stay.
  if (reply["type"].Text() == "maintance game") return "msg_may_chu_bao_tri";
  switch (reply["error_code"].Int()) {
    case 1000:
      return "Login_error_code_1000";
    case 1001:
      return "Login_error_code_1001";
    case 1002:
      return "Login_error_code_1002";
    case 1003:
      return "Login_error_code_1003";
    default:
      return "msg_ko_the_dang_nhap_lien_he_gm";
  }
}

bool IsSuccess(const JsonNode& reply) { return reply["status"].Text() == "success"; }

// The server's message is shown as it is, while the fallback is a key of the text table.
std::string Message(const JsonNode& reply, std::string_view otherwise) {
  const std::string message = reply["message"].Text();
  return message.empty() ? Text(otherwise) : message;
}

// What the answer to a check says of the token. None when it says nothing, as a busy server's or a proxy's.
std::optional<bool> IsValid(const JsonNode& reply, int status, bool withoutCheck) {
  const auto isOneOf = [status](std::initializer_list<int> some) { return std::ranges::count(some, status) > 0; };
  // These say that the address has no such check, whatever the body claims, so the caller's choice
  // counts.
  if (isOneOf({404, 405, 410})) return withoutCheck;
  // Has to come before the body is looked at: a busy server may send the status "0", which would
  // otherwise pass for a refusal.
  if (isOneOf({408, 426, 429}) || status >= 500) return std::nullopt;
  // Covers status 0, which stands for no reply, and a page of HTML sent with 200.
  if (status < 400 && !reply.IsObject()) return std::nullopt;
  // What is left is a JSON object or one of the other 4xx codes. A 401 with an empty body has no
  // status "1" and is a refusal.
  return reply["status"].Text() == "1";
}

void LogIn(std::string_view email, std::string_view password, std::function<void(JsonNode reply, int)> answered) {
  const Query query = {{"app_id", accountApp()}, {"email", std::string(email)}, {"password", EncodeBase64(password)},
                       {"gver", Version()},      {"sdkver", "0.0.0"},           {"clientname", ""}};
  Call(accountApi(), "/api/a/GET/auth/login", query, std::move(answered));
}

// The e-mail and the password of a registration that got no answer. The account may be there all the same.
std::pair<std::string, std::string> unanswered;

}  // namespace

void AccountApi::OnLogin(std::string_view email, std::string_view password, TokenCallback callback) {
  LogIn(email, password, [callback](const JsonNode& reply, int) {
    const std::string token = IsSuccess(reply) ? reply["access_token"].Text() : "";
    // The callback gets its token, empty on failure, before any notice is shown. A success without
    // a token counts as a failure, but has its own sentence.
    if (callback) callback(token);
    if (!token.empty()) return;
    if (IsSuccess(reply)) return ShowNoticePopup(Text("msg_loi_dang_nhap_lien_heGM"));
    ShowNoticePopup(Message(reply, "msg_ko_the_dang_nhap_lien_he_gm"));
  });
}

void AccountApi::RegisterUser(std::string_view email, std::string_view password, std::string_view repeated,
                              std::function<void(RegisterSceneData)> callback) {
  const Query query = {{"app_id", accountApp()},
                       {"email", std::string(email)},
                       {"password", EncodeBase64(password)},
                       {"confirm_password", EncodeBase64(repeated)},
                       {"gver", Version()}};
  // Shows nothing itself, unlike the logins: the sentence goes to the callback, as the message of
  // the data.
  const auto tell = [callback](const JsonNode& reply) {
    if (!callback) return;
    if (!IsSuccess(reply)) return callback({false, Message(reply, "msg_dang_ky_ko_thanh_cong_thu_lai"), ""});
    // Some operators want the address confirmed first. They give no token yet, and their message says what to do.
    const std::string token = reply["access_token"].Text();
    callback({true, token.empty() ? Message(reply, "msg_dang_ki_thanh_cong") : Text("msg_dang_ki_thanh_cong"), token});
  };
  // Copies, because the views may have ended by the time the reply comes.
  const std::pair typed{std::string(email), std::string(password)};
  Call(accountApi(), "/api/a/GET/auth/register", query, [tell, typed](const JsonNode& reply, int) {
    // The memory is emptied whatever was typed, so only the very next registration can be a
    // repeat, and only with the same e-mail and password.
    const bool isRepeat = std::exchange(unanswered, {}) == typed;
    if (!reply) unanswered = typed;
    if (!reply || IsSuccess(reply) || !isRepeat) return tell(reply);
    // A repeat was refused, perhaps because the lost attempt had made the account. If this login
    // works, the player is told of a successful registration and gets the token.
    LogIn(typed.first, typed.second, [tell, typed, refusal = reply](const JsonNode& login, int) {
      // Still no answer, so the next attempt must again count as a repeat.
      if (!login) unanswered = typed;
      // A refused login says nothing useful to someone registering, so the refusal of the
      // registration is told instead.
      tell(!login || IsSuccess(login) ? login : refusal);
    });
  });
}

void AccountApi::GetUserInfo(std::string_view token, std::function<void(std::optional<bool>)> callback,
                             bool withoutCheck) {
  const Query query = {
      {"access_token", std::string(token)}, {"gver", Version()}, {"sdkver", "0.0.0"}, {"clientname", ""}};
  Call(accountApi(), "/api/a/GET/me/info", query, [callback, withoutCheck](const JsonNode& reply, int status) {
    if (callback) callback(IsValid(reply, status, withoutCheck));
  });
}

// Differs from OnLogin in the server, the game's id and the sentences: a refusal is worded by its
// type or error code, not by the server's message.
void AccountApi::GameLoginTest(std::string_view email, std::string_view password, TokenCallback callback) {
  const Query query = {{"app_id", publisherApp()}, {"email", std::string(email)}, {"password", EncodeBase64(password)}};
  Call(publisherApi(), "/api/a/GET/auth/login", query, [callback](const JsonNode& reply, int) {
    const std::string token = IsSuccess(reply) ? reply["access_token"].Text() : "";
    if (callback) callback(token);
    if (!token.empty()) return;
    ShowAlertPopup("", Text(IsSuccess(reply) ? "msg_loi_dang_nhap_lien_heGM" : TestLoginProblem(reply)));
  });
}
