#include "client/data/options/Option.h"

namespace Zav {
namespace {

/// Version 1 stored -1 in fields that had never been set.
template <class T> void FillUnset(T& field, std::type_identity_t<T> value) {
    if (int(field) == -1)
        field = value;
}

void MigrateToVersion1(Option& option) {
    if (!option.ShowFastSlow)
        option.ShowFastSlowBorder = Evaluation::None;
    if (!option.PlayJustPerfectSe)
        option.JustPerfectViewType = JustPerfectViewType::SEOff;
    option.Version = 1;
}

void MigrateToVersion2(Option& option) {
    FillUnset(option.EvaluationType, EvaluationType::Unified);
    FillUnset(option.BluetoothSliderSoundEffectType, SoundEffectType::On);
    FillUnset(option.CharacterDisplayInLiveIndex, 1);
    FillUnset(option.CharacterDisplayInResultIndex, 0);
    FillUnset(option.ResolutionIndex, 1);
    FillUnset(option.InGameFrameRateIndex, 0);
    FillUnset(option.InGamePressLiveOptionButtonTypeIndex, 0);
    FillUnset(option.DoubleLineColorIndex, 0);
    FillUnset(option.DoubleLineSizeIndex, 0);
    FillUnset(option.LiveBackgroundFixedDisplayIndex, 0);
    FillUnset(option.JustPerfectViewType, JustPerfectViewType::On);
    FillUnset(option.ShowEvaluationBorder, Evaluation::JustPerfect);
    FillUnset(option.ShowFastSlowBorder, Evaluation::JustPerfect);
    FillUnset(option.DecorateComboRevertTrigger, Evaluation::Bad);
    FillUnset(option.SoundEffectType, SoundEffectType::On);
    option.Version = 2;
}

} // namespace

Task<> Option::MigrateAsync() {
    if (Current().Version == 0)
        MigrateToVersion1(Current());
    if (Current().Version == 1) {
        MigrateToVersion2(Current());
        Current().Save();
    }
    co_return;
}

} // namespace Zav
