/*
 * Keeps the practice world as one JSON tree and answers the game's routes and web pages from it.
 * Nodes share their data with the tree, so an Account or a login that is changed changes the world
 * itself. Load reads the tree or begins a new one and wraps the players' states in accounts.
 * Handlers are looked up in tables that features fill; what they change for the asking player goes
 * into the reply, and the rest is pushed as "onsync". Step has to be called again and again: it
 * runs delayed actions, moves time on and saves.
 */
#include "practice/PracticeServer.h"

#include <exception>
#include <random>

#include "engine/Clock.h"
#include "engine/Log.h"
#include "engine/files/Cipher.h"
#include "engine/files/Codec.h"
#include "engine/files/Files.h"
#include "engine/files/Saving.h"
#include "engine/text/Utf8.h"
#include "practice/Calendar.h"
#include "practice/Ladder.h"
#include "practice/People.h"

namespace {

// Built by the tables of the features, before main.
std::map<std::string, RouteHandler, std::less<>>& AllRoutes() {
  // A static inside a function is built at its first use. The tables in other files may fill it
  // before this file's own globals are ready.
  static std::map<std::string, RouteHandler, std::less<>> routes;
  return routes;
}
std::map<std::string, WebHandler, std::less<>>& AllWebRoutes() {
  static std::map<std::string, WebHandler, std::less<>> routes;
  return routes;
}

// Stored with each login, so a new number here doesn't shut out players who registered with the
// old one.
constexpr int kPasswordRounds = 60'000;
constexpr size_t kTokensOfLogin = 5;  // as many devices stay logged in
constexpr double kSaveEvery = 2;      // seconds

std::string Hex(std::string_view bytes) {
  std::string text;
  // Read as unsigned, as a negative char wouldn't give two digits. The byte 10 becomes "0a".
  for (const unsigned char byte : bytes) text += fmt::format("{:02x}", byte);
  return text;
}

// Secrets come from the system, never from the world's seed.
std::string NewSecret() {
  std::random_device source;
  // Four draws of 32 bits make 32 hexadecimal digits.
  return fmt::format("{:08x}{:08x}{:08x}{:08x}", source(), source(), source(), source());
}

// What is kept of a token. It is random through and through, so one round is enough.
std::string TokenMark(std::string_view token) { return Hex(DeriveKey(token, "token", 1, 20)); }

std::string PasswordMark(std::string_view password, std::string_view salt, int rounds) {
  return Hex(DeriveKey(password, salt, rounds, 32));
}

// Looks at the whole common length even after a difference, so the time it takes doesn't tell how
// much of a guess was right.
bool IsSameSecret(std::string_view a, std::string_view b) {
  // Unequal lengths count as a difference from the start; otherwise the beginning of a secret
  // would match it.
  unsigned char difference = a.size() != b.size();
  for (size_t i = 0; i < std::min(a.size(), b.size()); ++i) difference |= static_cast<unsigned char>(a[i] ^ b[i]);
  return difference == 0;
}

// In older worlds, all players of --as have one password, which stands in the source for everybody to read. Whoever
// registers such a player first gives it a password of its own.
bool HasKnownPassword(std::string_view email, const JsonNode& login) {
  return email.ends_with("@practice.test") &&
         IsSameSecret(PasswordMark("practice", login["salt"].Text(), login["rounds"].Int()), login["password"].Text());
}

// From "a=1+2&b&c=%2B" come a as "1 2" and c as "+"; b is skipped for want of an equals sign.
JsonNode ReadQuery(std::string_view query) {
  JsonNode values = JsonNode::NewObject();
  while (!query.empty()) {
    const std::string_view pair = query.substr(0, query.find('&'));
    // The last pair has no "&" behind it, so the count is cut to what is left.
    query.remove_prefix(std::min(pair.size() + 1, query.size()));
    const size_t equals = pair.find('=');
    if (equals == pair.npos) continue;
    std::string value(pair.substr(equals + 1));
    // Before the decoding, so that an encoded plus stays a plus.
    std::ranges::replace(value, '+', ' ');
    values.Set(PercentDecode(pair.substr(0, equals)), PercentDecode(value));
  }
  return values;
}

}  // namespace

