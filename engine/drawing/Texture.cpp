/*
 * Keeps pictures packed in memory, and unpacks and uploads them only while they are needed. Unpack
 * starts a job in the background, IsReady or UploadAhead hands its pixels to the graphics side
 * within a frame's budget, and ReleaseUnused drops what closed screens have left. The packed form
 * stays, so a dropped picture can come back without a new Load. UploadAhead also ends the frame:
 * it resets the budgets and moves the counter by which uses are dated.
 */
#include "engine/drawing/Texture.h"

#include <atomic>
#include <mutex>
#include <set>

#include "engine/Background.h"
#include "engine/Log.h"
#include "engine/drawing/Coverage.h"
#include "engine/drawing/Graphics.h"
#include "engine/drawing/PackedPicture.h"
#include "engine/drawing/TextureMemory.h"
#include "engine/files/Files.h"

namespace {

constexpr size_t kLargestFile = 64 << 20;
constexpr size_t kSpareBytes = 10 << 20;  // of pixels that no open screen uses
constexpr int kFreshFrames = 45;          // for so long after its last use, a picture stays whatever it costs
constexpr int kFramesASweep = 15;
// Copies go down to a quarter: beyond that, neighbours in an atlas would run into each other.
constexpr int kMostHalvings = 2;
constexpr int kSmallestCopy = 24;
constexpr int kSmallPicture = 200'000;      // pixels; a larger one gets its copies only once it is drawn that small
constexpr size_t kUploadsAFrame = 3 << 20;  // pixels; some four milliseconds without a graphics card
constexpr size_t kUnpacksAFrame = 200'000;  // pixels that a frame unpacks itself rather than show them late

using Textures = std::vector<std::weak_ptr<const Texture>>;

// Gets a file's raw bytes and its path before they are read as a picture. Largest may call it from
// a background thread.
Texture::Opener opener = nullptr;
std::weak_ptr<Textures> followed;
// Unpack adds to this, and UploadAhead takes out what has been uploaded or given up.
Textures toUpload;
Textures everUsed;
size_t uploaded = 0, waitedFor = 0;  // pixels, in this frame
// Counts calls of UploadAhead. `lastLeftOut` starts unequal to `lastAsked`, so nothing counts as
// awaited before the first picture is asked for.
int64_t frame = 0, lastSweep = 0, lastAsked = 0, lastLeftOut = -1;
const std::string* scope = nullptr;

std::map<std::string, std::shared_ptr<Texture>, std::less<>>& Cache() {
  static std::map<std::string, std::shared_ptr<Texture>, std::less<>> cache;
  return cache;
}

std::string AsText(std::span<const std::byte> bytes) {
  return {reinterpret_cast<const char*>(bytes.data()), bytes.size()};
}

std::optional<PackedPicture> ReadFile(const std::string& path) {
  std::optional<std::string> bytes = Files::Read(path, kLargestFile);
  if (bytes) return PackedPicture::FromFile(opener ? opener(std::move(*bytes), path) : std::move(*bytes), path);
  LogWarning("{}: no such picture", path);
  return std::nullopt;
}

// A picture that takes more than a frame's share has a frame to itself.
bool HasTimeToUpload(size_t bytes) { return uploaded == 0 || uploaded + bytes / 4 <= kUploadsAFrame; }

// An odd side loses its last half pixel: 25 becomes 12.
Pixels Halved(const Pixels& whole) {
  const int width = whole.width / 2, height = whole.height / 2;
  Pixels half{width, height, std::make_shared_for_overwrite<uint8_t[]>(static_cast<size_t>(width) * height * 4)};
  graphics::Halve(whole.width, whole.height, whole.rgba.get(), half.rgba.get());
  return half;
}

}  // namespace

// How the present window wants the pixels.
struct Texture::Form {
  // Unpack compares this with the form it has, and any difference starts a new job.
  bool isPremultiplied, isHalved, hasCopies;
  bool operator==(const Form&) const = default;
};

