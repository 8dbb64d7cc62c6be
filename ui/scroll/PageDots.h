#pragma once
// A dot for each page, the present one lit; none for a single page.   <PageDots id="dots" size="200,20"/>

#include "engine/widgets/Widget.h"

class MyScrollViewControl;

class PageDots : public Widget {
 public:
  void Read(const Element&) override {}
  void Show(int pages, int present);
  // Shows that view's page from now on. Call it again when pages have come or gone.
  void Follow(MyScrollViewControl& pages);

  void Draw(Painter& painter) override;

 private:
  int count = 0, index = 0;
};
