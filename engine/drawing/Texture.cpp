#include "engine/drawing/Texture.h"

#include <SDL2/SDL.h>
#include <SDL2/SDL_image.h>

#include <cstring>
#include <future>

#include "engine/Background.h"
#include "engine/Log.h"
#include "engine/drawing/Graphics.h"
#include "engine/files/Files.h"

namespace {

constexpr int kLargestSide = 8192;
constexpr size_t kLargestFile = 64 << 20;
constexpr size_t kKeptPixels = 16 << 20;  // after reading so many, pictures that nobody shows are dropped

struct FreeSurface {
  void operator()(SDL_Surface* surface) const { SDL_FreeSurface(surface); }
};
using SurfacePtr = std::unique_ptr<SDL_Surface, FreeSurface>;

struct Header {
  const char* type = nullptr;  // as SDL_image names it; none when it is neither PNG nor JPEG
  int64_t width = 0, height = 0;
};

int64_t Number(std::string_view bytes, size_t at, size_t length) {
  int64_t value = 0;
  for (size_t i = at; i < at + length; ++i) value = value << 8 | static_cast<uint8_t>(bytes[i]);
  return value;
}

// Read before anything is decoded: a small file can claim to hold more pixels than there is memory.
Header ReadHeader(std::string_view bytes) {
  using namespace std::string_view_literals;
  if (bytes.starts_with("\x89PNG\r\n\x1a\n"sv) && bytes.size() >= 24) {
    return {"PNG", Number(bytes, 16, 4), Number(bytes, 20, 4)};
  }
  if (!bytes.starts_with("\xff\xd8"sv)) return {};
  for (size_t at = 2; at + 9 <= bytes.size();) {
    if (bytes[at] != '\xff') return {};
    const int marker = static_cast<uint8_t>(bytes[at + 1]);
    if (marker == 0xff) {  // filling
      ++at;
      continue;
    }
    const bool isFrame = marker >= 0xc0 && marker <= 0xcf && marker != 0xc4 && marker != 0xc8 && marker != 0xcc;
    if (isFrame) return {"JPG", Number(bytes, at + 7, 2), Number(bytes, at + 5, 2)};
    at += 2 + Number(bytes, at + 2, 2);
  }
  return {};
}

std::string_view AsText(std::span<const std::byte> bytes) {
  return {reinterpret_cast<const char*>(bytes.data()), bytes.size()};
}

Texture::Opener opener = nullptr;

std::map<std::string, std::shared_ptr<Texture>, std::less<>>& Cache() {
  static std::map<std::string, std::shared_ptr<Texture>, std::less<>> cache;
  return cache;
}

}  // namespace

struct Texture::Pixels {
  int width = 0, height = 0;
  SurfacePtr decoded;  // none when nobody will draw them

  Pixels(int w, int h) : width(w), height(h) {}
  explicit Pixels(SurfacePtr surface) : width(surface->w), height(surface->h), decoded(std::move(surface)) {}
  static Pixels Blank(int w, int h) {
    return Pixels(SurfacePtr(SDL_CreateRGBSurfaceWithFormat(0, w, h, 32, SDL_PIXELFORMAT_ABGR8888)));
  }
  uint8_t* Rgba() { return static_cast<uint8_t*>(decoded->pixels); }  // rows without gaps

  static std::optional<Pixels> Decode(std::string_view bytes, std::string_view name, bool onlySize = false) {
    const Header header = ReadHeader(bytes);
    if (!header.type) {
      LogWarning("{}: neither a PNG nor a JPEG picture", name);
      return std::nullopt;
    }
    const int largest = std::min(kLargestSide, graphics::LargestTexture());
    if (header.width < 1 || header.height < 1 || header.width > largest || header.height > largest) {
      LogWarning("{}: a picture of {} by {} pixels is refused", name, header.width, header.height);
      return std::nullopt;
    }
    if (onlySize) return Pixels(static_cast<int>(header.width), static_cast<int>(header.height));
    SurfacePtr read(IMG_LoadTyped_RW(SDL_RWFromConstMem(bytes.data(), static_cast<int>(bytes.size())), 1, header.type));
    if (read && read->format->format != SDL_PIXELFORMAT_ABGR8888) {
      read.reset(SDL_ConvertSurfaceFormat(read.get(), SDL_PIXELFORMAT_ABGR8888, 0));
    }
    if (!read) {
      LogWarning("{}: a damaged picture: {}", name, SDL_GetError());
      return std::nullopt;
    }
    return Pixels(std::move(read));
  }

  static std::map<std::string, std::future<std::optional<Pixels>>>& Prefetched() {
    static std::map<std::string, std::future<std::optional<Pixels>>> prefetched;
    return prefetched;
  }

  static std::optional<Pixels> Read(const std::string& path) {
    if (auto begun = Prefetched().extract(path)) return begun.mapped().get();
    return ReadNow(path, !graphics::Renderer());
  }

  static std::optional<Pixels> ReadNow(const std::string& path, bool onlySize) {
    std::optional<std::string> bytes = Files::Read(path, kLargestFile);
    if (bytes && opener) bytes = opener(std::move(*bytes));
    if (bytes) return Decode(*bytes, path, onlySize);
    LogWarning("{}: no such picture", path);
    return std::nullopt;
  }

