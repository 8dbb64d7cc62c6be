/*
 * Types out the gate's tutorial text and lights up the next button once it can all be read.
 * OnCompleted is reached from the end of the typing, from a tap that cuts it short, or at once
 * when no gate was given.
 */
#include "features/story/gates/NotifyTutorial.h"

#include "engine/scene/Layout.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Image.h"
#include "engine/widgets/Label.h"
#include "model/story/GateItem.h"
#include "resources/TextureManager.h"
#include "ui/effects/Motion.h"

REGISTER_LAYOUT(NotifyTutorial);

void NotifyTutorial::Bind(Binder& b) { b.Click("OnTapped", &NotifyTutorial::OnTapped); }

void NotifyTutorial::OnSet(const ScreenData& data) {
  constexpr float kLettersPerSecond = 60;
  const auto* gate = data.As<std::shared_ptr<StoryGateItem>>();
  // Nothing is being typed then, so the first tap closes the popup.
  if (!gate) return OnCompleted();
  TextureManager::Instance().ShowHeroSupport(*avatar, (*gate)->gateId);
  content->SetText((*gate)->tutorial_text);
  content->Type(kLettersPerSecond, [this] { OnCompleted(); });
}

void NotifyTutorial::OnTapped() {
  if (!content->IsTyping()) return OnCloseBtnTapped();
  content->ShowAll();
  OnCompleted();
}

void NotifyTutorial::OnCompleted() {
  nextBtn->SetInteractable(true);
  SetShining(nextBtn->GetObject(), true);
}