// Done once, by the thread that comes first: one of the background, or the one that wants to draw.
struct Texture::Unpacking {
  // Takes what it needs from the texture, so that the background thread never touches the texture
  // itself, which may change or go meanwhile.
  Unpacking(const Texture& texture, Form form) : packed(texture.packed), wholePath(texture.wholePath), form(form) {}

  // The packed picture may already be the half-size file. Then it serves as it is for the halved
  // form, and the whole file is read only when all pixels are wanted; if that can't be read, the
  // half is used after all. A whole picture is halved here.
  Pixels Largest() const {
    const bool holdsHalf = !wholePath.empty();
    const std::optional<PackedPicture> whole = holdsHalf && !form.isHalved ? ReadFile(wholePath) : std::nullopt;
    Pixels pixels = (whole ? *whole : *packed).Unpack();
    graphics::Prepare(pixels.width, pixels.height, pixels.rgba.get(), form.isPremultiplied);
    return form.isHalved && !holdsHalf ? Halved(pixels) : pixels;
  }

  // Whoever comes second waits until the first is done, so after this call the sizes are there in
  // any case.
  void Finish() {
    std::call_once(once, [this] {
      sizes.push_back(Largest());
      // Counts from 1 when the largest is a half already, so the smallest is a quarter of the
      // original either way. A picture of 400 by 100 gets 200 by 50 and 100 by 25; one of 400 by
      // 80 stops at 200 by 40, as 40 is below 48.
      for (int halvings = form.isHalved; form.hasCopies && halvings < kMostHalvings; ++halvings) {
        if (std::min(sizes.back().width, sizes.back().height) < 2 * kSmallestCopy) break;
        sizes.push_back(Halved(sizes.back()));
      }
      for (Pixels& size : sizes) {
        size.coverage = std::make_shared<graphics::Coverage>(size);
        size.memory = std::make_shared<graphics::TextureMemory>(size.width, size.height);
      }
      // Set last: another thread that sees it may count on complete sizes.
      isDone = true;
    });
  }

  const std::shared_ptr<const PackedPicture> packed;
  const std::string wholePath;
  const Form form;
  std::once_flag once;
  std::atomic<bool> isDone = false;
  // Becomes true in Upload, after which `sizes` is empty and the job only records the form in use.
  bool isTaken = false;
  std::vector<Pixels> sizes;  // the largest first
};

// The names are never removed from the set and don't move in it, so textures can keep pointers to
// them and compare screens by address. Scopes nest, and each one puts back the one before.
Texture::Scope::Scope(std::string_view screen) : before(scope) {
  static std::set<std::string, std::less<>> names;
  const auto known = names.find(screen);
  scope = known != names.end() ? &*known : &*names.emplace(screen).first;
}

Texture::Scope::~Scope() { scope = before; }

Texture::~Texture() = default;

// Single pictures keep all their pixels; the other uses may do with half. The sizes are read
// before `packed` is moved from.
std::shared_ptr<Texture> Texture::Make(PackedPicture packed, Use use) {
  std::shared_ptr<Texture> texture(new Texture);
  texture->width = packed.width;
  texture->height = packed.height;
  texture->use = use;
  texture->needsAllPixels = use == Use::Picture;
  texture->needsCopies = use != Use::Picture || packed.width * packed.height <= kSmallPicture;
  texture->packed = std::make_shared<PackedPicture>(std::move(packed));
  // An atlas waits until a sprite of it is asked for. LoadAtlas still has to set its scale and
  // full size, and the wanted form depends on both.
  if (use != Use::Atlas) texture->Unpack();
  return texture;
}

std::shared_ptr<Texture> Texture::Placeholder() {
  static const std::shared_ptr<Texture> placeholder = [] {
    auto texture = Make(PackedPicture::Placeholder(), Use::Picture);
    texture->isPlaceholder = true;
    return texture;
  }();
  return placeholder;
}

