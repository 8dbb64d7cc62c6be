/*
 * Draws the entries of the event lists and their red dots. SetData fills a button from one entry
 * and keeps the action for its press, while the badge on home follows the event store by itself.
 * Pictures are chosen in two steps: the event's own file if it may be used, otherwise the one for
 * its kind.
 */
#include "features/events/hub/SuKienButton.h"

#include "engine/files/Files.h"
#include "engine/files/Settings.h"
#include "engine/scene/Bound.h"
#include "engine/scene/Layout.h"
#include "engine/text/TextTable.h"
#include "engine/widgets/Image.h"
#include "engine/widgets/Label.h"
#include "resources/TextureManager.h"

namespace {

const Setting practiceEvents("practice-events", "off",
                             "on: events are the practice server's, whose pictures the game brings");

// On home's button for the first top-up.
class FirstTopUpBadge : public Component {
 protected:
  void OnEnable() override {
    SuKienDataManager::Instance().callBack.Add(
        this, [this] { Show(); }, "badge");
    // The store may have its events already, so the badge does not wait for the next callback.
    Show();
  }

 private:
  void Show() {
    const auto& event = SuKienDataManager::Instance().napLanDauEvent;
    // Without the event the number is 0, which hides the badge.
    if (badge) badge->setNumber(event ? event->notify : 0);
  }

  Bound<SuKienBadge> badge{"badge"};
};

std::string_view PictureOfGame(std::string_view sceneName) {
  static const std::map<std::string_view, std::string_view> pictures = {
      {"KyCuocScene", "kycuoc"}, {"DapRuouScene", "dapruou"}, {"RutTheScene", "rutthe"}, {"DauCoScene", "dauco"}};
  const auto found = pictures.find(sceneName);
  // A scene that is not in the map gets the default picture.
  return found == pictures.end() ? "sukiendefault" : found->second;
}

// The game brings pictures by key for the practice server's events only. Another operator's event of that key is
// something else.
bool IsOfThisEvent(const std::string& picture) {
  // A file outside the game's assets only has to exist. One among the assets also needs the
  // practice setting.
  return Files::Exists(picture) && (practiceEvents.IsOn() || !picture.starts_with(Files::Asset()));
}

}  // namespace

REGISTER_LAYOUT(SuKienBadge);
REGISTER_LAYOUT(SuKienButton);
REGISTER_LAYOUT(FirstTopUpBadge);

void SuKienBadge::setNumber(int number) {
  GetObject().SetActive(number > 0);
  numberLabel->SetText(std::to_string(number));
}

void SuKienButton::Bind(Binder& b) {
  b.Handle("OnButtonClick", [this](Widget&) {
    // A button that has not been given data has no action, and a press does nothing.
    if (action) action();
  });
}

void SuKienButton::SetData(const SuKienObject& entry, std::function<void()> pressed) {
  action = std::move(pressed);
  nameLabel->SetText(entry.eventName.empty() ? Text("ui_su_kien") : entry.eventName);
  ShowEventPicture(*tex, entry);
  badge->setNumber(entry.notify);
  light->SetActive(entry.notify > 0);
}

void ShowEventPicture(Picture& picture, const SuKienObject& entry) {
  const TextureManager& textures = TextureManager::Instance();
  // An entry without a key is taken for a game. Its picture goes by the scene's name, while an
  // event's goes by its type_condition, so type 3 looks for "3".
  const bool isEvent = !entry.key_event.empty();
  const std::string own = textures.EventImgPathKey(isEvent ? entry.key_event : "none");
  const std::string ofKind = textures.EventImgPathType(isEvent ? std::to_string(entry.type_condition)
                                                               : std::string(PictureOfGame(entry.sceneName)));
  textures.ShowEventImg(picture, IsOfThisEvent(own) ? own : ofKind);
}
