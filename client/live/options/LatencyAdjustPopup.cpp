/*
 * Turns the playback position of a beat track into a moving marker and a timing difference for
 * each tap. The beat lies in the middle of each 2000 ms measure. The marker takes the edited
 * latency into account, while the difference shown for a tap does not.
 */
#include "client/live/options/LatencyAdjustPopup.h"

#include "client/app/sound/MusicPause.h"
#include "client/app/sound/SoundPlayer.h"
#include "framework/sound/CriUtility.h"

COMPONENT(Zav::TapTimingArea)
COMPONENT(Zav::LatencyAdjustPopup)

namespace Zav {
namespace {

constexpr const char* CueSheetName = "bgm/bgm_taptiming";

} // namespace

void TapTimingArea::OnPointerDown(const PointerEvent& event) {
    Button::OnPointerDown(event);
    _onTap.Publish();
}

int LatencyAdjustPopup::GetTimingDiff(int64_t playbackTime) {
    // A corrected position of 3100 ms is 1100 ms into its measure, so the result is 100, which is
    // late. At 900 ms it is -100, which is early.
    return int((playbackTime - SoundPlayer::TimeStretchLatencyMs) % MeasureMilliSeconds) - MeasureMilliSeconds / 2;
}

float LatencyAdjustPopup::GetProgress(int64_t playbackTime, float latency) {
    const int64_t heard = playbackTime - SoundPlayer::TimeStretchLatencyMs - ToMilliseconds(latency);
    // The lower bound holds the marker at the top until the delayed sound would begin. At 3000 ms
    // the result is 1000 / 2000 = 0.5.
    return float(std::max<int64_t>(heard, 0) % MeasureMilliSeconds) / MeasureMilliSeconds;
}

Task<std::optional<float>> LatencyAdjustPopup::ShowAsync(float currentLatency) {
    SetTitle(DefinedGameTextType::OptionMigrationLatencyButton);
    _latency->Initialize(0);
    _latency->SetValue(currentLatency);
    const auto value = std::make_shared<float>();
    _latency->OnChanged().Subscribe([value](float shown) { *value = shown; });
    _tapEventTrigger->OnTap().Subscribe([this] { ShowTap(); });

    if (_player.SetCue(Zarodor::Sound::CriUtility::GetOrAddAcb(CueSheetName, 0), 0))
        _playback = SoundPlayer::PlayWithTimeStretch(_player);
    const MusicPause music;
    // The playback is captured by value, so the cleanup does not need the popup. It is stopped
    // before its cue sheet is removed, and `beat` is destroyed before `music`, so the beat ends
    // before the pause does.
    const Disposing beat = Disposable([playback = _playback] {
        playback.StopAtOnce();
        CueSheets::Remove(CueSheetName);
    });

    co_await AddCancelButtonAsync();
    const Ptr<Button> ok = (co_await AddOKButtonAsync(true))->Button();
    if (co_await AskAsync({ok}))
        co_return *value;
    co_return std::nullopt;
}

void LatencyAdjustPopup::Update() {
    const float height = 1 - GetProgress(_playback.Time(), _latency->Value());
    _note->SetAnchors({0, height}, {1, height});
}

void LatencyAdjustPopup::ShowTap() {
    const int diff = GetTimingDiff(_playback.Time());
    _timingDiffLabel->SetText(Format("{0}{1:N1}", diff > 0 ? "+" : "", ToShownDelay(diff)));
    _timingDiffLabel->SetColor(_timingColors[diff > 0 ? 0 : diff < 0 ? 1 : 2]);
    // The tap mark copies the marker's position as last drawn, so it shows what the player saw.
    _tapPosition->SetAnchors(_note->AnchorMin(), _note->AnchorMax());
    _tapPosition->gameObject().SetActive(true);
}

} // namespace Zav
