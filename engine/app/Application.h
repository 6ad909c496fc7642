#pragma once
#include "engine/app/Options.h"

#include <functional>
#include <memory>

namespace engine {

/// The running program: it owns the frame loop and, unless headless, the window and the sound device.
class Application {
  public:
    /// To load the graphics driver takes a third of the time to the first picture. `begin` runs meanwhile, and so does
    /// what it begins on other threads.
    explicit Application(Options options = {}, const std::function<void()>& begin = {});
    Application(const Application&) = delete;
    Application& operator=(const Application&) = delete;
    ~Application();

    /// Forwards the link in the options to an instance that already runs with the same home. Returns false if there is
    /// none.
    static bool ForwardLink(const Options& options);

    /// Runs frames until `Quit`, or for the number given in the options.
    void Run();

    /// Runs one frame. The game relies on the order of its steps.
    void RunFrame();

    static void Quit();

    /// Writes the last frame as a PNG file.
    static void WriteScreenshot(const std::filesystem::path& file);

  private:
    void Draw();
    void SkipDrawing();
    void DrawSkippedFrame();

    /// Seconds since the previous frame; exactly one frame on the test clock.
    double NextFrameLength();

    Options _options;
    double _lastFrame = 0;
    bool _isFrameSkipped = false;
};

} // namespace engine
