#pragma once
#include "client/Namespace.h"
#include "engine/ui/Label.h"

namespace Zav {

enum class LoopTextCount { Once = 1, Twice = 2, Infinite = -1 };
/// In milliseconds.
enum class LoopTextPauseDuration { Zero = 0, HalfSecond = 500, OneSecond = 1000, TwoSecond = 2000 };

/// A name that runs sideways when it is wider than its frame, and else stands still:
///
///     _title->SetText(music->Name);
///     _title->PlayAsyncWithDelay(LoopTextCount::Infinite, LoopTextPauseDuration::OneSecond, token).Forget();
class LoopText : public Component {
  public:
    static constexpr std::string_view MadeFrom = "Parts/LoopText";

    /// Stands still until it is played. The frame must have its width by now.
    void SetText(const std::string& str);

    /// The text is too wide, and was not played yet.
    bool CanLoop() const { return _needLoop && !_tweener; }

    /// So many passes, without end for a negative count. It cannot be played again before `Stop` or `SetText`.
    void Play(int loopCount = -1);
    /// The same, until the passes are over or stopped.
    Task<> PlayAsync(int loopCount = -1);
    /// The token stops the text where it is. Afterwards it can be played again.
    Task<> PlayAsync(CancellationToken token, int loopCount = -1);
    /// The same after a pause before the first pass.
    Task<> PlayAsyncWithDelay(LoopTextCount loopTextCount = LoopTextCount::Infinite,
                              LoopTextPauseDuration pauseDuration = LoopTextPauseDuration::OneSecond,
                              CancellationToken token = {});
    /// Back to the beginning of the text.
    void Stop();

    void OnDestroy() override;

    FIELDS(own(_container), _text, _speed, _stopToTextAlignmentOptions)

  private:
    Ptr<RectTransform> _container;                                               ///< the frame
    Ptr<Label> _text;                                                            ///< hangs on its left edge
    float _speed = 150;                                                          ///< units a second
    HorizontalAlignment _stopToTextAlignmentOptions = HorizontalAlignment::Left; ///< of a text that fits

    std::optional<Tween> _tweener;
    int _plays = 0; ///< tells a scroll from those that followed it
    bool _needLoop = false;
};

} // namespace Zav
