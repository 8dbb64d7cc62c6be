// The operator's web API: the start-up check, accounts, the list of game servers.

#include <filesystem>

#include "engine/Log.h"
#include "engine/files/Archive.h"
#include "engine/files/Cipher.h"
#include "engine/files/Codec.h"
#include "engine/files/Files.h"
#include "engine/text/Split.h"
#include "practice/Features.h"
#include "practice/PracticeServer.h"

namespace {

struct GameServer {
  int id;
  const char* name;
  int status;  // 2 new, 3 hot, 4 full
};
// The order counts: the first server is the one ListServers puts in focus, and the lists "all" and
// "suggest" follow it too.
constexpr GameServer gameServers[] = {
    {5, "Bến Bình Minh", 2}, {4, "Đảo San Hô", 3}, {3, "Vịnh Hải Âu", 3}, {2, "Mũi Bão", 4}, {1, "Cảng Cũ", 4}};

JsonNode Record(const GameServer& server) {
  return {{"id", server.id}, {"name", server.name}, {"status", server.status}};
}

JsonNode CheckResources(PracticeServer& server, const WebQuery& query) {
  JsonNode reply = {{"v", server.resourceVersion},
                    {"fg",
                     {{"op", 1},
                      {"og", 1},
                      {"oi", server.guides ? 1 : 0},
                      {"oe", 1},
                      {"of", 0},
                      {"or", 1},
                      {"vr", 0},
                      {"stole_item", 1},
                      {"equipment_update_reset", 1},
                      {"equipment_upstar", 1},
                      {"tournament", 1},
                      {"arena_server", 1},
                      {"boss_server", 1}}}};
  // Comes before the early return below, so what startupReply holds reaches the game whether or
  // not there is anything to download.
  Merge(reply, server.startupReply);
  // A game that has this version already, or a server with no archives, gets a reply without
  // "lists".
  if (query.values["version"].Int() == server.resourceVersion || server.archives.empty()) return reply;
  JsonNode lists = JsonNode::NewList();
  for (const auto& [name, bytes] : server.archives) {
    // Size and checksum are those of the packed bytes. The name becomes part of an address, where
    // a space, for one, has to be written as %20.
    lists.Add({{"name", query.address + "/archive/" + PercentEncode(name)},
               {"size", bytes.size()},
               {"md5_file", Md5Sum(bytes)}});
  }
  return reply.Set("lists", lists);
}

// An empty token means failure, and then problem is the message to show.
JsonNode AccountReply(const PracticeServer::Login& login) {
  if (login.token.empty()) return {{"status", "error"}, {"message", login.problem}};
  return {{"status", "success"}, {"access_token", login.token}, {"message", ""}};
}

// Passwords arrive in Base64. One that can't be decoded becomes an empty text and is passed on as
// such.
std::string Password(const WebQuery& query, const char* key) {
  return DecodeBase64(query.values[key].Text()).value_or("");
}

JsonNode LogIn(PracticeServer& server, const WebQuery& query) {
  return AccountReply(server.LogIn(query.values["email"].Text(), Password(query, "password")));
}

JsonNode Register(PracticeServer& server, const WebQuery& query) {
  const std::string password = Password(query, "password");
  // Two different passwords never reach the server: the Login made here has an empty token, which
  // AccountReply turns into an error with this message.
  if (password != Password(query, "confirm_password")) return AccountReply({{}, "Xác nhận mật khẩu không đúng."});
  return AccountReply(server.Register(query.values["email"].Text(), password));
}

JsonNode CheckToken(PracticeServer& server, const WebQuery& query) {
  // The status is a text here, whereas ListServers sends a number and the log-in pages send a
  // word.
  return {{"status", server.IsValid(query.values["access_token"].Text()) ? "1" : "0"}};
}

JsonNode ListServers(PracticeServer& server, const WebQuery& query) {
  const std::string token = query.values["token"].Text();
  if (!server.IsValid(token)) return {{"status", 0}, {"message", "Phiên đăng nhập đã hết hạn."}};
  JsonNode recent = JsonNode::NewList(), suggest = JsonNode::NewList(), all = JsonNode::NewList();
  for (const int id : server.PlayedOn(token)) {
    const auto played = std::ranges::find(gameServers, id, &GameServer::id);
    // An id that has no entry in the table is left out of the recent ones.
    if (played != std::end(gameServers)) recent.Add(Record(*played));
  }
  for (const GameServer& one : gameServers) {
    all.Add(Record(one));
    // Full servers are not suggested: of the five, 5, 4 and 3 are, while "all" has every one.
    if (one.status != 4) suggest.Add(Record(one));
  }
  return {{"status", 1},
          {"lists", {{"recent", recent}, {"focus", Record(gameServers[0])}, {"suggest", suggest}, {"all", all}}}};
}

const WebRoutes pages = {
    {"/api/1.0/public/resource", CheckResources},
    {"/api/1.0/public/serverGame", ListServers},
    {"/api/a/GET/auth/login", LogIn},
    {"/api/a/GET/auth/register", Register},
    {"/api/a/GET/me/info", CheckToken},
};

}  // namespace

// Packs each folder of a comma-separated list into one archive, kept under the folder's name,
// which CheckResources then lists. A folder named twice is packed again and replaces the first.
void PracticeServer::Offer(std::string_view folders) {
  const std::filesystem::path data = Files::Asset("data");
  for (const std::string_view folder : Split(folders, ',')) {
    std::vector<std::pair<std::string, std::string>> files;
    std::error_code missing;
    // With an error code given, a folder that doesn't exist yields no entries instead of an
    // exception; it then ends in the warning below.
    for (const auto& entry : std::filesystem::recursive_directory_iterator(data / folder, missing)) {
      if (!entry.is_regular_file()) continue;
      // Names are relative to data, not to the folder: data/h/7 is packed as h/7, so the folder
      // survives in the archive.
      files.emplace_back(entry.path().lexically_relative(data).string(),
                         Files::Read(entry.path().string()).value_or(""));
    }
    if (files.empty()) LogWarning("practice: the game brings no \"{}\" along to offer", folder);
    else archives[std::string(folder)] = Archive::Pack(files);
  }
}

// True for the ids 1 to 5 of the table above, whatever the server's status, so a full one counts
// too.
bool IsGameServer(int id) { return std::ranges::find(gameServers, id, &GameServer::id) != std::end(gameServers); }
