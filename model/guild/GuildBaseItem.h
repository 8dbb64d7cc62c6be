#pragma once
// A guild: the player's own with its members, applicants and news, or a row of the list of guilds.

#include <string>
#include <vector>

#include "engine/JsonNode.h"
#include "model/guild/DonateCondition.h"
#include "model/guild/NewsGuild.h"
#include "model/guild/UserGuild.h"

class GuildBaseItem {
 public:
  void ParseData(const JsonNode& data);
  void ParseEnergyExchange(const JsonNode& data);
  void ParseDonateCondition(const JsonNode& data);
  void ParseGiftCollection(const JsonNode& data);

  bool IsFull() const { return num_member >= max_member; }
  void Grow(int newLevel, int newExp);  // by a donation; a higher level has room for more members

  // The pointers that these return are valid until their list changes. Keep the id for anything longer than a frame.
  UserGuild* getMemberWithID(int uid);
  UserGuild* getApplicantWithID(int uid);  // or one who was invited
  DonateGiftCollection* getGiftWithId(int giftId);

  // The reply to a request and a push may both tell of the same change, so calling one of these twice does no harm.
  void AddMember(UserGuild member);  // also takes the player off the list of applicants
  bool RemoveMember(int uid);
  void AddApplicant(UserGuild applicant);
  bool RemoveUserFromInvited(int uid);

  bool UserExistInInvited(int uid) const;
  std::vector<UserGuild> Applicants() const;  // without those who were invited

  int uguildId = 0;
  int chat_room_id = 0;
  int icon = 0;
  std::string guildName;
  int level = 0;
  int exp = 0;  // gathered on this level
  std::string announcement;
  int max_member = 0;
  int num_member = 0;  // the list of members may hold fewer
  int type_guild = 0;  // 1 open, 0 closed
  int level_user_require = 0;
  int vip_user_require = 0;

  std::vector<UserGuild> collection_useracceding;
  std::vector<UserGuild> collection_member;
  std::vector<NewsGuild> collection_newsguild;

  // Empty until they have been asked for.
  std::vector<DonateCondition> collectionDonateCondition;
  std::vector<DonateGiftCollection> collectionGiftCollection;
  std::vector<DonateCondition> collectionEnergyExchanger;
  int exchanger = 0;  // 1 once energy was exchanged today
};
