#pragma once
// Popups whose panel is as high as what it shows: frame="message" and frame="sheet".

class Widget;

// `content` stands in such a frame and grows with it. The panel becomes as high as it takes to make it so high.
void FitSheet(Widget& content, float height);
