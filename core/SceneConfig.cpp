/*
 * Decides by a list of exceptions: a screen is kept unless its name is found there. "ChatScene" is
 * listed and so gives false, while "LoadingScene" isn't and gives true, which lets that overlay go
 * on observing the network while hidden. A new screen is therefore kept until somebody lists it.
 */
#include "core/SceneConfig.h"

#include <set>

bool SceneConfig::IsKept(std::string_view sceneName) {
  // The set is built at the first call and then reused. It may hold views because they point to
  // literals, which never go away. Names must match exactly, case included, and a misspelt entry
  // has no effect other than that its screen stays loaded. Before taking a name out, make sure
  // that the screen fills its widgets in OnSet, since OnCreate and OnStart won't run again when it
  // reopens; adding one means that its state is lost at each closing.
  static const std::set<std::string_view> endsWhenClosed = {
    "ServerListScene", "HeroRollResult", "TeamScene", "ActivityScene", "GateScene", "StartScene", "MakeCombatScene",
    "FinishCombatScene", "CombatScene", "StoryGiftPopup", "RecruitSuccess", "UpLevelAccessory", "BagDetailPopup",
    "UpLevelCharacter", "LevelUpInfo", "UpgradeLevelCharacter", "UpStar", "UpdateCharacter", "UpSkillCharacter",
    "NoticePopup", "StoryScanPopup", "PKScene", "MakePKCombatScene", "PKCombatScene", "AccessoryDetailPopup",
    "IntroScene", "IntroCombatScene", "CombatPKInfoScene", "SelectSupportScene", "MissionScene", "ReceiveGiftScene",
    "UpStarSuccess", "ChatScene", "PKTopScene", "QuaOnlineScene", "DaiHaiChienScene", "ConfirmPopupScene",
    "KyNgoScene", "StoryScene", "DownloadScene", "FeatureScene", "LuckyBoxPopup", "BossCombatScene",
    "GuideCombatScene", "UpdateUIScene", "BossInfoPopup", "MakeRobCombatScene", "RobCombatScene", "PirateHeroDetail",
    "TopPirateScene", "FinishCombatPirateScene", "NotifyTutorial", "ThongBaoScene", "ReconnectScene",
    "CharacterDetailPopup", "ServerSelectScene", "MailPopupScene", "MailScene", "SettingScene", "ShopScene",
    "AccessoryScene", "LuyenHoaScene", "DoiDiemScene", "DapRuouScene", "RutTheScene", "BaoVatScene", "KyCuocScene",
    "QuyTacScene", "KyCuocDoiThuongScene", "GiftPopup", "DoiThuongScene", "DuaCapScene", "ThongBaoDetailScene",
    "ConfirmDialog", "PirateScene", "CombatPKResultScene", "LuyenHoaSliderScene", "XaGiaoScene", "FriendDetailScene",
    "BangHoiHome", "DaiSanhScene", "InviteFriendToGuildPopup", "QuyenGopScene", "TextPopupScene", "DienVoTruongScene",
    "ShopGuildScene", "ShopGuildBuyPopup", "CamDiaScene", "GuildMemberDetailPopup", "TopFightBossPopup",
    "EndBossCombatScene", "RechargeScene", "VipInfoScene", "ShopSliderScene", "BaoLoiScene", "ThongTinScene",
    "DoiTenScene", "LoginVersion2Scene", "ForgotPasswordScene", "RegisterScene", "NoticeConfirmPopup",
    "GiftcodeScene", "ScanAllActivityPopup", "ThuyenVienScene", "BoxNotifyPopup", "SvSCombatScene", "ListSVScene",
    "ListSvSBetScene", "BetPopupScene", "SvSTeamInfoScene", "SvSFinishCombatScene", "BossTGScene", "BossTGGiftsPopup",
    "DoiDiemBoss", "TopGlobalBossPopup", "BossTGCombatScene", "MakeBossTGCombatScene", "JoinGuild",
  };
  return !endsWhenClosed.contains(sceneName);
}
