/*
 * Keeps the sprites of all loaded atlases by name, for widgets to find. LoadAtlas reads a JSON
 * file and the picture beside it, ReadAtlas turns their pixel rectangles into texture coordinates
 * and units, and puppets use ReadAtlas alone to keep their sprites to themselves. Get also sets
 * the texture to unpacking and always has something to show, while Find only looks.
 */
#include "engine/JsonNode.h"
#include "engine/Log.h"
#include "engine/drawing/Texture.h"
#include "engine/files/Files.h"

namespace {

// Held by pointer: widgets keep theirs when a later atlas changes what a name looks like.
std::map<std::string, std::unique_ptr<Sprite>, std::less<>>& All() {
  static std::map<std::string, std::unique_ptr<Sprite>, std::less<>> all;
  return all;
}

// Pixels to a unit. What isn't above zero becomes 2, because ReadSprite divides by it.
float ScaleOf(const JsonNode& atlas) {
  const float scale = atlas["scale"].Float(2);
  return scale > 0 ? scale : 2;
}

std::optional<Sprite> ReadSprite(std::string_view name, const JsonNode& node, std::shared_ptr<Texture> texture) {
  const float x = node["x"].Float(), y = node["y"].Float(), w = node["w"].Float(), h = node["h"].Float();
  // Asked as what must hold, so that values that aren't numbers fail as well. Each sprite has to
  // lie wholly inside the picture.
  if (!(x >= 0 && y >= 0 && w > 0 && h > 0 && x + w <= texture->width && y + h <= texture->height)) return std::nullopt;
  const float unit = 1 / texture->scale;
  const JsonNode &border = node["border"], &inset = node["inset"];
  Sprite sprite;
  sprite.name = name;
  // Shares of the whole picture rather than pixels, so they fit the smaller copies of the texture
  // too.
  sprite.u0 = x / texture->width;
  sprite.v0 = y / texture->height;
  sprite.u1 = (x + w) / texture->width;
  sprite.v1 = (y + h) / texture->height;
  sprite.left = std::clamp(border[0].Float(), 0.0f, w) * unit;
  sprite.top = std::clamp(border[1].Float(), 0.0f, h) * unit;
  // Right gets only what left has left over, so the two never overlap. In 16 pixels at scale 2,
  // borders of 12 and 10 become 12 and 4, that is 6 and 2 units.
  sprite.right = std::clamp(border[2].Float(), 0.0f, w - sprite.left * texture->scale) * unit;
  sprite.bottom = std::clamp(border[3].Float(), 0.0f, h - sprite.top * texture->scale) * unit;
  sprite.inset = {inset[0].Float() * unit, inset[3].Float() * unit, inset[2].Float() * unit, inset[1].Float() * unit};
  sprite.size = {w * unit, h * unit};
  sprite.texture = std::move(texture);
  return sprite;
}

}  // namespace

// False leaves the known sprites as they were. Text that can't be parsed shows up as an atlas
// without sprites, and the parser's error goes into the log.
bool Sprites::LoadAtlas(const std::string& jsonPath) {
  const std::optional<std::string> text = Files::Read(jsonPath);
  if (!text) return false;
  std::string error;
  const JsonNode atlas = JsonNode::Parse(*text, &error);
  const std::string picture = jsonPath.substr(0, jsonPath.rfind('.')) + ".png";
  const std::vector<Sprite> sprites = ReadAtlas(atlas, Texture::LoadAtlas(picture, ScaleOf(atlas)));
  if (sprites.empty()) {
    LogError("{}: no atlas with sprites {}", jsonPath, error);
    return false;
  }
  for (const Sprite& sprite : sprites) {
    // A known name is overwritten in place, so pointers from Find or Get stay good and show the
    // new picture.
    std::unique_ptr<Sprite>& place = All()[sprite.name];
    if (!place) place = std::make_unique<Sprite>();
    *place = sprite;
  }
  return true;
}

std::vector<Sprite> Sprites::ReadAtlas(const JsonNode& atlas, const std::shared_ptr<Texture>& texture) {
  std::vector<Sprite> sprites;
  if (texture->isPlaceholder) return sprites;
  // Before the loop, since ReadSprite divides by it. Placeholders are turned away above, because
  // all users share the same one.
  texture->scale = ScaleOf(atlas);
  for (const auto& [name, place] : atlas["sprites"].Members()) {
    std::optional<Sprite> sprite = ReadSprite(name.View(), place, texture);
    if (!sprite) {
      LogWarning("sprite {} lies outside its picture", name.View());
      continue;
    }
    // The middle of that sprite, as far as can be from its neighbours.
    if (name.View() == "white") texture->SetWhite({(sprite->u0 + sprite->u1) / 2, (sprite->v0 + sprite->v1) / 2});
    sprites.push_back(std::move(*sprite));
  }
  return sprites;
}

const Sprite* Sprites::Find(std::string_view name) {
  const auto found = All().find(name);
  return found == All().end() ? nullptr : found->second.get();
}

const Sprite& Sprites::Get(std::string_view name) {
  if (const Sprite* sprite = Find(name)) {
    sprite->texture->Unpack();
    return *sprite;
  }
  // Not among the others: Find goes on saying that there is none.
  static std::map<std::string, Sprite, std::less<>> unknown;
  // Remembered, so each unknown name is logged once and the reference stays good.
  const auto known = unknown.find(name);
  if (known != unknown.end()) return known->second;
  LogWarning("no sprite is named \"{}\"", name);
  Sprite& sprite = unknown[std::string(name)];
  sprite.name = name;
  sprite.texture = Texture::Placeholder();
  sprite.size = sprite.texture->NaturalSize();
  return sprite;
}

std::vector<std::string> Sprites::Names(std::string_view prefix) {
  std::vector<std::string> names;
  // Names with the same beginning stand together in the sorted map, so the walk stops at the first
  // that differs.
  for (auto entry = All().lower_bound(prefix); entry != All().end() && entry->first.starts_with(prefix); ++entry) {
    names.push_back(entry->first);
  }
  return names;
}

// Ends all pointers that Find gave out, and those from Get except for unknown names.
void Sprites::Clear() { All().clear(); }