Routes::Routes(std::initializer_list<std::pair<const char*, RouteHandler>> rows) {
  for (const auto& [route, handler] : rows) {
    // emplace keeps the first handler of a route, and the later one is only reported.
    if (!AllRoutes().emplace(route, handler).second) LogError("practice: two answers to {}", route);
  }
}
const RouteHandler* Routes::Find(std::string_view route) {
  const auto found = AllRoutes().find(route);
  // Entries of a map don't move, so the pointer stays good when more routes are added.
  return found == AllRoutes().end() ? nullptr : &found->second;
}

WebRoutes::WebRoutes(std::initializer_list<std::pair<const char*, WebHandler>> rows) {
  for (const auto& [path, handler] : rows) AllWebRoutes().emplace(path, handler);
}
const WebHandler* WebRoutes::Find(std::string_view path) {
  const auto found = AllWebRoutes().find(path);
  return found == AllWebRoutes().end() ? nullptr : &found->second;
}

PracticeServer::PracticeServer(PracticeOptions options)
    : tables(options.tables.empty() ? Files::Asset("plain") : options.tables),
      seed(options.seed),
      guides(options.guides),
      file(std::move(options.file)) {
  Load();
}

PracticeServer::~PracticeServer() { Save(); }

void PracticeServer::Load() {
  if (const auto text = file.empty() ? std::nullopt : Saving::Read(file)) {
    std::string error;
    world = JsonNode::Parse(*text, &error);
    // Text that parses but lacks these two objects is put aside as well. That empties `world`, so
    // the next step begins a new one.
    if (!world["players"].IsObject() || !world["logins"].IsObject()) PutAside(error);
  }
  if (!world) world = {{"last_uid", 1000}, {"logins", JsonNode::NewObject()}, {"players", JsonNode::NewObject()}};
  for (const auto& [uid, state] : world["players"].Members()) {
    CompleteState(state);
    // The account gets the node inside the tree, so what it changes is saved with the world.
    accounts[uid.Text()] = std::make_unique<Account>(*this, state);
  }
  ResumeTime(Part("calendar")["seen"].Long(), Part("calendar")["ahead"].Long());
  // These work on the whole server, so they come after the loop that makes the accounts.
  SettleCaptains(*this);
  SettleArena(*this);
  CatchUp(*this);
}

// An earlier one that was put aside stays: it may hold more than this one.
void PracticeServer::PutAside(const std::string& error) {
  world = {};
  std::string name = file + ".damaged";
  // For a file "w" the names tried are "w.damaged", "w.damaged2", "w.damaged3" and so on, until
  // one is free.
  for (int number = 2; Files::Exists(name); ++number) name = fmt::format("{}.damaged{}", file, number);
  LogError("practice: the world in {} is damaged: {}", file, error);
  if (!Files::Move(file, name)) return Saving::Spare(file);
  LogInfo("practice: it is kept as {}", name);
  damagedWorld = name;
}

void PracticeServer::Save() {
  if (file.empty()) return;
  Saving::Write(file, world.Write());
  changed = false;
  savedAt = Clock::Real();
}

// Measured on the real clock. The action runs inside a later Step, so on the thread that calls it,
// and is lost if the server ends before.
void PracticeServer::Later(double seconds, std::function<void()> action) {
  due.emplace(Clock::Real() + seconds, std::move(action));
}

void PracticeServer::Step() {
  while (!due.empty() && due.begin()->first <= Clock::Real()) {
    // Taken out and erased before it runs, because the action may itself call Later and change
    // `due`.
    const auto action = std::move(due.begin()->second);
    due.erase(due.begin());
    action();
  }
  // Adds to the flag instead of replacing it, so earlier changes that aren't saved yet aren't
  // forgotten.
  changed |= CatchUp(*this);
  // Ticks when the second has changed since the last step. After a longer pause there is one tick,
  // not one for every second missed.
  if (std::exchange(tickAt, UtcSeconds()) != UtcSeconds()) Tick(*this);
  TellChanges();
  // Changes within the interval are saved together; the destructor saves what is left.
  if (changed && Clock::Real() - savedAt >= kSaveEvery) Save();
}

