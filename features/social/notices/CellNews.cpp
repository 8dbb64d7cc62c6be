/*
 * Fills a row of the board with a notice and keeps a copy of it, which the button hands to the
 * detail popup as its data.
 */
#include "features/social/notices/CellNews.h"

#include "core/ScreenManager.h"
#include "engine/scene/Layout.h"
#include "engine/widgets/Label.h"

REGISTER_LAYOUT(CellNews);

void CellNews::Bind(Binder& b) { b.Click("OnBtnViewMoreClicked", &CellNews::OnBtnViewMoreClicked); }

void CellNews::Layout(const NewsObject& shown) {
  news = shown;
  labelTitle->SetText(news.title);
  labelContent->SetText(news.desc);
}

void CellNews::OnBtnViewMoreClicked() { ScreenManager::Instance()->PopUp("ThongBaoDetailScene", news); }
