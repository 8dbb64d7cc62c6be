/*
 * Keeps a label at one of the amounts in BaseUser. Notifications and HoldGains raise `changed`,
 * and the watch on it calls Refresh, which reads the model and counts the label to the new number.
 * Refresh also runs at the start and whenever the object is enabled, so an amount that was hidden
 * catches up.
 */
#include "ui/widgets/InfoUser.h"

#include "core/NT.h"
#include "core/NotificationCenter.h"
#include "engine/scene/LayoutBuilder.h"
#include "engine/scene/Object.h"
#include "engine/scene/Watch.h"
#include "engine/widgets/Label.h"
#include "model/player/BaseUser.h"
#include "ui/effects/Motion.h"

namespace {

// The names a layout may use; they must match in case too, and one that isn't here is reported as
// an error and adds no component.
constexpr std::pair<std::string_view, InfoUser::Type> types[] = {{"Silver", InfoUser::Type::Silver},
                                                                 {"Coin", InfoUser::Type::Coin},
                                                                 {"Rice", InfoUser::Type::Rice},
                                                                 {"Heart", InfoUser::Type::Heart},
                                                                 {"Pk", InfoUser::Type::Pk}};

// A label like any other, with this beside it.
[[maybe_unused]] const bool isRegistered = (RegisterElement("InfoUser",
                                                            [](const Element& e, Object& object) {
                                                              (*FindElement("Label"))(e, object);
                                                              const std::string name = e.Text("type");
                                                              for (const auto& [known, type] : types) {
                                                                if (known == name) object.Add<InfoUser>().type = type;
                                                              }
                                                              if (!object.Get<InfoUser>())
                                                                e.Error(fmt::format("there is no type '{}'", name));
                                                            }),
                                            true);

}  // namespace

// Walks the whole tree below the root, the root included. Raising `changed` on release is what
// lets the held amounts catch up with the model.
void InfoUser::HoldGains(const Object& root, bool holds) {
  if (auto* amount = root.Get<InfoUser>()) {
    amount->holdsGains = holds;
    amount->changed();
  }
  for (const auto& child : root.Children()) HoldGains(*child, holds);
}

void InfoUser::OnStart() {
  Refresh();
  Watch(*this, changed, [this] { Refresh(); });
  // The observers only raise the signal and leave the reading to the watch, so the amount is not
  // read in the middle of an update.
  for (const std::string_view name : {NT::UPDATE_USERINFO, NT::UPDATE_SIRVER, NT::UPDATE_HEART})
    NotificationCenter::AddObserver(this, name, [this](const Notification&) { changed(); });
}

void InfoUser::Refresh() {
  const BaseUser& user = BaseUser::Instance();
  const int amount = type == Type::Coin    ? user.coin
                     : type == Type::Rice  ? user.rice
                     : type == Type::Heart ? user.num_heart
                     : type == Type::Pk    ? user.arena_count
                                           : user.silver;
  // While gains are held, 500 stays when the model says 800, but goes down to 300 when it says
  // 300, and then waits there. `shown` is left as it is, so the next Refresh after the release
  // still sees the difference.
  if (holdsGains && amount > shown) return;
  shown = amount;
  if (auto* label = Get<Label>()) CountTo(*label, amount);
}
