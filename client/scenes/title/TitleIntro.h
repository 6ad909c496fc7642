#pragma once
#include "client/Namespace.h"
#include "engine/movie/MovieGraphic.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Image.h"
#include "engine/ui/controls/Button.h"
#include "framework/sound/SingleAcbPlayer.h"

// The logos and the movie that play before the title.

namespace Zav {

/// A company logo on the splash screen.
struct CompanyLogo {
    /// On April Fools' Day 2025 this voice line was used for every logo.
    static constexpr const char* AprilFool2025CallCueName = "title_marlow_april2025";

    std::shared_ptr<Sprite> Logo;
    std::string CallCueName;

    FIELDS(Logo, CallCueName)
};

/// Shows the company logos one after another, each with a voice line. A tap skips the current one.
class SplashScreen : public Component {
  public:
    /// Returns the player of the cue sheet `acbName`. The caller owns it.
    Task<std::shared_ptr<Zarodor::Sound::VoicePlayer>> PlayAsync(std::string acbName);

    FIELDS(own(_canvas), _companies, _image, own(_button))

  private:
    Ptr<CanvasGroup> _canvas;
    std::vector<CompanyLogo> _companies;
    Ptr<Image> _image;
    Ptr<Button> _button;
};

/// Plays the built-in opening movie once. If it cannot be played, the task completes at once.
class OpeningMoviePlayer : public Component {
  public:
    /// Completes when the movie has ended or was skipped. The layer then fades out and destroys itself.
    Task<> PlayAndWaitFinishedAsync();

    FIELDS(_movieImage, own(_canvasGroup), _skipButton, _controller, _moviePath)

  private:
    void OnFocusChanged(bool hasFocus);

    Ptr<Graphic> _movieImage;
    Ptr<CanvasGroup> _canvasGroup;
    Ptr<Button> _skipButton;
    Ptr<MovieGraphic> _controller; ///< inactive until the movie starts
    std::string _moviePath;        ///< a path in the built-in assets
    bool _isStopped = false;
};

} // namespace Zav
