#pragma once

namespace engine {

/// Lets frames of a headless run come as on a display: in real time, and without waiting for other threads.
///
/// The test clock hides what a player waits for: a load may take place in a single frame. So whoever measures loads
/// switches these frames on while one runs.
class RealFrames {
  public:
    static void SetOn(bool value);
    static bool AreOn() { return _isOn; }

    /// Sleeps until a display would show the next frame.
    static void WaitForNext();

  private:
    static inline bool _isOn = false;
};

} // namespace engine
