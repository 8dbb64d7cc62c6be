// The guild's harbour: each building leads to one of the things that a guild does. Opened with `true`, it welcomes
// the founder.

#include "core/Notice.h"
#include "engine/scene/Bound.h"
#include "engine/scene/Layout.h"
#include "engine/scene/Watch.h"
#include "engine/sound/Audio.h"
#include "engine/text/PlayerWords.h"
#include "engine/text/TextTable.h"
#include "engine/widgets/Label.h"
#include "features/guild/GuildScreen.h"
#include "features/guild/GuildService.h"
#include "model/player/ThanThuManager.h"
#include "resources/ShortCut.h"
#include "ui/effects/Motion.h"
#include "ui/rivals/PlayerCard.h"

namespace {

constexpr float kRiseGap = 0.07f;  // seconds from one building to the next

// `name` is that of the object that holds the button.
struct Building {
  std::string_view name;
  const char* scene;
};
// BangHoiItemClick looks a pressed button up here by name, so a building missing from this table
// can stand in the layout but its button does nothing.
constexpr Building kBuildings[] = {
    {"CamDia", "CamDiaScene"},      {"DaiSanh", "DaiSanhScene"}, {"DienVoTruong", "DienVoTruongScene"},
    {"TuBaoCac", "ShopGuildScene"}, {"ThanThu", "ThanThuScene"},
};

}  // namespace

class BangHoiHome : public GuildScreen {
 public:
  void Bind(Binder& b) override { b.Click("BangHoiItemClick", &BangHoiHome::BangHoiItemClick); }

  void OnSet(const ScreenData& data) override {
    Watch(*this, GuildUtil::Instance().changed, [this] { ShowGuild(); });
    ShowGuild();
    float delay = 0;
    // The delay grows before it is handed over, so the first building starts at 0.07 s, the second
    // at 0.14 s and a fifth at 0.35 s. What pops in is the first child of each object, so an
    // object under `buildings` must never be empty.
    for (const auto& building : buildings->Children()) PopIn(*building->Children().front(), delay += kRiseGap);
    if (!data.ValueOf<bool>()) return;
    ShowGoodNews(Text("msg_tao_bang_thanh_cong_them_thuyen_vien"), IfAlive(this, [this] { HoistEmblem(); }));
  }

  void OnFocus(bool isFocus) override {
    if (isFocus) ThanThuManager::Instance().PostNoticeEquipment();
  }

 private:
  void ShowGuild() {
    const GuildBaseItem* guild = GuildUtil::Guild();
    // Without a guild the name and emblem already on screen stay as they are.
    if (!guild) return;
    titleLb->SetText(PlayerWords(guild->guildName));
    emblem->Show(guild->icon);
  }

  void HoistEmblem() {
    Audio::Play("levelup");
    PopIn(emblem->GetObject());
    Burst(emblem->GetObject(), {1, 0.85f, 0.4f, 1}, 320);
  }

  void BangHoiItemClick(Widget& button) {
    // The name compared is that of the button's parent, not of the button itself.
    const Building* building = std::ranges::find(kBuildings, button.GetObject().Parent()->name, &Building::name);
    if (building == std::end(kBuildings)) return;
    if (building->name != "DaiSanh") return OpenFeature(building->scene);
    // The hall opens once the request for members is over. UpdateMembers calls back whether or not
    // the reading succeeded, so a failure still leads there, with the members known before.
    GuildService::Instance().UpdateMembers(IfAlive(this, [building] { OpenFeature(building->scene); }));
  }

  Bound<Label> titleLb{"titleLb"};
  Bound<GuildEmblem> emblem{"emblem"};
  Bound<Object> buildings{"buildings"};
};
REGISTER_LAYOUT(BangHoiHome);
