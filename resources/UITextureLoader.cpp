#include "resources/UITextureLoader.h"

#include "engine/Image.h"
#include "engine/LayoutBuilder.h"
#include "engine/Object.h"
#include "engine/Texture.h"
#include "resources/TextureManager.h"

namespace {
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
  picture->size = picture->GetTexture()->NaturalSize();
}
