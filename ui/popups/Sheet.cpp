/*
 * Changes the panel above the content by the height the content lacks, or has too much of, and
 * arranges the screen again. The content must stand below an object named "Sheet", since the
 * search upwards ends nowhere else.
 */
#include "ui/popups/Sheet.h"

#include "core/ScreenController.h"
#include "engine/scene/Layout.h"
#include "engine/widgets/Widget.h"

void FitSheet(Widget& content, float height) {
  Object* sheet = content.GetObject().Parent();
  while (sheet->name != "Sheet") sheet = sheet->Parent();
  auto& anchor = *sheet->Get<Anchor>();
  // Content of 200 that needs 260 adds 60 to the panel; a negative growth makes it smaller.
  const float growth = height - content.size.y;
  anchor.drawnSize.y += growth;
  anchor.childGrowth.y += growth;
  sheet->Get<Widget>()->size.y += growth;
  ArrangeLayer(sheet->GetAbove<ScreenController>()->GetObject());
}
