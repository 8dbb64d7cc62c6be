// A row of ways to donate below the guild's standard, or of ways to energy below the player's captain.

#include "core/DisplayTables.h"
#include "engine/scene/Bound.h"
#include "engine/scene/Layout.h"
#include "engine/scene/Watch.h"
#include "engine/text/TextTable.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/RecycleList.h"
#include "features/guild/GuildScreen.h"
#include "features/guild/donations/QuyenGopService.h"
#include "features/guild/widgets/OfferingCard.h"
#include "model/guild/GuildUtil.h"
#include "model/tables/BaseConfig.h"
#include "ui/growth/ExpBar.h"
#include "ui/rivals/PlayerCard.h"

namespace {

GiftItem PriceOf(const DonateCondition& option) {
  return {.type = option.condition_type, .itemId = option.condition_id, .number = option.condition_num};
}

// The number of uses left both stands in the note and decides whether the card is open. The click
// holds a copy of the option, so it doesn't depend on the list it came from.
void ShowDonation(OfferingCard& card, GuildBaseItem& guild, const DonateCondition& option, int place) {
  const int left = QuyenGopService::UsesLeft(guild, option);
  card.Show({.pictured = option.condition_type,
             .place = place,
             .title = Text("ui_tang_uy_tin", option.reputationPlus),
             .note = Text("ui_con_lan", left),
             .price = PriceOf(option),
             .isOpen = left > 0},
            [option] { QuyenGopService::Instance().Donate(option); });
}

// All the exchange cards open and close together, because `exchanger` is one mark for the whole
// guild record and not a count for each option. Places start at 0 and the server's numbers at 1,
// so the first card sends 1.
void ShowExchange(OfferingCard& card, const GuildBaseItem& guild, const DonateCondition& option, int place) {
  card.Show({.pictured = GiftItemType::Heart,
             .place = place,
             .title = Text("treasury_energy_gained", option.EnergyGained()),
             .note = Text("treasury_prestige_spent", option.PrestigeSpent()),
             .price = PriceOf(option),
             .isOpen = guild.exchanger == 0},
            [option, place] { QuyenGopService::Instance().ExchangeEnergy(option, place + 1); });
}

// The experience that ends a level stands in the table under the next one: for level 4 the row of
// level 5 is read. Without a next row the result is 0.
int ExpToLeave(int level) {
  const ConfigLevelGuild* next = BaseConfig::Instance().ExpOfGuildLevel(level + 1);
  return next ? next->exp : 0;
}

}  // namespace

// One screen for both offers, told apart by `type`. It draws from the guild's record and asks the
// service to load only when that record holds no options.
class QuyenGopScene : public GuildScreen {
 public:
  void OnSet(const ScreenData& data) override {
    type = data.ValueOf<QuyenGopData>().type;
    const bool isDonation = type == QuyenGopType::QuyenGop;
    titleLb->SetText(Text(isDonation ? "ui_quyen_gop" : "guild_energy"));
    donating->SetActive(isDonation);
    exchanging->SetActive(!isDonation);
    // The answer to a load arrives through this signal as well. Redraws that it causes pass false,
    // so a load they start runs in the background.
    Watch(*this, GuildUtil::Instance().changed, [this] { Show(false); });
    Show(true);
  }

 private:
  void Show(bool isOpening) {
    GuildBaseItem* guild = GuildUtil::Guild();
    if (!guild) return;
    const UserGuild& own = GuildUtil::Own();
    reputationLabel->SetText(
        fmt::format("{} {}/{}", Text("ui_uy_tin"), Grouped(own.reputation_using_point), Grouped(own.reputation_point)));
    emblem->Show(guild->icon);
    expBar->Show(guild->level, guild->exp, ExpToLeave);

    const std::vector<DonateCondition> options = QuyenGopService::Options(*guild, type);
    // Returning here leaves the cards as they were, while the standard and the experience above
    // are already up to date.
    if (options.empty()) return LoadOnce(!isOpening);
    turnsLb->SetText(Text("ui_hom_nay_con_lan", guild->exchanger == 0 ? 1 : 0));
    // The list may call this later for a row that scrolls into view. It therefore owns a copy of
    // the options and a share of the record, which stay valid even when the membership has been
    // reloaded.
    objectData->Fill(static_cast<int>(options.size()), [this, options, record = own.guild](Object& cell, int place) {
      const DonateCondition& option = options[static_cast<size_t>(place)];
      if (type == QuyenGopType::QuyenGop) ShowDonation(*cell.Get<OfferingCard>(), *record, option, place);
      else ShowExchange(*cell.Get<OfferingCard>(), *record, option, place);
    });
  }

  // Once for each record of the guild, since the server may have no options. News of the guild bring a new record, and
  // meanwhile the old options stay.
  void LoadOnce(bool inBackground) {
    const auto& record = GuildUtil::Own().guild;
    // The exchange stores the present record and returns the one asked for before. The first call
    // finds null and loads. If the answer brings no options, the redraw finds the same record and
    // stops, which prevents an endless round of requests.
    if (std::exchange(askedFor, record) != record) QuyenGopService::Instance().Load(type, inBackground);
  }

  QuyenGopType type = QuyenGopType::QuyenGop;
  // Owning the old record also keeps its address from being reused, so a new record can't be taken
  // for it.
  std::shared_ptr<GuildBaseItem> askedFor;
  Bound<Label> titleLb{"titleLb"}, reputationLabel{"reputationLabel"}, turnsLb{"turnsLb"};
  Bound<RecycleList> objectData{"objectData"};
  Bound<Object> donating{"donating"}, exchanging{"exchanging"};
  Bound<GuildEmblem> emblem{"emblem"};
  Bound<ExpBar> expBar{"expBar"};
};
REGISTER_LAYOUT(QuyenGopScene);
