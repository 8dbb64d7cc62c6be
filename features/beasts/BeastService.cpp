/*
 * Sends the player's wishes about beasts to the server and writes the answers into the state
 * shared through ThanThuManager. The methods describe a request and a write, and Send() does the
 * rest: it asks, applies the write, updates the active beast's stats, announces the change and
 * calls `done`. Nothing is altered locally before the answer, so a refusal needs no undoing.
 */
#include "features/beasts/BeastService.h"

#include "core/DisplayTables.h"
#include "core/Notice.h"
#include "engine/Numbers.h"
#include "engine/text/TextTable.h"
#include "model/items/OtherItem.h"
#include "model/player/BaseUser.h"
#include "model/player/ThanThuManager.h"
#include "net/Ask.h"

// `failure` and `numbered` are two ways to word a refusal, and `numbered` wins if it is set. The
// texts are bare pointers, so they must outlive the request, as string literals do.
struct BeastService::Request {
  const char* route;
  const char* result;
  const char* failure = nullptr;   // The text for a refusal that `refusals` does not name.
  const char* numbered = nullptr;  // In its place: this prefix and the result make the key of the text.
  std::vector<Refusal> refusals = {};
};

namespace {

ThanThuManager& Beasts() { return ThanThuManager::Instance(); }

// The number is the result if the code is 200, else the code itself. With the prefix "add_res_",
// code 200 and result 3 look up "add_res_3", while code 500 looks up "add_res_500". A key that the
// table lacks gives a general error text with the number.
void AlertNumbered(const JsonNode& reply, std::string_view result, const std::string& prefix) {
  constexpr int kUnderstood = 200;
  const int code = reply["code"].Int(), number = code == kUnderstood ? reply[result].Int() : code;
  const std::string key = prefix + std::to_string(number);
  ShowAlertPopup("", TextTable::Has(key) ? Text(key) : fmt::format("{} {}", Text("msg_loi:"), number));
}

void ReadPieces(const JsonNode& reply) {
  const JsonNode& pieces = reply["collection_pieces"];
  // Without a list in the reply, the pieces stay as they are instead of being emptied.
  if (pieces.IsList()) Beasts().collection_user_godpet_pieces = ParseList<GodPetPiece>(pieces);
}

void ReadStats(GodPet& beast, const JsonNode& reply) {
  if (reply.Has("attribute")) beast.attribute = ParseGodPetAttribute(reply["attribute"]);
  // The old force is the default, so a reply without one doesn't set it to 0.
  beast.force = reply["force"].Int(beast.force);
}

// These write an answer into the active beast or into an item, if it is still there when the answer comes.
template <class Write>
auto IntoActive(Write write) {
  // The beast is looked up when the answer comes. A pointer taken at the time of asking could be
  // stale by then, as a fetch may have replaced the beasts.
  return [write](const JsonNode& reply) {
    if (GodPet* beast = Beasts().GetUsedGodPet()) write(*beast, reply);
  };
}
// Keeps the item's uid rather than a pointer, for the same reason. The write gets no reply, as
// what it sets is known beforehand.
template <class Write>
auto IntoEquip(int uid, Write write) {
  return [uid, write](const JsonNode&) {
    if (GodPetEquip* equip = Beasts().GetEquipByUID(uid)) write(*equip);
  };
}

}  // namespace

BeastService::BeastService() {
  // Passes a finished fetch on as `changed`, so that listeners need to watch only this service.
  Beasts().fetched.Add(this, [this] { changed(); });
  ReadAnew(this, [] { Beasts().UpdateData(); });
}

void BeastService::Load(Done failed) {
  Beasts().UpdateData([failed](bool isRead) {
    // `failed` is handed to the alert and not called here; a successful read takes the way through
    // `fetched`.
    if (!isRead) ShowAlertPopup("", Text("msg_ko_the_lay_thong_tin"), failed);
  });
}

void BeastService::Send(const Request& request, JsonNode body, Answer write, Done done) {
  Asking how{.result = request.result, .refusals = request.refusals, .otherwise = request.failure, .asAlert = true};
  if (request.numbered) {
    how.isQuiet = true;
    // Captures the request by value, since the caller's is a temporary that is gone when the reply
    // arrives.
    how.refused = [request](const JsonNode& reply) { AlertNumbered(reply, request.result, request.numbered); };
  }
  Ask(this, request.route, std::move(body), std::move(how), [this, write, done](const JsonNode& reply) {
    // The write goes first because it may change which beast is active: after Select(), the stats
    // in the reply must go to the new one. `changed` and `done` come last, so that they see the
    // finished state.
    if (write) write(reply);
    IntoActive(ReadStats)(reply);
    Beasts().PostNoticeEquipment();
    changed();
    if (done) done();
  });
}

void BeastService::Compose(int beastId, Done done) {
  const auto write = [](const JsonNode& reply) {
    // The new beast is added only if the reply carries it, while the pieces are read either way.
    if (reply.Has("godpet")) Beasts().collection_user_godpet.emplace_back().ParseData(reply["godpet"]);
    ReadPieces(reply);
  };
  Send({"area.pageGodPetHandler.composeGodPet", "compose", "msg_ghep_than_thu_that_bai"}, {{"godpet_id", beastId}},
       write, std::move(done));
}