  // A dark cell with a lighter diamond.
  static Pixels Placeholder() {
    constexpr int kSide = 96;
    constexpr float kHalf = kSide / 2.0f, kRound = 16, kEdge = 5;
    Pixels pixels = Blank(kSide, kSide);
    uint8_t* to = pixels.Rgba();
    for (int y = 0; y < kSide; ++y) {
      for (int x = 0; x < kSide; ++x) {
        const float fromX = std::abs(x + 0.5f - kHalf), fromY = std::abs(y + 0.5f - kHalf);
        const float corner = std::hypot(std::max(fromX - kHalf + kRound, 0.0f), std::max(fromY - kHalf + kRound, 0.0f));
        const bool isEdge = std::max({fromX, fromY, corner + kHalf - kRound}) > kHalf - kEdge;
        const uint32_t color = isEdge ? 0x1b2333 : fromX + fromY < kHalf / 2 ? 0x46618f : 0x22314f;
        for (const int shift : {16, 8, 0}) *to++ = static_cast<uint8_t>(color >> shift);
        *to++ = static_cast<uint8_t>(std::clamp(kRound - corner, 0.0f, 1.0f) * 255);
      }
    }
    return pixels;
  }
};

Texture::~Texture() = default;

std::shared_ptr<Texture> Texture::Make(Pixels pixels) {
  std::shared_ptr<Texture> texture(new Texture);
  texture->width = pixels.width;
  texture->height = pixels.height;
  texture->SetPixels(std::move(pixels));
  return texture;
}

void Texture::Prefetch(const std::string& path) {
  IMG_Init(IMG_INIT_PNG | IMG_INIT_JPG);  // two threads must not both be the first
  const auto promise = std::make_shared<std::promise<std::optional<Pixels>>>();
  Pixels::Prefetched()[path] = promise->get_future();
  Background::Run([promise, path] { promise->set_value(Pixels::ReadNow(path, false)); });
}

bool Texture::IsHalfEnough() const {
  return isAtlas && width % 2 == 0 && height % 2 == 0 && scale > graphics::Scale() * 1.9f;
}

void Texture::SetPixels(Pixels pixels) const {
  surface = nullptr;
  if (!pixels.decoded || !graphics::Renderer()) return;
  graphics::Prepare(pixels.width, pixels.height, pixels.Rgba());
  int copies = 2;  // down to a quarter: beyond that, neighbours in an atlas would run into each other
  isHalved = IsHalfEnough();
  if (isHalved) {
    graphics::Halve(pixels.width, pixels.height, pixels.Rgba());
    pixels.width /= 2;
    pixels.height /= 2;
    --copies;
  }
  surface = graphics::Surface::MakeWithCopies(pixels.width, pixels.height, pixels.Rgba(), copies);
  if (surface) surface->SetWhite(white.x, white.y);
}

std::shared_ptr<Texture> Texture::Placeholder() {
  static const std::shared_ptr<Texture> placeholder = [] {
    auto texture = Make(Pixels::Placeholder());
    texture->isPlaceholder = true;
    return texture;
  }();
  return placeholder;
}

std::shared_ptr<Texture> Texture::Load(const std::string& path) {
  std::shared_ptr<Texture>& known = Cache()[path];
  if (known) return known;
  std::optional<Pixels> pixels = Pixels::Read(path);
  if (!pixels) {
    Cache().erase(path);  // it may be there the next time
    return Placeholder();
  }
  static size_t read = 0;
  read += static_cast<size_t>(pixels->width) * pixels->height;
  auto texture = known = Make(std::move(*pixels));
  texture->path = path;
  if (read > kKeptPixels) {
    read = 0;
    DropUnused();
  }
  return texture;
}

std::shared_ptr<Texture> Texture::LoadAtlas(const std::string& path, float scale) {
  std::optional<Pixels> pixels = Pixels::Read(path);
  if (!pixels) return Placeholder();
  std::shared_ptr<Texture> texture(new Texture);
  texture->width = pixels->width;
  texture->height = pixels->height;
  texture->scale = scale;
  texture->path = path;
  texture->isAtlas = true;
  texture->SetPixels(std::move(*pixels));
  return texture;
}

std::shared_ptr<Texture> Texture::FromBytes(std::span<const std::byte> pngOrJpeg, std::string_view name) {
  std::optional<Pixels> pixels = Pixels::Decode(AsText(pngOrJpeg), name);
  return pixels ? Make(std::move(*pixels)) : Placeholder();
}

std::shared_ptr<Texture> Texture::FromPixels(int width, int height, std::span<const std::byte> rgba) {
  const int largest = std::min(kLargestSide, graphics::LargestTexture());
  if (width < 1 || height < 1 || width > largest || height > largest ||
      rgba.size() != static_cast<size_t>(width) * height * 4) {
    LogWarning("{} bytes are no picture of {} by {} pixels", rgba.size(), width, height);
    return Placeholder();
  }
  Pixels pixels = Pixels::Blank(width, height);
  std::memcpy(pixels.Rgba(), rgba.data(), rgba.size());
  return Make(std::move(pixels));
}

void Texture::SetOpener(Opener newOpener) { opener = newOpener; }

void Texture::DropUnused() {
  std::erase_if(Cache(), [](const auto& entry) { return entry.second.use_count() == 1; });
}

const graphics::Surface* Texture::OnGraphicsSide() const {
  if (!graphics::Renderer()) return nullptr;
  if (!surface || surface->IsLost() || isHalved != IsHalfEnough()) {
    std::optional<Pixels> pixels = path.empty() ? std::nullopt : Pixels::Read(path);
    SetPixels(pixels ? std::move(*pixels) : Pixels::Placeholder());
  }
  return surface.get();
}

void Texture::SetWhite(Vec2 uv) {
  white = uv;
  if (surface) surface->SetWhite(uv.x, uv.y);
}
