#pragma once
// Donations of gold and food, and prestige for energy. Their options and today's uses stand in the guild's record, so
// each reload of the membership drops them, and a new day begins with new ones.

#include <functional>

#include "core/PerPlayer.h"
#include "features/guild/donations/QuyenGopData.h"
#include "model/guild/GuildBaseItem.h"

class QuyenGopService : public PerPlayer<QuyenGopService> {
 public:
  static const std::vector<DonateCondition>& Options(const GuildBaseItem& guild, QuyenGopType type);
  static int UsesLeft(GuildBaseItem& guild, const DonateCondition& donation);

  void Load(QuyenGopType type, bool inBackground);  // GuildUtil's `changed` tells when they have come.
  // These two tell the player how it went, or what is missing.
  void Donate(const DonateCondition& option);
  void ExchangeEnergy(const DonateCondition& option, int number);  // The server counts the options from 1.
};
