#pragma once
#include "engine/app/Options.h"

#include <memory>

namespace engine {

/// The running program: it owns the frame loop and, unless headless, the window and the sound device.
class Application {
  public:
    explicit Application(Options options = {});
    Application(const Application&) = delete;
    Application& operator=(const Application&) = delete;
    ~Application();

    /// Leaves the link of the options to a program that already runs with the same home. False when there is none.
    static bool LeaveLinkToOther(const Options& options);

    /// Runs one frame after the other until `Quit`, or for as many as the options say.
    void Run();

    /// One frame, in the order that everything in the game relies on.
    void RunFrame();

    static void Quit();

    /// Writes the last picture as a PNG file.
    static void WriteScreenshot(const std::filesystem::path& file);

    const Options& GetOptions() const { return _options; }

  private:
    void Draw();
    void SkipDrawing();
    void DrawSkippedFrame();

    /// Seconds since the frame before: one frame exactly on the test clock.
    double NextFrameLength();

    Options _options;
    double _lastFrame = 0;
    bool _isFrameSkipped = false;
};

} // namespace engine
