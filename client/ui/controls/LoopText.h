#pragma once
#include "client/Namespace.h"
#include "engine/ui/Label.h"

namespace Zav {

enum class LoopTextCount { Once = 1, Twice = 2, Infinite = -1 };
/// In milliseconds.
enum class LoopTextPauseDuration { Zero = 0, HalfSecond = 500, OneSecond = 1000, TwoSecond = 2000 };

/// A label that scrolls horizontally if its text is wider than its frame. Usually it is filled by `PlayMarquee`.
class LoopText : public Component {
  public:
    static constexpr std::string_view TemplatePath = "Parts/LoopText";

    /// The text does not scroll until `Play`.
    void SetText(const std::string& str);

    /// Whether the text is too wide and has not been played yet.
    bool CanLoop() const { return _needLoop && !_tweener; }

    /// Scrolls `loopCount` times, or endlessly for a negative count. It cannot be played again before `Stop` or
    /// `SetText`.
    void Play(int loopCount = -1);
    /// Like `Play`. Completes when the text has stopped.
    Task<> PlayAsync(int loopCount = -1);
    /// Cancelling the token stops the text at its current position. Afterwards it can be played again.
    Task<> PlayAsync(CancellationToken token, int loopCount = -1);
    /// The same, with a pause before the first pass. An endless play begins again when the frame is resized.
    Task<> PlayAsyncWithDelay(LoopTextCount loopTextCount = LoopTextCount::Infinite,
                              LoopTextPauseDuration pauseDuration = LoopTextPauseDuration::OneSecond,
                              CancellationToken token = {});
    /// Returns to the beginning of the text.
    void Stop();

    void Update() override;
    void OnDestroy() override;

    FIELDS(own(_container), _text, _speed, _stopToTextAlignmentOptions)

  private:
    /// Decides whether the text is too wide, and prepares the label for it.
    void Fit();

    Ptr<RectTransform> _container; ///< the frame
    Ptr<Label> _text;              ///< aligned with the left edge of the frame
    float _speed = 150;            ///< units per second
    HorizontalAlignment _stopToTextAlignmentOptions = HorizontalAlignment::Left; ///< for a text that fits

    std::optional<Tween> _tweener;
    int _plays = 0; ///< identifies a play, to detect that a newer one has started
    bool _needLoop = false;
    std::string _shownText;
    std::optional<float> _fittedWidth;             ///< the frame's width at the last `Fit`
    std::optional<CancellationToken> _endlessPlay; ///< the token of the latest endless play
};

} // namespace Zav