JsonNode PracticeServer::Handle(Account& account, std::string_view route, const JsonNode& body) {
  const RouteHandler* handler = Routes::Find(route);
  if (!handler) {
    LogWarning("practice: no answer to {}", route);
    return {{"code", 404}};
  }
  // Set without knowing whether the handler changes anything: a needless save costs little, a
  // missed one loses progress.
  changed = true;
  CatchUp(*this);
  account.BeginRequest();
  JsonNode answer;
  try {
    answer = (*handler)(account, body);
  } catch (const std::exception& error) {
    // A handler that throws spoils its own reply, and the server goes on. What it changed before
    // that stays in the world.
    LogError("practice: {} failed: {}", route, error.what());
    answer = BadRequest();
  }
  // A handler that names no code has succeeded.
  JsonNode reply = {{"code", answer["code"].Int(200)}};
  Merge(reply, answer);
  // Taken here, so that TellChanges below doesn't push the same changes to the player who asked.
  Merge(reply, account.TakeChanges());
  reply = reply.Clone();  // what was sent doesn't change with the player's state

  // One player's request can change others, who learn of it now.
  TellChanges();
  return reply;
}

void PracticeServer::TellChanges() {
  for (const auto& [uid, account] : accounts) {
    const JsonNode changes = account->TakeChanges();
    if (!changes) continue;
    changed = true;
    account->Push("onsync", changes);
  }
}

std::optional<std::string> PracticeServer::Web(std::string_view pathAndQuery, std::string_view address) {
  const size_t mark = pathAndQuery.find('?');
  // Without a question mark, `mark` is npos and the path is the whole text.
  const std::string_view path = pathAndQuery.substr(0, mark);
  const WebHandler* handler = WebRoutes::Find(path);
  if (!handler) {
    LogWarning("practice: no page {}", path);
    return std::nullopt;
  }
  changed = true;
  const std::string_view query = mark == path.npos ? "" : pathAndQuery.substr(mark + 1);
  const JsonNode answer = (*handler)(*this, {ReadQuery(query), std::string(address)});
  TellChanges();
  return answer.Write();
}

PracticeServer::Login PracticeServer::Register(std::string_view email, std::string_view password) {
  // Trimmed and with its case folded, so that different spellings of an address lead to one login.
  // LogIn does the same.
  const std::string name = FoldCase(Trim(email));
  const size_t at = name.find('@');
  // Something has to stand on both sides of the first "@".
  if (at == 0 || at == name.npos || at + 1 == name.size() || name.size() > 100)
    return {{}, "Địa chỉ email không hợp lệ."};
  if (password.size() < 6) return {{}, "Mật khẩu cần ít nhất 6 ký tự."};
  JsonNode login = world["logins"][name];
  if (login && !HasKnownPassword(name, login)) return {{}, "Email này đã có tài khoản."};
  // A login that is taken over keeps its players and servers, while the next lines replace its
  // salt, password and tokens, which ends older sessions.
  if (!login) login = {{"players", JsonNode::NewObject()}, {"recent", JsonNode::NewList()}};
  const std::string salt = NewSecret();
  login.Set("salt", salt).Set("rounds", kPasswordRounds).Set("tokens", JsonNode::NewList());
  login.Set("password", PasswordMark(password, salt, kPasswordRounds));
  JsonNode(world["logins"]).Set(name, login);
  return {NewToken(login), {}};
}

PracticeServer::Login PracticeServer::LogIn(std::string_view email, std::string_view password) {
  const JsonNode login = world["logins"][FoldCase(Trim(email))];
  // An unknown address goes through the same number of rounds as a new login, and the answer is
  // the same as for a wrong password, so neither tells whether the address exists.
  const std::string mark = PasswordMark(password, login["salt"].Text("none"), login["rounds"].Int(kPasswordRounds));
  if (!login || !IsSameSecret(mark, login["password"].Text())) return {{}, "Email hoặc mật khẩu không đúng."};
  return {NewToken(login), {}};
}

