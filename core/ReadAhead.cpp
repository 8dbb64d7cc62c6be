/*
 * Works in two stages: it first loads the named screens and gathers their active labels, then
 * measures those labels from the last to the first, spread over frames. Each frame gets about
 * three milliseconds, and what is left waits for the next.
 */
#include "core/ReadAhead.h"

#include "core/ScreenManager.h"
#include "engine/Clock.h"
#include "engine/scene/Object.h"
#include "engine/widgets/Label.h"

namespace {

constexpr double kAFrame = 0.003;  // seconds

void CollectLabels(const Object& parent, std::vector<Ref<Label>>& labels) {
  for (const auto& child : parent.Children()) {
    // Skips everything below an inactive object as well.
    if (!child->IsActive()) continue;
    if (auto* label = child->Get<Label>()) labels.push_back(label);
    CollectLabels(*child, labels);
  }
}

}  // namespace

Routine ReadAhead(std::vector<std::string> sceneNames) {
  ScreenManager& screens = *ScreenManager::Instance();
  std::vector<Ref<Label>> labels;
  for (const std::string& name : sceneNames) {
    if (screens.PreLoadScene(name)) CollectLabels(*screens.GetRoot(name), labels);
  }
  while (!labels.empty()) {
    co_await NextFrame();
    for (const double end = Clock::Real() + kAFrame; !labels.empty() && Clock::Real() < end; labels.pop_back()) {
      // A screen may be destroyed between two frames, and its labels with it, so each Ref is
      // tested before use.
      if (labels.back()) labels.back()->PrintedSize();  // which draws the letters that are new
    }
  }
}
