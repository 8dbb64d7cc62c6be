// The mailbox.

#include "engine/text/TextValue.h"
#include "practice/Features.h"
#include "practice/Guilds.h"
#include "practice/People.h"
#include "practice/PracticeServer.h"

namespace {

constexpr int kPlainMail = 0, kGiftMail = 1, kInvitation = 2;
// kDone means that the gifts were taken or the invitation was answered. From then on the letter
// cannot pay or admit again, and DropOldLetters may remove it.
constexpr int kUnread = 0, kRead = 1, kDone = 2;

// Newest first.
JsonNode Mailbox(Account& a) { return ListIn(a.Part("mail"), "list"); }

JsonNode GetUserMail(Account& a, const JsonNode&) { return {{"usermail", Mailbox(a)}}; }

constexpr int kMailDone = 1, kMailUnknown = 2, kMailTaken = 3, kMailEmpty = 4, kMailAnswered = 5, kMailWrong = 6,
              kInGuild = 7, kCannotJoin = 8;
constexpr int kTakeGifts = 1, kAccept = 2, kRefuse = 3;

// Older letters name only their writer.
int GuildOfLetter(Account& a, const JsonNode& mail) {
  // The fallback is the guild the writer is in now, so an older invitation follows its writer,
  // while a newer one keeps the guild that SendLetter stored.
  const JsonNode& attached = mail["attachments_data"];
  return attached["uguild_id"].Int(Guilds::IdOf(a.server, attached["uid"].Int()));
}

// Takes the player into the guild or closes the letter. When joining is turned down, the state
// stays as it was, so the same invitation can be accepted later, for instance once the guild has
// room again.
JsonNode AnswerInvitation(Account& a, JsonNode mail, bool isAccepted) {
  if (mail["type_mail"].Int() != kInvitation) return {{"receive_mail", kMailWrong}};
  if (mail["state"].Int() == kDone) return {{"receive_mail", kMailAnswered}};
  if (!isAccepted) {
    mail.Set("state", kDone);
    return {{"receive_mail", kMailDone}};
  }
  if (Guilds::IdOf(a) != Guilds::kNone) return {{"receive_mail", kInGuild}};
  const int guild = GuildOfLetter(a, mail);
  const auto refuse = [&](const char* why) {
    return JsonNode{{"receive_mail", kCannotJoin}, {"msg", a.tables.OfServer("guilds")["words"][why]}};
  };
  if (!Guilds::Record(a.server, guild)) return refuse("ended");
  if (Guilds::IsFull(a.server, guild)) return refuse("full");
  if (Guilds::MustWait(a.server, UidOf(a))) return refuse("must_wait");
  mail.Set("state", kDone);
  Guilds::Join(a.server, guild, UidOf(a));
  return {{"receive_mail", kMailDone}, {"userguild", Guilds::OwnRecord(a)}};
}

// Takes the gifts for type_read 1, passes 2 and 3 on to AnswerInvitation, and treats any other
// value as merely opening the letter.
JsonNode ReceiveMail(Account& a, const JsonNode& body) {
  JsonNode mail = RowWith(Mailbox(a), "umail_id", body["umail_id"].Int());
  if (!mail) return {{"receive_mail", kMailUnknown}};
  const int action = body["type_read"].Int();
  if (action == kAccept || action == kRefuse) return AnswerInvitation(a, mail, action == kAccept);
  if (action != kTakeGifts) {
    // Only an unread letter becomes read. Setting kRead on a finished one would make its gifts or
    // its invitation available a second time.
    if (mail["state"].Int() == kUnread) mail.Set("state", kRead);
    return {{"receive_mail", kMailDone}, {"gifts", JsonNode::NewList()}};
  }
  if (mail["type_mail"].Int() != kGiftMail) return {{"receive_mail", kMailEmpty}};
  if (mail["state"].Int() == kDone) return {{"receive_mail", kMailTaken}};
  a.Give(mail["gifts"]);
  mail.Set("state", kDone);
  return {{"receive_mail", kMailDone}, {"gifts", mail["gifts"]}};
}

JsonNode ReceiveAllGiftsMail(Account& a, const JsonNode&) {
  JsonNode gifts = JsonNode::NewList();
  for (JsonNode mail : Mailbox(a).Items()) {
    if (mail["type_mail"].Int() != kGiftMail || mail["state"].Int() == kDone) continue;
    a.Give(mail["gifts"]);
    for (const JsonNode& gift : mail["gifts"].Items()) gifts.Add(gift);
    mail.Set("state", kDone);
  }
  return {{"gifts", gifts}};
}

JsonNode DeleteMail(Account& a, const JsonNode& body) {
  const JsonNode box = Mailbox(a);
  const size_t before = box.Size();
  for (const JsonNode& id : body["arr_umail_id"].Items()) {
    // An id that is unknown or listed twice finds no row and is passed over. The reply is true as
    // soon as one letter has gone.
    if (const JsonNode mail = RowWith(box, "umail_id", id.Int())) DropRow(box, mail);
  }
  return {{"del_mail", box.Size() < before}};
}

// A full mailbox loses its oldest letters, but none that still holds a gift or an invitation.
void DropOldLetters(JsonNode box) {
  constexpr size_t kKept = 60;
  // Walks from the oldest letter at the back, so a removal does not shift the indexes still to
  // come. Index 0, the letter just delivered, is never tested. With 61 letters and a plain one
  // last, index 60 goes and the loop ends; if all the older ones are protected, the box stays
  // above 60.
  for (size_t i = box.Size(); i > 1 && box.Size() > kKept;) {
    const int type = box[--i]["type_mail"].Int();
    if (box[i]["state"].Int() == kDone || (type != kGiftMail && type != kInvitation)) box.Remove(i);
  }
}

void Deliver(Account& a, JsonNode mail) {
  JsonNode part = a.Part("mail");
  // Ids come from a counter and not from the size of the list, so deleting letters does not make
  // an id come up again.
  const int id = Increase(part, "last_id");
  mail.Set("uid", a.user["uid"]).Set("umail_id", id).Set("type_receive", 0).Set("state", kUnread);
  part.Set("list", WithFirst(mail.Set("time_create", a.server.Date()), part["list"]));
  DropOldLetters(part["list"]);
  a.Push("onpushmail", JsonNode::NewObject());
}

const Routes routes = {
    {"area.pageUserMailHandler.getUserMail", GetUserMail},
    {"area.pageUserMailHandler.receiveMail", ReceiveMail},
    {"area.pageUserMailHandler.receiveAllGiftsMail", ReceiveAllGiftsMail},
    {"area.pageUserMailHandler.deleteMail", DeleteMail},
};

}  // namespace

