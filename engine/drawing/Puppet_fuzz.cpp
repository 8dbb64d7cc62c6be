/*
 * Feeds broken puppets, atlases and pictures through the same way as real ones: packed into an
 * archive, read by PuppetModel, then played and drawn in a window without drawing. Each run spoils
 * one piece and leaves the others whole, so that the reading gets past the first checks. Whatever
 * model comes out has all its animations played.
 */
#include "engine/Fuzz.h"
#include "engine/drawing/Puppet.h"
#include "engine/drawing/Texture.h"
#include "engine/files/Archive.h"
#include "engine/scene/Window.h"

namespace {

// 2 by 2 pixels.
constexpr std::string_view kPng(
    "\211\120\116\107\015\012\032\012\000\000\000\015\111\110\104\122\000\000\000\002\000\000\000\002\010\006\000"
    "\000\000\162\266\015\044\000\000\000\021\111\104\101\124\170\332\143\370\337\340\360\037\204\031\140\014\000"
    "\143\112\012\371\315\113\321\057\000\000\000\000\111\105\116\104\256\102\140\202",
    74);
constexpr std::string_view kAtlas = R"({"scale":2,"sprites":{"a":{"x":0,"y":0,"w":2,"h":2}}})";
constexpr std::string_view kPuppet = R"({"parts":[{"name":"a","parent":"","x":1,"y":2,"sprite":"a","pivot":[1,1]},
  {"name":"b","parent":"a","sprite":"a","order":1}],"animations":{"Stand":{"length":1,"loop":true,
  "tracks":{"b":{"angle":[[0,0],[0.5,4,"out"],[1,0]]}},"events":[[0.4,"Hit",""]]}}})";

// Reading may refuse the files, which is a fine outcome. The window is opened once, for the first
// model that is accepted, and kept for later runs.
void Play(std::string puppet, std::string atlas, std::string picture) {
  const std::pair<std::string, std::string> files[] = {
      {"puppet.json", std::move(puppet)}, {"atlas.json", std::move(atlas)}, {"atlas.png", std::move(picture)}};
  const auto model = PuppetModel::FromBytes(Archive::Pack(files), "fuzz");
  if (!model) return;
  static const auto window = Window::Open({.noDrawing = true});
  Puppet actor(model);
  for (const std::string& animation : model->Animations()) {
    actor.Play(animation, true);
    // No time, a part of an animation, then more than a whole one: for one of 1 s, the last step
    // ends it twice and stops at 0.3.
    for (const float seconds : {0.0f, 0.3f, 2.0f}) actor.Advance(seconds);
    actor.Draw(window->BeginFrame({}));
  }
}

}  // namespace

FUZZ_TARGET(input) {
  Play(std::string(input), std::string(kAtlas), std::string(kPng));
  Play(Damage(std::string(kPuppet), input), std::string(kAtlas), std::string(kPng));
  Play(std::string(kPuppet), Damage(std::string(kAtlas), input), std::string(kPng));
  // Pictures go straight to the texture here, without an archive around them.
  for (const std::string& picture : {std::string(input), Damage(std::string(kPng), input)}) {
    Texture::FromBytes(std::as_bytes(std::span(picture)), "fuzz");
  }
}
