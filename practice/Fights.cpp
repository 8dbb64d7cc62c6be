/*
 * Keeps a player's fight in the "battle" part of the account, from its opening to its payment.
 * Opening stores the facts under a rising number, and finishing pays from these facts if kind and
 * number match. The reply then takes the place of the open fight, under "last".
 */
#include "practice/Fights.h"

#include "practice/Account.h"

JsonNode OpenFight(Account& a, std::string_view kind, JsonNode facts) {
  JsonNode part = a.Part("battle");
  const int number = Increase(part, "count");
  part.Set("open", facts.Set("id", number).Set("fight", kind));
  return {{"ucombat_id", std::to_string(number)}, {"create_at", std::to_string(UtcMilliseconds())}};
}

JsonNode OpenFightOf(Account& a, std::string_view kind) {
  const JsonNode open = a.Part("battle")["open"];
  return open["fight"].Text() == kind ? open : JsonNode();
}

JsonNode FinishFight(Account& a, std::string_view kind, std::string_view id,
                     const std::function<JsonNode(const JsonNode& facts)>& pay, JsonNode unknown) {
  JsonNode part = a.Part("battle");
  // Looked at before the open fight: payment removes "open", so a repeated request would otherwise
  // end at `unknown`.
  if (const JsonNode last = part["last"]; last["fight"].Text() == kind && last["id"].Text() == id) {
    return last["reply"].Clone();
  }
  const JsonNode facts = OpenFightOf(a, kind);
  if (!facts || facts["id"].Text() != id) return unknown;

  // Whoever asks again hasn't heard the new totals, so they are told once more.
  const JsonNode reply = pay(facts);
  // Taken after `pay`, so that the totals it changed are in the reply, also in the copy kept for
  // repeats.
  Merge(reply, a.TakeChanges());
  part.Set("last", {{"id", id}, {"fight", kind}, {"reply", reply.Clone()}}).Remove("open");
  return reply;
}

void GiveCollected(Account& a, const JsonNode& collected, int mostSilver, int mostFood) {
  a.Give(GiftItemType::Silver, std::min(collected["silver"].Int(), mostSilver));
  a.Give(GiftItemType::Food, std::min(collected["rice"].Int(), mostFood));
}
