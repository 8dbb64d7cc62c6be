#pragma once

// What the red dots count. Layouts know them by the names in ui/widgets/UIBadge.cpp.
enum class BadgeType {
  None = 0,
  Chat = 1,
  Mail = 2,
  Mission = 3,
  ChatWolrd = 4,
  ChatGuild = 5,
  ChatPrivate = 6,
  Recruit = 20,
  Team = 21,         // heroes that can be composed from pieces
  TeamQuatity = 22,  // new heroes, or a mark when no more fit
  Accessory = 23,
  Inventory = 24,
  Equip = 30,
  KyNgo = 31,
  SuKien = 42,
  TanThu = 43,
  Top = 44,
  SevenDay = 45,
  XaGiao = 50,
  Clan = 60,
  ClanNewMem = 61,
  ClanDonate = 62,
  ClanDonateHome = 63,
  ClanChangeEnergy = 64,
  ClanBoss = 65,
  ClanBossVip = 66,
  ClanBossNormal = 67,
  ClanHome = 68,
  ThanThu = 70,
};
