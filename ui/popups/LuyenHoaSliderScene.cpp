/*
 * Lets the player set a number on a slider and reports it together with whether it was confirmed.
 * ChooseCount and ChooseCountToSell wrap their arguments in a CountQuestion for one common layout,
 * while CharacterSlider takes its own data and rounding but shares the rest. OnSet leads to Pose,
 * which fills the widgets; after that the slider's `changed` keeps the number and the sale line up
 * to date. Finish and the close button both end in Answer, which closes the scene and then calls
 * `chosen`.
 */
#include "ui/popups/LuyenHoaSliderScene.h"

#include "core/DisplayTables.h"
#include "core/ScreenManager.h"
#include "engine/Numbers.h"
#include "engine/scene/Bound.h"
#include "engine/scene/Layout.h"
#include "engine/text/TextTable.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Label.h"
#include "model/heroes/CharacterPiece.h"
#include "ui/cells/WrapContentRowItem.h"
#include "ui/popups/CharacterSliderData.h"
#include "ui/widgets/CountSlider.h"

namespace {

struct CountQuestion {
  ItemPtr stack;
  std::function<void(bool finish, int count)> chosen;
  // At 0 it is no sale: the sale line stays empty and the accept button is green.
  int unitPrice = 0;  // in silver, of a sale
};

}  // namespace

class LuyenHoaSliderScene : public ScreenController {
 public:
  void Bind(Binder& b) override {
    b.Click("Finish", &LuyenHoaSliderScene::Finish);
    b.Handle("ChooseOne", [this](Widget&) { count->Set(1); });
    b.Handle("ChooseTen", [this](Widget&) { count->Set(10); });
    b.Handle("MaxCallback", [this](Widget&) { count->Set(maxValue); });
    // Reads unitPrice at the moment of the change, not at binding, so one listener serves sales
    // and plain choices.
    count->changed.Add(this, [this](int number) {
      numberLabel->SetText(NumberLine(number));
      // For 30 units at 200 the line names 30 and 6000. The product goes through TimesClamped
      // because a large stack at a high price could exceed an int.
      saleLb->SetText(unitPrice > 0 ? Text("ui_sale_brings", Grouped(number), Grouped(TimesClamped(number, unitPrice)))
                                    : "");
    });
  }
  void OnSet(const ScreenData& data) override {
    const auto* given = data.As<CountQuestion>();
    // Data of another type leaves the scene as it is.
    if (!given) return;
    Pose(*given);
    acceptBtn->SetStyle(unitPrice > 0 ? "red" : "green");
    acceptBtn->SetText(Text(unitPrice > 0 ? "ui_ban_ra" : "ui_dong_y"));
  }
  void OnCloseBtnTapped() override { Answer(false, maxValue); }

 protected:
  virtual std::string NumberLine(int number) const { return Grouped(number); }

  // The slider comes last: maxValue and unitPrice must be in place before it can announce a
  // number, or the sale line would use the previous price.
  void Pose(const CountQuestion& question) {
    chosen = question.chosen;
    maxValue = question.stack->quantity;
    unitPrice = question.unitPrice;
    cell->ShowAlone(question.stack);
    nameLabel->SetText(question.stack->name);
    // For a stack of exactly 10 the button for the maximum already gives ten.
    tenBtn->SetActive(maxValue > 10);
    count->Show(maxValue);
  }

  Bound<CountSlider> count{"count"};

 private:
  void Finish() { Answer(true, count->Count()); }
  void Answer(bool finish, int number) {
    // Taking `chosen` out makes the answer a single one: a second tap while the scene closes finds
    // it empty.
    ScreenManager::Instance()->CloseScene(SceneName(), false, [tell = std::exchange(chosen, {}), finish, number] {
      if (tell) tell(finish, number);
    });
  }

  std::function<void(bool, int)> chosen;
  int maxValue = 1, unitPrice = 0;
  Bound<WrapContentRowItem> cell{"cell"};
  Bound<Label> nameLabel{"nameLabel"}, numberLabel{"numberLabel"}, saleLb{"saleLb"};
  Bound<Button> acceptBtn{"acceptBtn"};
  Bound<Object> tenBtn{"tenBtn"};
};
REGISTER_LAYOUT(LuyenHoaSliderScene);

class CharacterSlider : public LuyenHoaSliderScene {
 public:
  void OnSet(const ScreenData& data) override {
    const auto* given = data.As<CharacterSliderData>();
    if (!given) return;
    // Halves go to the even neighbour: place 0.5 of 5 is 2.5 and gives 2, of 7 it is 3.5 and gives
    // 4. The rule is set before Pose, which starts the slider.
    count->rule = [](float place, int most) {
      return static_cast<int>(RoundHalfEven(place * static_cast<float>(most)));
    };
    // A closed popup reports 0 here, unlike the base scene, which reports the whole stack. The
    // price is left at 0, so no sale line appears.
    Pose({given->piece, [tell = given->callback](bool finish, int number) {
            if (tell) tell(finish, finish ? number : 0);
          }});
  }

 protected:
  std::string NumberLine(int number) const override {
    return Text("ui_nhan_duoc_ffc300") + Grouped(number) + Text("ui_thuyenvien-");
  }
};
REGISTER_LAYOUT(CharacterSlider);

void ChooseCount(const ItemPtr& stack, std::function<void(bool, int)> chosen) {
  ScreenManager::Instance()->PopUp("LuyenHoaSliderScene", CountQuestion{stack, std::move(chosen)});
}

void ChooseCountToSell(const ItemPtr& stack, int unitPrice, std::function<void(bool, int)> chosen) {
  ScreenManager::Instance()->PopUp("LuyenHoaSliderScene", CountQuestion{stack, std::move(chosen), unitPrice});
}
