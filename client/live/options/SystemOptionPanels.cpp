/*
 * Handles the system options for display, streaming and notifications. Display choices are bound
 * to `Option` and also take effect as soon as they are selected, while the streaming flag is
 * written and sent on save. The notification panel uses its toggles as its working state: it loads
 * the disabled entries from the server and from local save data into them, and `Save` rebuilds
 * both lists from them.
 */
#include "client/live/options/SystemOptionPanels.h"

#include "client/api/ApiClient.h"
#include "client/app/FrameRateUtility.h"
#include "client/app/ScreenUtility.h"
#include "client/app/popups/Popup.h"
#include "client/app/sound/SoundExtensions.h"
#include "client/data/music/MusicSelectUtility.h"
#include "framework/helpers/EnumHelper.h"
#include "shared/masters/CommonValueMaster.h"
#include "shared/services/IUserService.h"

COMPONENT(Zav::SystemOptionDisplayPanel)
COMPONENT(Zav::SystemOptionStreamPanel)
COMPONENT(Zav::SystemOptionPushNotificationPanel)

namespace Zav {

using Zarodor::Helpers::EnumHelper;

Task<> SystemOptionDisplayPanel::InitializeAsync() {
    Bind(_frameRates, &Option::OutGameFrameRateIndex);
    Bind(_resolutions, &Option::OutGameResolutionIndex);
    Bind(_musicSelectTypes, &Option::MusicSelectType);
    UpdateData(false);
    _frameRates->OnSelected().Subscribe([](int index) { FrameRateUtility::SetRate(index); });
    _resolutions->OnSelected().Subscribe([](int index) { ScreenUtility::SetResolutionSetting(index); });
    return Done();
}

Task<> SystemOptionStreamPanel::InitializeAsync() {
    _showFairUseMusicToggle->SetOnSilently(Option::Current().IsShowOnlyFairUseMusic);
    AddSE(_showFairUseMusicToggle->OnChanged(), OutgameSE::Select);
    return Done();
}

void SystemOptionStreamPanel::Save() {
    // Read once, so that the record and the server get the same value.
    const bool isOnlyFairUse = _showFairUseMusicToggle->IsOn();
    Option::Current().IsShowOnlyFairUseMusic = isOnlyFairUse;
    MusicSelectUtility::ResetMusicSelectType();
    ApiClient::Create<IUserService>().ProcessStreamingSettingsAsync(isOnlyFairUse).Forget();
}

// The enumerator's value is the position in the list. A type beyond the end gives null, so callers
// have to test the result.
Ptr<Toggle> SystemOptionPushNotificationPanel::FindToggle(PushNotificationType type) const {
    return size_t(type) < _remoteToggles.size() ? _remoteToggles[size_t(type)] : nullptr;
}

Ptr<Toggle> SystemOptionPushNotificationPanel::FindToggle(LocalNotificationKind kind) const {
    const auto isNamed = [name = ToText(kind)](DefinedGameTextType part) {
        return name.find(ToText(part)) != std::string::npos;
    };
    // The name tests come before the lookup by position, because several kinds can share one
    // toggle that stands outside the list.
    if (isNamed(DefinedGameTextType::AutoTrainingText))
        return _autoTrainingToggle;
    if (isNamed(DefinedGameTextType::QuestBeforeEndText))
        return _questBeforeEndToggle;
    // Birthday kinds follow a remote toggle, so that one toggle governs a server type and local
    // kinds together.
    if (ToText(kind).starts_with("NavigationBirthday"))
        return FindToggle(PushNotificationType::NavigationCard);
    return size_t(kind) < _localToggles.size() ? _localToggles[size_t(kind)] : nullptr;
}

Task<> SystemOptionPushNotificationPanel::InitializeAsync() {
    const auto disabledTypes = co_await ApiClient::Create<IUserService>().GetPushNotificationConfigAsync();
    LabelToggles();
    // Both sources list just what is disabled, so the toggles start on and the loops below switch
    // off the listed ones. For a shared toggle, one disabled kind is enough to switch it off.
    SwitchAllOn();
    for (PushNotificationType type : disabledTypes)
        if (const auto toggle = FindToggle(type))
            toggle->SetOnSilently(false);
    for (LocalNotificationKind kind : LocalNotificationSaveData::Load().DisabledKinds)
        if (const auto toggle = FindToggle(kind))
            toggle->SetOnSilently(false);
    // Gives 1 when midnight is not among the disabled types and 0 when it is, which is the value
    // that `Save` tests for. The server's list decides here, not the local record.
    _midnightToggles->SetValue(std::ranges::count(disabledTypes, PushNotificationType::Midnight) == 0);

    // Moves the toggles only. The midnight choice stays as it is, and nothing is stored until
    // `Save`.
    AddSE(_resetButton->OnClick()).Subscribe([this] { SwitchAllOn(); });
    AddSE(_midnightInfoButton->OnClick()).Subscribe([] {
        Popup(DefinedGameTextType::Nighttime).ShowOkPopupAsync(DefinedGameTextType::NIghttimeMessage).Forget();
    });
}

void SystemOptionPushNotificationPanel::LabelToggles() {
    const auto label = [](const Ptr<Toggle>& toggle, auto value) {
        // An empty slot is passed over and not removed, so positions in the lists still match the
        // enumerators.
        if (!toggle)
            return;
        toggle->GetComponentInChildren<Label>(true)->SetText(
            Format(EnumHelper::GetName(value), GetValue(CommonValueType::QuestPushNotificationBeforeHours)));
        AddSE(toggle->OnChanged());
    };
    for (size_t i = 0; i < _remoteToggles.size(); ++i)
        label(_remoteToggles[i], PushNotificationType(i));
    for (size_t i = 0; i < _localToggles.size(); ++i)
        label(_localToggles[i], LocalNotificationKind(i));
    // These two stand outside the lists, so no position yields their enumerator and it is given by
    // hand.
    label(_autoTrainingToggle, LocalNotificationKind::AutoTrainingComplete);
    label(_questBeforeEndToggle, PushNotificationType::QuestBeforeEnd);
}

void SystemOptionPushNotificationPanel::SwitchAllOn() {
    // Set silently, because `LabelToggles` has attached a sound to their changes.
    for (const Toggles& toggles : {_remoteToggles, _localToggles, Toggles{_autoTrainingToggle, _questBeforeEndToggle}})
        for (const Ptr<Toggle>& toggle : toggles)
            if (toggle)
                toggle->SetOnSilently(true);
}

void SystemOptionPushNotificationPanel::Save() {
    // A value without a toggle does not count as off, so it is left out of the lists built below.
    const auto isOff = [this](auto value) {
        const auto toggle = FindToggle(value);
        return toggle && !toggle->IsOn();
    };
    // Starts from an empty record instead of the loaded one, so the kinds saved are those whose
    // toggles are off now.
    LocalNotificationSaveData local;
    local.MidnightDisabled = _midnightToggles->Value() == 0;
    std::ranges::copy_if(EnumHelper::GetValues<LocalNotificationKind>(), std::back_inserter(local.DisabledKinds),
                         isOff);
    local.Save();

    std::vector<PushNotificationType> disabledTypes;
    // Midnight has its own choice control instead of a toggle, so it is added by hand.
    if (local.MidnightDisabled)
        disabledTypes.push_back(PushNotificationType::Midnight);
    std::ranges::copy_if(EnumHelper::GetValues<PushNotificationType>(), std::back_inserter(disabledTypes), isOff);
    // The request is not awaited; the local record has already been saved by this point.
    ApiClient::Create<IUserService>().SetPushNotificationConfigAsync(std::move(disabledTypes)).Forget();
}

} // namespace Zav