void SendMail(Account& a, std::string_view title, std::string_view text, const JsonNode& gifts) {
  Deliver(a, {{"type_mail", gifts.Size() ? kGiftMail : kPlainMail},
              {"title", title},
              {"message", text},
              {"gifts", gifts ? gifts : JsonNode::NewList()},
              {"attachments_data", JsonNode::NewObject()}});
}

void SendLetter(Account& a, const JsonNode& letter, int captain) {
  const JsonNode writer = PersonOf(a.server, captain);
  // The caller's letter serves as a template: the texts are filled into a clone, and Deliver also
  // writes the id, state and time into the node it gets.
  JsonNode mail = letter.Clone();
  for (const char* key : {"title", "message"}) {
    mail.Set(key,
             FillText(letter[key].Text(), {TextValue(writer["team_name"].Text()), TextValue(writer["name"].Text())}));
  }
  JsonNode attached = {{"uid", captain}, {"name", writer["team_name"]}};
  if (letter["type_mail"].Int() == kInvitation) attached.Set("uguild_id", Guilds::IdOf(a.server, captain));
  Deliver(a, mail.Set("attachments_data", attached));
}

std::vector<int> InvitingGuilds(Account& a) {
  std::vector<int> guilds;
  for (const JsonNode& mail : Mailbox(a).Items()) {
    // A guild is listed once for each open invitation, so it can appear twice.
    if (mail["type_mail"].Int() == kInvitation && mail["state"].Int() != kDone)
      guilds.push_back(GuildOfLetter(a, mail));
  }
  return guilds;
}