void BeastService::Select(int beastUid, Done done) {
  const auto write = [beastUid](const JsonNode&) {
    // Goes through all beasts, so that the mark of the former one is cleared in the same pass.
    for (GodPet& beast : Beasts().collection_user_godpet) beast.used = beast.godpet_uid == beastUid;
  };
  Send({"area.pageGodPetHandler.selectGodPet", "select", "msg_doi_than_thu_that_bai"}, {{"godpet_uid", beastUid}},
       write, std::move(done));
}

// The new name comes with the next fetch, as the server has kept it.
void BeastService::Rename(int beastUid, const std::string& name, Done done) {
  Send({"area.pageGodPetHandler.selectGodPetName", "select", "msg_doi_ten_than_thu_that_bai"},
       {{"godpet_uid", beastUid}, {"name", name}}, {}, std::move(done));
}

void BeastService::ChooseSkill(int skillId, Done done) {
  // Sets the mark on the chosen skill and clears it on the others, so at most one skill id stays
  // in use.
  const auto write = [skillId](GodPet& beast, const JsonNode&) {
    for (SkillsItemThanThu& skill : beast.skills) skill.used = skill.itemId == skillId;
  };
  Send({"area.pageGodPetHandler.selectGodPetSkill", "select", "msg_chon_skill_that_bại"}, {{"skill_id", skillId}},
       IntoActive(write), std::move(done));
}

void BeastService::Feed(int beastUid, const std::vector<std::shared_ptr<OtherItem>>& meal, Done done) {
  std::vector<JsonNode> stacks;  // Each stack once, with the sum of its portions.
  for (const auto& portion : meal) {
    const auto same =
        std::ranges::find(stacks, portion->uItemId, [](const JsonNode& s) { return s["uitems_id"].Int(); });
    // Portions of 3 and 2 from the same stack become one entry with the number 5. The sum is
    // clamped, so it can't overflow.
    if (same == stacks.end()) stacks.push_back({{"uitems_id", portion->uItemId}, {"number", portion->quantity}});
    else same->Set("number", AddClamped((*same)["number"].Int(), portion->quantity));
  }
  // Level and experience are taken from the reply and not reckoned here, so the server's count
  // holds.
  const auto write = [](GodPet& beast, const JsonNode& reply) {
    beast.level = reply["curr_level"].Count();
    beast.curr_exp = reply["curr_exp"].Int();
  };
  Send({.route = "area.pageGodPetHandler.upLevelGodPet", .result = "up", .numbered = "up_lvl_godpet_"},
       {{"arr_uitem_id", JsonNode::ListOf(stacks)}, {"godpet_uid", beastUid}}, IntoActive(write), std::move(done));
}

void BeastService::RaiseStar(const GodPet& beast, Done done) {
  // The new star is fixed when the player asks. The lambda must not hold the reference `beast`,
  // which may be gone when the answer comes.
  const auto write = [star = beast.star + 1](GodPet& raised, const JsonNode& reply) {
    raised.star = star;
    ReadPieces(reply);
  };
  // Refusal 4 has a text of its own about the beast's level, and the others fall back to
  // `failure`.
  Send({.route = "area.pageGodPetHandler.upStarGodPet",
        .result = "up_star",
        .failure = "msg_tang_sao_that_bai",
        .refusals = {{4, "msg_than_thu_khong_du_level"}}},
       {{"godpet_uid", beast.godpet_uid}}, IntoActive(write), std::move(done));
}

// Only the item's mark is written here. The beast's changed stats come from the same reply,
// through ReadStats() in Send().
void BeastService::Wear(int equipUid, Done done) {
  Send({.route = "area.pageGodPetHandler.addEquipmentToGodPet", .result = "add_res", .numbered = "add_res_"},
       {{"godpet_equip_uid", equipUid}}, IntoEquip(equipUid, [](GodPetEquip& equip) { equip.used = true; }),
       std::move(done));
}

void BeastService::TakeOff(int equipUid) {
  Send({.route = "area.pageGodPetHandler.removeEquipmentToGodPet", .result = "remove_res", .numbered = "remove_res_"},
       {{"godpet_equip_uid", equipUid}}, IntoEquip(equipUid, [](GodPetEquip& equip) { equip.used = false; }), {});
}

void BeastService::Sell(int equipUid) {
  // Remembers the silver at the time of asking, since the reply gives the new total and not the
  // price. From 1200 to 1500, the notice says 300. A reply without a total leaves the silver as it
  // is.
  const auto write = [equipUid, before = BaseUser::Instance().silver](const JsonNode& reply) {
    const int silver = reply["user_silver"].Int(BaseUser::Instance().silver);
    BaseUser::Instance().SetSilver(silver);
    Beasts().RemoveEquipByUID(equipUid);
    ShowNoticePopup(Text("sell_item_success", Grouped(AddClamped(silver, -before))));
  };
  Send({.route = "area.pageGodPetHandler.soldGodPetEquipment", .result = "sold", .numbered = "sold_equip_godpet_"},
       {{"godpet_equip_uid", equipUid}}, write, {});
}

void BeastService::RaiseEquipStar(const GodPetEquip& equip, Done done) {
  // `value_up` depends on the star, so both are set together, or the item would show its new star
  // with its old value.
  const auto write = [star = equip.star + 1](GodPetEquip& raised) {
    raised.star = star;
    raised.value_up = raised.ValueAt(star);
  };
  Send({.route = "area.pageGodPetHandler.upstarGodPetEquipment", .result = "up_star_res", .numbered = "up_star_res_"},
       {{"godpet_equip_uid", equip.godpet_equip_uid}}, IntoEquip(equip.godpet_equip_uid, write), std::move(done));
}
