/*
 * A picture widget for layouts that shows portraits: each of its methods has the shared
 * TextureManager turn an id and a star into a path, and ShowImage hands that path back to the
 * manager together with the widget, which the image is for.
 */
#include "resources/GUITexture.h"

#include "engine/scene/LayoutBuilder.h"
#include "engine/scene/Object.h"
#include "resources/TextureManager.h"

REGISTER_WIDGET(GUITexture);

namespace {
const TextureManager& Textures() { return TextureManager::Instance(); }
}  // namespace

void GUITexture::Read(const Element& element) { corner = element.Number("corner"); }

void GUITexture::ShowImage(const std::string& path) { Textures().ShowImage(*this, path); }
void GUITexture::ShowHeroSlotImage(int heroId, int star) { ShowImage(Textures().HeroSlotImgPath(heroId, star)); }
void GUITexture::ShowPetSlotImage(int petId, int star) { ShowImage(Textures().PetSlotImgPath(petId, star)); }
void GUITexture::ShowHeroGridImage(int heroId, int star) { ShowImage(Textures().HeroControlImgPath(heroId, star)); }
void GUITexture::ShowPetGridImage(int petId, int star) { ShowImage(Textures().PetControlImgPath(petId, star)); }