std::shared_ptr<Texture> Texture::Load(const std::string& path) {
  if (const auto known = Cache().find(path); known != Cache().end()) {
    // Its pixels may have been released since the last time.
    known->second->Unpack();
    return known->second;
  }
  std::optional<PackedPicture> packed = ReadFile(path);
  if (!packed) return Placeholder();  // not remembered: it may be there the next time
  const auto texture = Cache()[path] = Make(std::move(*packed), Use::Picture);
  texture->cachedAs = path;
  return texture;
}

// With a half-size file beside it, that one is read first and the whole only if needed. The size
// is doubled to that of the whole picture, because the atlas gives its rectangles in those pixels:
// a half of 1024 counts as 2048.
std::shared_ptr<Texture> Texture::LoadAtlas(const std::string& path, float scale) {
  const std::string halfPath = path.substr(0, path.rfind('.')) + ".half.png";
  const bool hasHalf = Files::Exists(halfPath);
  std::optional<PackedPicture> packed = ReadFile(hasHalf ? halfPath : path);
  if (!packed) return Placeholder();
  const auto texture = Make(std::move(*packed), Use::Atlas);
  texture->scale = scale;
  if (hasHalf) {
    texture->wholePath = path;
    texture->width *= 2;
    texture->height *= 2;
  }
  return texture;
}

std::shared_ptr<Texture> Texture::FromBytes(std::span<const std::byte> pngOrJpeg, std::string_view name, Use use) {
  std::optional<PackedPicture> packed = PackedPicture::FromFile(AsText(pngOrJpeg), name);
  return packed ? Make(std::move(*packed), use) : Placeholder();
}

std::shared_ptr<Texture> Texture::FromPixels(int width, int height, std::span<const std::byte> rgba) {
  std::optional<PackedPicture> packed = PackedPicture::FromPixels(width, height, AsText(rgba));
  return packed ? Make(std::move(*packed), Use::Picture) : Placeholder();
}

void Texture::SetOpener(Opener newOpener) { opener = newOpener; }

// An owner count of one means that only the cache holds it.
void Texture::DropUnused() {
  std::erase_if(Cache(), [](const auto& entry) { return entry.second.use_count() == 1; });
}

void Texture::DropLarge() {
  std::erase_if(Cache(), [](const auto& entry) {
    const Texture& texture = *entry.second;
    return entry.second.use_count() == 1 && texture.width * texture.height > kSmallPicture;
  });
}

// Collects the textures that `name` causes to be unpacked. The returned function is to be asked
// again until it is true: all are unpacked, and what remains to upload fits into one frame. A
// Follow inside another keeps its textures to itself.
std::function<bool()> Texture::Follow(const std::function<void()>& name) {
  const auto named = std::make_shared<Textures>();
  const std::weak_ptr<Textures> outer = std::exchange(followed, named);
  name();
  followed = outer;
  return [named] {
    bool areUnpacked = true;
    size_t bytesToUpload = 0;
    for (const auto& weak : *named) {
      const auto texture = weak.lock();
      if (!texture) continue;
      texture->lastUse = frame;  // however long the wait for the others, it stays
      if (texture->IsUnpacking()) areUnpacked = false;
      if (texture->IsOnItsWay()) bytesToUpload += texture->Bytes();
    }
    return areUnpacked && (bytesToUpload / 4 <= kUploadsAFrame || !graphics::Renderer());
  };
}

// Unpacks again what this screen used before, even if its pixels were released. Pictures that only
// the cache still holds are passed over.
void Texture::Wake(std::string_view screen) {
  const Scope itsOwn(screen);
  for (size_t i = 0; i < everUsed.size(); ++i) {
    const Texture* texture = everUsed[i].lock().get();
    if (texture && texture->BelongsTo(screen) && !texture->IsOnlyCached()) texture->Unpack();
  }
}

