#pragma once
#include "engine/draw/RenderTexture.h"

#include <functional>

namespace engine {

/// The image that the player sees. Its size in pixels is independent of the window's.
class Screen {
  public:
    static int Width() { return _width; }
    static int Height() { return _height; }
    static Vector2 Size() { return {float(_width), float(_height)}; }
    static void SetResolution(int width, int height);

    /// The part that no notch or round corner covers, in pixels from the lower left corner.
    static Rect SafeArea() { return Rect::FromCorners(_leftBottom, Size() - _rightTop); }
    /// Sets the safe-area insets.
    static void SetNotches(Vector2 leftBottom, Vector2 rightTop) { _leftBottom = leftBottom, _rightTop = rightTop; }

    /// The target frames per second, limited by the display.
    static int FrameRate() { return _frameRate; }
    static void SetFrameRate(int framesPerSecond) { _frameRate = std::max(framesPerSecond, 1); }

    /// Smooth by default. Plain edges halve the cost of drawing without a GPU, and look the same where all meshes and
    /// rotated images have transparent borders.
    static void SetEdges(RenderTexture::Edges edges) { Target()->SetEdges(edges); }

    /// The render target of this frame; after drawing it holds the finished image.
    static const std::shared_ptr<RenderTexture>& Target();
    /// A copy of the finished image of the last frame. It stays on the GPU.
    static std::shared_ptr<RenderTexture> Copy();

    /// Draws the frame if it was skipped. Runs before anything that was drawn is read or copied.
    static void CompleteFrame();
    /// Sets how `CompleteFrame` draws; null if no frame is skipped.
    static void SetFrameCompleter(std::function<void()> draw) { _completeFrame = std::move(draw); }

  private:
    static inline int _width = 1920, _height = 1080, _frameRate = 60;
    static inline Vector2 _leftBottom, _rightTop;
    static inline std::function<void()> _completeFrame;
};

} // namespace engine
