/*
 * Fills two kinds of notes through labels that Bind ties to their names. The lock is switched by
 * SetBlock, while the notice starts hidden and ShowText changes only its words.
 */
#include "ui/widgets/Notes.h"

#include "engine/scene/Layout.h"
#include "engine/widgets/Label.h"

REGISTER_LAYOUT(BlockNotify);
REGISTER_LAYOUT(MNNoticeWidget);

void BlockNotify::Bind(Binder& b) { b("lBlockMsg", lBlockMsg); }

void BlockNotify::SetBlock(int block, std::string_view msg) {
  GetObject().SetActive(block == 1);
  if (block == 1) lBlockMsg->SetText(msg);
}

void MNNoticeWidget::Bind(Binder& b) { b("textLb", textLb); }
void MNNoticeWidget::OnCreate() { GetObject().SetActive(false); }
void MNNoticeWidget::ShowText(std::string_view text) { textLb->SetText(text); }
