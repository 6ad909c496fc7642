/*
 * Brings a stored option record up to version 2, one step after the other, and then deals with a
 * latency that was only estimated. The steps change `Option::Current()` in memory and save it at
 * the end. For an estimated latency the player gets a notice that can open the adjustment popup,
 * and both share a string through which the result reaches the final message.
 */
#include "client/app/popups/Popup.h"
#include "client/app/popups/ShowPopup.h"
#include "client/app/popups/SimplePopup.h"
#include "client/app/sound/SoundExtensions.h"
#include "client/data/options/Option.h"
#include "client/live/options/LatencyAdjustPopup.h"

namespace Zav {
namespace {

/// Sets a default in fields that version 1 stored as -1 because they had never been set.
template <class T> void FillUnset(T& field, std::type_identity_t<T> value) {
    if (int(field) == -1)
        field = value;
}

// Carries two old switches over into the settings that replace them. Where a switch is on, the new
// field is left as it is, and the next step fills it if it is unset.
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

/// Opens the latency adjustment. Closes the notice when the player has confirmed a delay.
Task<> AdjustLatencyAsync(Ptr<SimplePopup> notice, std::shared_ptr<std::string> result) {
    const auto value = co_await ShowPopupAsync<LatencyAdjustPopup>(ToShownDelay(Option::Current().Latency));
    if (!value)
        co_return;
    // The text is stored before the notice closes, because closing it lets
    // ResetEstimatedLatencyAsync go on and read it. A plus sign is added only above zero: 12.5
    // gives "+12.5" and -3 gives "-3.0".
    Option::Current().Latency = ToMilliseconds(*value);
    *result =
        Format(DefinedGameTextType::OptionMigrationLatencyResult, Format("{0}{1:0.0}", *value > 0 ? "+" : "", *value));
    co_await notice->HideAsync();
}

Task<> ResetEstimatedLatencyAsync() {
    // Reset in memory first, so a player who closes the notice without adjusting ends up with a
    // latency of 0. The record is saved only after the notice has closed.
    Option::Current()._isEstimated = false;
    Option::Current().Latency = 0;

    // Stays empty unless a delay is confirmed, and then the last popup shows only the general
    // advice.
    const auto result = std::make_shared<std::string>();
    const auto notice = co_await PopupCreator::CreateAsync<SimplePopup>();
    co_await notice->AddTextAsync(ToText(DefinedGameTextType::OptionMigrationLatencyText));
    co_await notice->AddCancelButtonAsync();
    const auto adjust = co_await notice->AddBottomButtonAsync(true);
    adjust->SetText(ToText(DefinedGameTextType::OptionMigrationLatencyButton));
    AddSE(adjust->Button().OnClick()).Subscribe([=] { AdjustLatencyAsync(notice, result).Forget(); });
    co_await notice->AskAsync({});

    Option::Current().Save();
    co_await Popup().ShowOkPopupAsync(*result + ToText(DefinedGameTextType::OptionMigrationLatencyAttention));
}

} // namespace

Task<> Option::MigrateAsync() {
    // The checks are not exclusive: a record of version 0 becomes 1 here and passes straight on to
    // the next step, whose save covers both.
    if (Current().Version == 0)
        MigrateToVersion1(Current());
    if (Current().Version == 1) {
        MigrateToVersion2(Current());
        Current().Save();
    }
    if (Current()._isEstimated)
        co_await ResetEstimatedLatencyAsync();
}

} // namespace Zav
