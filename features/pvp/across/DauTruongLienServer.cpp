// A page with fixed rules of the arena across servers. Only the gallery opens it: the game reads the season's own rules
// in "DauTruongLienServerPopup".

#include "core/ScreenController.h"
#include "engine/scene/Bound.h"
#include "engine/scene/Layout.h"
#include "engine/text/TextTable.h"
#include "engine/widgets/Label.h"
#include "resources/ShortCut.h"

class DauTruongLienServer : public ScreenController {
 public:
  void Bind(Binder& b) override {
    b.Handle("BaoDanhClick", [](Widget&) { OpenFeature("BaoDanhPopup"); });
  }

  void OnSet(const ScreenData&) override {
    constexpr int kRules = 5;
    std::string rules;
    for (int i = 1; i <= kRules; ++i) rules += fmt::format("{}{}. {}", i > 1 ? "\n" : "", i, Text("season_fixed_rule"));
    quyTacLabel->SetText(rules);
  }

 private:
  Bound<Label> quyTacLabel{"quyTacLabel"};
};
REGISTER_LAYOUT(DauTruongLienServer);

// The page's panel, which has no behaviour.
class CombatLienServerInfoScene : public Component {};
REGISTER_LAYOUT(CombatLienServerInfoScene);