std::string PracticeServer::NewToken(JsonNode login) {
  const std::string token = NewSecret();
  JsonNode tokens = login["tokens"];
  tokens.Add(TokenMark(token));
  // New marks are added at the end, so the first is the oldest: a sixth login ends the session of
  // the first.
  if (tokens.Size() > kTokensOfLogin) tokens.Remove(size_t{0});
  Save();  // before the game gets to know the token, and keeps it for the next time
  return token;
}

// Tokens are stored as marks, so the given one is marked too and compared with those of the
// logins. The result shares the world's data, which Enter uses to change it.
JsonNode PracticeServer::LoginOf(std::string_view token) const {
  if (token.empty()) return {};
  const std::string mark = TokenMark(token);
  for (const auto& [email, login] : world["logins"].Members()) {
    for (const JsonNode& known : login["tokens"].Items()) {
      if (IsSameSecret(known.Text(), mark)) return login;
    }
  }
  return {};
}

bool PracticeServer::IsValid(std::string_view token) const { return !LoginOf(token).IsNone(); }

// The server entered last comes first; a token that isn't valid gives an empty list.
std::vector<int> PracticeServer::PlayedOn(std::string_view token) const {
  std::vector<int> servers;
  for (const JsonNode& id : LoginOf(token)["recent"].Items()) servers.push_back(id.Int());
  return servers;
}

Account* PracticeServer::Enter(std::string_view token, int gameServer) {
  JsonNode login = LoginOf(token);
  if (!login) return nullptr;
  const std::string id = std::to_string(gameServer);
  Account* account = Find(login["players"][id].Text());
  // A login has one player per game server, made on the first visit there.
  if (!account) {
    account = &NewPlayer(gameServer);
    JsonNode(login["players"]).Set(id, account->Uid());
  }
  // The server moves to the front without appearing twice: 3, 5 becomes 5, 3 after entering 5.
  JsonNode recent = JsonNode::NewList();
  recent.Add(gameServer);
  for (const JsonNode& other : login["recent"].Items()) {
    if (other.Int() != gameServer) recent.Add(other);
  }
  login.Set("recent", recent);
  changed = true;
  return account;
}

Account& PracticeServer::NewPlayer(int gameServer) {
  CatchUp(*this);
  const int uid = Increase(world, "last_uid");
  JsonNode state = {{"server", gameServer}, {"user", {{"uid", std::to_string(uid)}}}};
  CompleteState(state);
  // The same node goes into the tree and into the account, so both see later changes.
  JsonNode(world["players"]).Set(std::to_string(uid), state);
  changed = true;
  Account& account = *(accounts[std::to_string(uid)] = std::make_unique<Account>(*this, state));
  FillPurse(account);
  if (guides) account.user.Set("step_guide", 0);
  account.TakeChanges();  // the first load tells all of it
  return account;
}

Account* PracticeServer::Find(std::string_view uid) {
  const auto found = accounts.find(uid);
  return found == accounts.end() ? nullptr : found->second.get();
}

// Ignores case. An empty name finds nobody, not even a player whose own name is still empty.
Account* PracticeServer::FindByName(std::string_view teamName) {
  for (const auto& [uid, account] : accounts) {
    if (!teamName.empty() && EqualsIgnoreCase(account->user["team_name"].Text(), teamName)) return account.get();
  }
  return nullptr;
}

// The pointers belong to the server and must not be deleted.
std::vector<Account*> PracticeServer::Accounts() const {
  std::vector<Account*> all;
  for (const auto& [uid, account] : accounts) all.push_back(account.get());
  return all;
}

// Keeps the data of each feature under its own name, so that their keys can't collide.
JsonNode PracticeServer::Part(std::string_view feature) { return ObjectIn(ObjectIn(world, "features"), feature); }
