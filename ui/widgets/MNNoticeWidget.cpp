/*
 * Hides itself when created; ShowText changes the words but doesn't make it visible.
 */
#include "ui/widgets/MNNoticeWidget.h"

#include "engine/scene/Layout.h"
#include "engine/widgets/Label.h"

REGISTER_LAYOUT(MNNoticeWidget);

void MNNoticeWidget::OnCreate() { GetObject().SetActive(false); }
void MNNoticeWidget::ShowText(std::string_view text) { textLb->SetText(text); }
