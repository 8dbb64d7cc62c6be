/*
 * Fills the widgets that the league's screens share: a fighter's card, a server's flag and the
 * mark of a bet. They are given parsed data and ask the server for nothing. Cards and flags take
 * their colour from the same function, so a server looks alike on both. The last function offers
 * another try after a failure and closes the screen if the player declines.
 */
#include "features/league/LeagueWidgets.h"

#include "core/ConfirmPopupSceneData.h"
#include "core/DisplayTables.h"
#include "core/ScreenManager.h"
#include "engine/scene/Layout.h"
#include "engine/scene/Tween.h"
#include "engine/text/TextTable.h"
#include "engine/widgets/Image.h"
#include "engine/widgets/Label.h"
#include "model/heroes/BaseCharacter.h"
#include "ui/widgets/AvatarItem.h"

REGISTER_LAYOUT(PlayerSvs);
REGISTER_LAYOUT(ServerFlag);
REGISTER_LAYOUT(BetMark);

namespace {

// A server has one colour on all screens of a league, and never that of its rival.
std::string_view ColorOf(int server, int rival) {
  static constexpr std::string_view colors[] = {"gold", "blue", "red", "green", "purple"};
  // Unsigned, so that a negative id can't lead to an index before the table.
  const auto usual = [](int id) { return static_cast<unsigned>(id) % std::size(colors); };
  // Only the higher id gives way, so both sides reach the same answer on their own. Servers 2 and
  // 7 both fall on "red"; 7 moves on to "green" and 2 stays.
  const bool givesWay = server > rival && usual(server) == usual(rival);
  // The second remainder wraps the last colour: 9 against 4 moves from "purple" to "gold".
  return colors[(usual(server) + givesWay) % std::size(colors)];
}

}  // namespace

void PlayerSvs::Bind(Binder&) {
  script->callback = [this] {
    // Tested at the tap and not at binding, since the card is filled later and may be filled
    // again.
    if (item) ScreenManager::Instance()->PopUp("SvSTeamInfoScene", *item);
  };
}

void PlayerSvs::Layout(const UserCombatObject& user) {
  // Has to come first: it forgets the old team and hides the winner's mark, both of which are set
  // below.
  LayoutAvatar(user);
  if (!user.collectionTeam.empty()) item = user;
  resultSprite->SetActive(user.teamResult == TeamResult::Win);
  // The 1 is written out so that a card dimmed for a loser becomes opaque when it is used again.
  GetObject().alpha = user.teamResult == TeamResult::Lose ? 0.6f : 1;
}

void PlayerSvs::LayoutAvatar(const UserCombatObject& user) {
  item.reset();
  labelName->SetText(user.name);
  labelForce->SetText(Grouped(user.team_force));
  labelServer->SetText(fmt::format("S{}", user.serverID));
  serverPill->SetSprite(fmt::format("pill_{}", ColorOf(user.serverID, user.rivalServerID)));
  resultSprite->SetActive(false);
  // The portrait is that of the first hero. Without a team it is hidden, and `front()` must not be
  // called.
  script->GetObject().SetActive(!user.collectionTeam.empty());
  if (!user.collectionTeam.empty()) script->SetData({user.collectionTeam.front()->charID, user.armorial, user.vip});
}

void ServerFlag::OnStart() {
  cloth->GetObject().Parent()->angle = -1.5f;
  // The flags on either side of the middle swing at different speeds, so they don't move in step.
  RotateTo(*cloth->GetObject().Parent(), 1.5f, GetObject().position.x < 0 ? 1.9f : 2.3f)
      .By(Ease::InOutSine)
      .BackAndForth();
}

void ServerFlag::Show(const std::string& server, const std::string& rival, int winner) {
  const int id = JsonNode(server).Int();
  cloth->SetSprite(fmt::format("league_flag_{}", ColorOf(id, JsonNode(rival).Int())));
  serverLb->SetText(server.empty() ? "?" : "S" + server);
  // A winner of 0 means that there is none; without the first test a server whose id reads as 0
  // would be crowned.
  crown->SetActive(winner >= 1 && winner == id);
}

void BetMark::Show(const LeagueCombatObject& match) {
  const TeamResult result = match.BetResult();
  // Without a bet the parts below are still filled, but stay hidden with the whole mark.
  GetObject().SetActive(match.coinBet > 0);
  labelBeatValue->SetText(Grouped(match.coinBet));
  beatPlayerLeft->SetActive(!match.isBetUser1());
  beatPlayerRight->SetActive(match.isBetUser1());
  pill->SetSprite(result == TeamResult::Win ? "pill_gold" : result == TeamResult::Lose ? "pill_night" : "pill_blue");
  verdict->SetSprite(result == TeamResult::Win ? "tick" : result == TeamResult::Lose ? "cross" : "");
}

void RetryOrLeave(ScreenController& screen, std::function<void()> again) {
  const auto answered = [self = Ref(&screen), again](bool yes) {
    // The popup may outlive the screen. Then neither answer does anything, so `again` may use the
    // screen freely.
    if (!self) return;
    if (yes) again();
    else self->OnCloseBtnTapped();
  };
  ScreenManager::Instance()->PopUp("ConfirmPopupScene", ConfirmPopupSceneData{.msg = Text("msg_da_xay_ra_loi_thu_lai"),
                                                                              .callback = answered,
                                                                              .acceptTitle = Text("league_retry")});
}
