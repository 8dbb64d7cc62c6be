// The emblems that a guild can choose from.

#include "core/ScreenController.h"
#include "engine/scene/Bound.h"
#include "engine/scene/Layout.h"
#include "engine/widgets/RecycleList.h"
#include "features/guild/widgets/GridIconPopupData.h"
#include "ui/rivals/PlayerCard.h"

class GuildGridIcon : public Component {
 public:
  void Bind(Binder& b) override {
    // The handler looks up `pressed` at the time of the tap, so a cell that is filled again acts
    // for its latest icon.
    b.Handle("OnClick", [this](Widget&) { pressed(); });
  }

  Bound<GuildEmblem> guildIcon{"guildIcon"};
  Bound<Object> selected{"selected"};
  std::function<void()> pressed;
};
REGISTER_LAYOUT(GuildGridIcon);

class GuildIconPopup : public ScreenController {
 public:
  void OnSet(const ScreenData& data) override {
    item = data.ValueOf<GridIconPopupData>();
    // Cells are filled again for other icons, so the mark is set both on and off here, not just
    // on.
    grid->Fill(item.list, [this](GuildGridIcon& cell, const GuildConditionIcon& icon) {
      cell.guildIcon->Show(icon.iconId);
      cell.selected->SetActive(icon.iconId == item.current);
      // The icon is captured by value, because the reference is lent for the duration of the fill.
      cell.pressed = [this, icon] { OnClickIcon(icon); };
    });
  }

 private:
  void OnClickIcon(GuildConditionIcon icon) {
    // Without a callback a tap neither chooses nor closes.
    if (!item.callback) return;
    item.callback(icon);
    OnCloseBtnTapped();
  }

  GridIconPopupData item;
  Bound<RecycleList> grid{"grid"};
};
REGISTER_LAYOUT(GuildIconPopup);
