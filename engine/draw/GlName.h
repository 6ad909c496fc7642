#pragma once
#include <cstdint>
#include <utility>

namespace engine {

/// An owned OpenGL object name. It may be released on any thread, even after the last frame; deletion happens when the
/// next frame is drawn.
class GlName {
  public:
    enum Kind { Texture, Framebuffer, Renderbuffer };

    GlName() = default;
    explicit GlName(Kind kind);
    GlName(GlName&& other) noexcept : _kind(other._kind), _id(std::exchange(other._id, 0)) {}
    GlName& operator=(GlName&& other) noexcept {
        std::swap(_kind, other._kind);
        std::swap(_id, other._id);
        return *this;
    }
    ~GlName();

    operator uint32_t() const { return _id; }

    static void FreeAbandoned();

  private:
    Kind _kind = Texture;
    uint32_t _id = 0;
};

} // namespace engine
