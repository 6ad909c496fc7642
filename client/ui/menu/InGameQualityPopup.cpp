/*
 * Offers the presets as toggles and, on the bottom button, copies the selected one into the
 * current options, saves them and reports its index as a tutorial action. The same button also
 * closes the popup, which lets ShowAsync complete.
 */
#include "client/ui/menu/InGameQualityPopup.h"

#include "client/api/ActionLog.h"
#include "client/data/options/Option.h"

COMPONENT(Zav::InGameQualityPopup)

namespace Zav {

Task<> InGameQualityPopup::ShowAsync() {
    SetTitle(DefinedGameTextType::LiveOption);
    const auto ok = co_await AddBottomButtonAsync(true);
    ok->Button().OnClick().Subscribe([this] { Apply(); });
    MakeCloseButton(*ok, DefinedGameTextType::Decide, true);
    co_await ZavPopupContentBase::ShowAsync();
    co_await WaitHideAsync();
}

void InGameQualityPopup::Apply() {
    static constexpr std::array<OptionEffectPreset, 3> Presets{{
        {1, CharacterDisplayMode::Card, true, true, true, true},
        {0, CharacterDisplayMode::Live2D, true, true, true, true},
        {3, CharacterDisplayMode::Card, false, false, false, false},
    }};
    const int index = GetOnIndex(_toggles);
    // Toggles and presets must be in the same order: index 2 gives resolution index 3 and turns
    // the four effects off. For an index outside 0 to 2, `at` throws before an option has changed.
    const OptionEffectPreset& preset = Presets.at(size_t(index));
    Option& option = Option::Current();
    option.ResolutionIndex = preset.ResolutionIndex;
    option.CharacterDisplayInLiveIndex = int(preset.CharacterDisplayMode);
    option.ShowSkillCutin = preset.ShowSkillCutin;
    option.ShowComboCutin = preset.ShowComboCutin;
    option.ShowFeverEffect = preset.ShowFeverEffect;
    option.ShowClubMotion = preset.ShowClubMotion;
    option.Save();
    TutorialActionId::SendTutorialActionAsync(TutorialActionType::SetInitialOptionsV2, index).Forget();
}

} // namespace Zav
