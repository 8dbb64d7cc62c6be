#pragma once
// Memory for the pixels of a texture, made ready by another thread.
//
// Without a graphics card, the driver keeps textures in ordinary memory. It takes that memory while the texture is
// made, which is inside a frame, and the system has to provide every page of it first: in a virtual machine up to 40 ms
// for one background, while copying the pixels takes one. SDL and the driver offer no way to hand them memory, so this
// program answers the driver's calls of posix_memalign itself. A block that was offered is given out, and any other
// call is answered as usual.
//
// With a graphics card nothing is taken, and nothing is made ready. To do without all this, delete this class: pictures
// stay the same, and screens with large pictures open with a longer frame.

#include <cstddef>

namespace graphics {

class TextureMemory {
 public:
  TextureMemory(int width, int height);  // on any thread; takes its time there
  ~TextureMemory();
  TextureMemory(const TextureMemory&) = delete;

  // What this thread makes until the end of the block can take that memory. None is fine.
  class Offer {
   public:
    explicit Offer(TextureMemory* memory);
    ~Offer();
    Offer(const Offer&) = delete;
  };

  // Finds out whether the driver takes memory in this way, by a texture that is made on trial. True where that can't
  // be found out.
  static bool Try(void (*makeTexture)(int width, int height));
  static void* Take(size_t alignment, size_t size);  // what is offered, if it fits

 private:
  void* block = nullptr;
  size_t size = 0;
};

}  // namespace graphics
