// A popup about materials. Its layout says all that there is to say.

#include "core/ScreenController.h"
#include "engine/scene/Layout.h"

class VatLieuPopup : public ScreenController {};
REGISTER_LAYOUT(VatLieuPopup);
