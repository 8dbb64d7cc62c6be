/*
 * Shows the title and text of the notice it is opened with; data of another type leaves the screen
 * as it is.
 */
#include "features/social/notices/ThongBaoDetailScene.h"

#include "engine/scene/Layout.h"
#include "engine/widgets/Label.h"
#include "features/social/notices/NewsObject.h"
#include "ui/popups/Sheet.h"
#include "ui/scroll/ScrollingText.h"

REGISTER_LAYOUT(ThongBaoDetailScene);

void ThongBaoDetailScene::OnSet(const ScreenData& data) {
  const NewsObject* news = data.As<NewsObject>();
  if (!news) return;
  labelTitle->SetText(news->title);
  textList->SetText(news->content);
  constexpr float kShortest = 180;  // units, with room for the watermark
  // A text of 100 units still gets 180, and a long one gets the height from the layout. That
  // height must be at least 180, as std::clamp needs its bounds in order.
  FitSheet(*textList, std::clamp(textList->ContentLength(), kShortest, textList->size.y));
}
