/*
 * Adds a layout element whose object gets a Picture and this loader, with the name taken from the
 * layout. When the object starts, the loader fills the picture through TextureManager.
 */
#include "resources/UITextureLoader.h"

#include "engine/drawing/Texture.h"
#include "engine/scene/LayoutBuilder.h"
#include "engine/scene/Object.h"
#include "engine/widgets/Image.h"
#include "resources/TextureManager.h"

namespace {
// The variable exists only so that the registration runs while the program's globals are set up.
[[maybe_unused]] const bool isRegistered = (RegisterElement("GlobalPicture",
                                                            [](const Element& element, Object& object) {
                                                              object.Add<Picture>();
                                                              object.Add<UITextureLoader>().imageName =
                                                                  element.Text("image");
                                                            }),
                                            true);
}  // namespace

void UITextureLoader::OnStart() {
  auto* picture = Get<Picture>();
  if (!picture) return;
  TextureManager::Instance().ShowGlobalImg(*picture, imageName);
  // For a missing picture this is the size of the placeholder.
  picture->size = picture->GetTexture()->NaturalSize();
}