// Uploads all of the screen's pictures at once, past the frame's budget, and waits for those still
// unpacking.
void Texture::Await(std::string_view screen) {
  if (!graphics::Renderer()) return;
  for (const auto& weak : everUsed) {
    const auto texture = weak.lock();
    if (texture && texture->IsOnItsWay() && texture->BelongsTo(screen)) texture->Upload();
  }
}

// Candidates are pictures unused for 45 frames that belong to no open screen, or that only the
// cache holds.
void Texture::ReleaseUnused(const std::function<bool(const std::string&)>& isOpen) {
  if (frame - lastSweep < kFramesASweep) return;
  lastSweep = frame;
  std::erase_if(everUsed, [](const auto& weak) { return weak.expired(); });
  std::vector<const Texture*> spare;
  for (const auto& weak : everUsed) {
    const Texture* texture = weak.lock().get();
    if (!texture->unpacking || frame - texture->lastUse < kFreshFrames) continue;
    const bool isOfOpenScreen = std::ranges::any_of(texture->screens, [&](auto* screen) { return isOpen(*screen); });
    if (!isOfOpenScreen || texture->IsOnlyCached()) spare.push_back(texture);
  }
  // The latest used come first and keep their pixels while the sum fits. Of three with 4 MiB each,
  // the sum reaches 12 at the third, above the 10 allowed, so the oldest goes.
  std::ranges::sort(spare, std::greater(), [](const Texture* texture) { return texture->lastUse; });
  size_t bytes = 0;
  for (const Texture* texture : spare) {
    bytes += texture->Bytes();
    if (bytes <= kSpareBytes) continue;
    texture->surface = nullptr;
    texture->unpacking = nullptr;
    // The name is copied, since it belongs to the texture that this erases.
    if (texture->IsOnlyCached()) Cache().erase(std::string(texture->cachedAs));
  }
}

size_t Texture::BytesHeld() {
  size_t bytes = 0;
  for (const auto& weak : everUsed) {
    if (const auto texture = weak.lock()) bytes += texture->Bytes();
  }
  return bytes;
}

// A game that rests draws only one frame in three.
bool Texture::IsAnyAwaited() { return lastLeftOut == lastAsked && frame - lastAsked <= 3; }

// To be called once a frame, after drawing: uploads made while drawing have already used part of
// the budget, and this spends the rest. What doesn't fit or isn't unpacked stays in the list.
void Texture::UploadAhead() {
  std::erase_if(toUpload, [](const auto& weak) {
    const auto texture = weak.lock();
    if (!texture || !texture->IsOnItsWay()) return true;
    if (texture->IsUnpacking() || !HasTimeToUpload(texture->Bytes()) || !graphics::Renderer()) return false;
    texture->Upload();
    return true;
  });
  uploaded = waitedFor = 0;
  ++frame;
}

// A job goes from unpacking to done to taken. IsOnItsWay covers the first two, so it stays true
// for pixels that are ready but not uploaded.
bool Texture::IsUnpacking() const { return unpacking && !unpacking->isDone; }

bool Texture::IsOnItsWay() const { return unpacking && !unpacking->isTaken; }
bool Texture::IsOnlyCached() const { return !cachedAs.empty() && weak_from_this().use_count() == 1; }

bool Texture::BelongsTo(std::string_view screen) const {
  return std::ranges::any_of(screens, [&](const std::string* own) { return *own == screen; });
}

// Reckoned from the size, without looking at the job's pixels. For 1000 by 800 that is 3,200,000,
// or 4,200,000 with copies; halved, the largest counts 800,000.
size_t Texture::Bytes() const {
  if (!unpacking) return 0;
  const size_t largest = static_cast<size_t>(width) * height * (unpacking->form.isHalved ? 1 : 4);
  return unpacking->form.hasCopies ? largest + largest / 4 + largest / 16 : largest;
}

