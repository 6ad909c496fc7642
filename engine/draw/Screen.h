#pragma once
#include "engine/draw/RenderTexture.h"

namespace engine {

/// The picture that the player sees. It has its own size in pixels, whatever the size of the window that shows it.
class Screen {
  public:
    static int Width() { return _width; }
    static int Height() { return _height; }
    static Vector2 Size() { return {float(_width), float(_height)}; }
    static void SetResolution(int width, int height);

    /// The part that no notch or round corner covers, in pixels from the lower left corner.
    static Rect SafeArea() { return Rect::FromCorners(_leftBottom, Size() - _rightTop); }
    /// How far they reach into the picture.
    static void SetNotches(Vector2 leftBottom, Vector2 rightTop) { _leftBottom = leftBottom, _rightTop = rightTop; }

    /// Frames a second, as far as the display can show them.
    static int FrameRate() { return _frameRate; }
    static void SetFrameRate(int framesPerSecond) { _frameRate = std::max(framesPerSecond, 1); }

    /// What is drawn in this frame; afterwards the last picture.
    static const std::shared_ptr<RenderTexture>& Picture();

  private:
    static inline int _width = 1920, _height = 1080, _frameRate = 60;
    static inline Vector2 _leftBottom, _rightTop;
};

} // namespace engine
