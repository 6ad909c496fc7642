#pragma once
#include "client/app/popups/ZavPopupContentBase.h"
#include "client/live/options/OptionSpinnerItem.h"
#include "engine/sound/CuePlayer.h"

namespace Zav {

/// Reports a touch when it begins, because a click comes too late for timing.
class TapTimingArea : public Button {
  public:
    const Event<>& OnTap() const { return _onTap; }
    void OnPointerDown(const PointerEvent& event) override;

  private:
    Event<> _onTap{*this};
};

/// Plays a steady beat and measures how late the player taps, which is the audio delay.
class LatencyAdjustPopup : public ZavPopupContentBase {
  public:
    static constexpr float MeasureTime = 2; ///< seconds from one beat to the next
    static constexpr int MeasureMilliSeconds = 2000;

    /// The distance of a track position from its beat, in milliseconds.
    static int GetTimingDiff(int64_t playbackTime);
    /// The marker's position from the top (0) to the bottom (1). It passes the middle on the beat.
    static float GetProgress(int64_t playbackTime, float latency);

    using ZavPopupContentBase::ShowAsync;
    /// Returns the delay that the player confirmed, in the unit of the control. Completes when the popup is gone.
    Task<std::optional<float>> ShowAsync(float currentLatency);

    void Update() override;

    MORE_FIELDS(ZavPopupContentBase, _latency, _note, _tapPosition, _tapEventTrigger, _timingDiffLabel, _timingColors)

  private:
    void ShowTap();

    Ptr<OptionSpinnerItem> _latency;
    Ptr<RectTransform> _note, _tapPosition;
    Ptr<TapTimingArea> _tapEventTrigger;
    Ptr<Label> _timingDiffLabel;
    std::array<Color, 3> _timingColors; ///< late, early, exact
    CuePlayer _player;
    Playback _playback;
};

} // namespace Zav
