// The members of `Option` that ask the player or change the display. They are defined here because client/data may use
// neither.
#include "client/app/FrameRateUtility.h"
#include "client/app/ScreenUtility.h"
#include "client/app/popups/Popup.h"
#include "client/data/options/Option.h"

namespace Zav {
namespace {

Task<bool> AskToQuietenSliderAsync(DefinedGameTextType question) {
    return Popup().ShowOkCancelPopupAsync(Format("{0}\n\n<size=27>{1}</size>", ToText(question),
                                                 ToText(DefinedGameTextType::SliderEffectPartialOffNotice)),
                                          DefinedGameTextType::No, DefinedGameTextType::Yes);
}

} // namespace

// Reads `Current()` again after each question, because the record may have been discarded meanwhile.
Task<> Option::ValidateAndSaveAsync() {
    using enum DefinedGameTextType;
    const auto standsOut = [](Zav::SoundEffectType type, int latency) {
        return type == SoundEffectType::On && std::abs(latency) >= LatencyAlertThreshold;
    };
    if (standsOut(Current().SoundEffectType, Current().Latency) &&
        co_await AskToQuietenSliderAsync(SliderEffectPartialOffConfirm))
        Current().SoundEffectType = SoundEffectType::NonRhythmicOnly;
    if (standsOut(Current().BluetoothSliderSoundEffectType, Current().BluetoothLatency) &&
        co_await AskToQuietenSliderAsync(BluetoothSliderEffectPartialOffConfirm))
        Current().BluetoothSliderSoundEffectType = SoundEffectType::NonRhythmicOnly;
    co_await Current().SaveAndProcessMissionAsync();
}

void Option::ApplyOutGameDisplaySetting() {
    ScreenUtility::SetOutGameResolution();
    FrameRateUtility::SetOutGameRate();
}

} // namespace Zav