// The first use enters the texture in `everUsed`, once. The present screen moves to the end of the
// list, where the quick check finds it next time.
void Texture::NoteUse() const {
  if (std::exchange(lastUse, frame) < 0) everUsed.push_back(weak_from_this());
  if (!scope || (!screens.empty() && screens.back() == scope)) return;
  std::erase(screens, scope);
  screens.push_back(scope);
}

// Half will do if the picture has nearly twice the pixels the window can show: at scale 2, for a
// graphics scale below about 1.05. Both sides must be even to halve exactly.
Texture::Form Texture::WantedForm() const {
  const bool isHalfEnough = !needsAllPixels && width % 2 == 0 && height % 2 == 0 && scale > graphics::Scale() * 1.9f;
  return {graphics::IsPremultiplied(), isHalfEnough, needsCopies};
}

// Cheap to call for every drawing, as it only starts a job when there is none or the wanted form
// has changed. The old surface stays meanwhile, unless it was lost.
void Texture::Unpack() const {
  if (!graphics::WillDraw()) return;
  NoteUse();
  if (surface && surface->IsLost()) {
    surface = nullptr;
    unpacking = nullptr;
  }
  const Form form = WantedForm();
  if (!unpacking || unpacking->form != form) {
    unpacking = std::make_shared<Unpacking>(*this, form);
    toUpload.push_back(weak_from_this());
    // Holds the job weakly, so one that is replaced or released before its turn is skipped.
    Background::RunBeside([wanted = std::weak_ptr(unpacking)] {
      if (const auto job = wanted.lock()) job->Finish();
    });
  }
  const auto named = followed.lock();
  if (named && std::ranges::none_of(*named, [this](const auto& weak) { return weak.lock().get() == this; }))
    named->push_back(weak_from_this());
}

// False means that there is nothing to draw yet and the caller should ask again in a later frame.
// An older surface counts as ready, and so does an upload that gave none, or it would be awaited
// forever.
bool Texture::IsReady() const {
  if (!graphics::Renderer()) return true;
  lastAsked = frame;
  Unpack();
  if (surface || !IsOnItsWay()) return true;
  // A picture still unpacking would hold up this frame, so those share a second budget. One of 400
  // by 400 takes 160,000 of the 200,000; another of 300 by 300 then has to wait.
  const size_t toUnpack = IsUnpacking() ? static_cast<size_t>(width) * height : 0;
  if (!HasTimeToUpload(Bytes()) || waitedFor + toUnpack > kUnpacksAFrame) {
    lastLeftOut = frame;
    return false;
  }
  waitedFor += toUnpack;
  Upload();
  return true;
}

// Needs a job. Blocks until that is finished, and counts the pixels before they are given away.
void Texture::Upload() const {
  unpacking->Finish();
  unpacking->isTaken = true;
  for (const Pixels& pixels : unpacking->sizes) uploaded += static_cast<size_t>(pixels.width) * pixels.height;
  surface = graphics::Surface::MakeWithCopies(unpacking->sizes);
  Background::RunBeside([spent = std::exchange(unpacking->sizes, {})] {});  // freeing them takes its time too
  if (surface) surface->SetWhite(white.x, white.y);
}

// What is there goes on being drawn until a better form of it is ready.
const graphics::Surface* Texture::OnGraphicsSide() const {
  // Noted before IsReady, whose call to Unpack then starts the better form.
  if (surface && surface->WasDrawnSmall()) needsCopies = true;
  if (surface && surface->WasDrawnLarge() && use == Use::Figure) needsAllPixels = true;
  if (!graphics::Renderer() || !IsReady()) return nullptr;
  if (IsOnItsWay() && !IsUnpacking() && HasTimeToUpload(Bytes())) Upload();
  return surface.get();
}

// Remembered as well, because each new surface has to be told again by Upload.
void Texture::SetWhite(Vec2 uv) {
  white = uv;
  if (surface) surface->SetWhite(uv.x, uv.y);
}
