#pragma once
#include "client/Namespace.h"
#include "engine/ui/Label.h"

namespace Zav {

/// Marker base for what other people or a running song depend on: the game does not pause in the background meanwhile.
struct RunsInBackground {
    virtual ~RunsInBackground() = default;
    /// For one that outlives its task, such as a room whose connection has ended.
    virtual bool MustRun() const { return true; }
};

/// Pauses the game while the window is in the background. Songs have their own pause.
class ApplicationManager : public Component {
  public:
    /// The copyright label, also shown on shared screenshots.
    static Ptr<Label> Notice();

    /// Publishes true when the game pauses in the background, and false when it resumes.
    static const Stream<bool>& OnBackgroundPause();

    void Awake() override;

    FIELDS(_notice)

  private:
    void SetBackgroundPause(bool isResting);

    Ptr<Label> _notice;
    bool _isResting = false;
    float _timeScale = 1; ///< before the pause
};

} // namespace Zav
