/*
 * Lets the player choose recovery items for a stamina and returns their numbers. The model starts
 * from the current value, the allowed maximum and the player's recovery items, and the list view
 * connects it to the rows. Recalculated values update the preview and the button, while a
 * confirmation decides whether the selection counts.
 */
#include "client/ui/stocks/recovery/VoltageRecoveryItemSelectPopUp.h"

#include "client/app/extensions/TextElementExtensions.h"
#include "client/app/popups/Popup.h"
#include "client/app/sound/SoundExtensions.h"
#include "client/data/player/PlayerStamina.h"

COMPONENT(Zav::VoltageRecoveryItemSelectPopUp)

namespace Zav {

Task<OrderedMap<int, int>> VoltageRecoveryItemSelectPopUp::ShowAsync(StaminaCategory staminaCategory) {
    const std::string name = StaminaManager::GetStaminaName(staminaCategory);
    const int initial = PlayerStamina().GetCurrentValue(staminaCategory);
    const int most = StaminaManager::GetStaminaMaxAllowCount(staminaCategory);
    SetTitle(DefinedGameTextType::ItemUseNumberSelect);
    // Each of the two categories has an icon object of its own, so both are set to leave just the
    // matching one visible.
    _voltageIcon->SetActive(staminaCategory == StaminaCategory::Voltage);
    _rpIcon->SetActive(staminaCategory == StaminaCategory::RavePoint);
    _valueNameText->SetText(name);
    _attentionText->SetText(Format(DefinedGameTextType::StaminaRecoveryLimitGuidance, name, most));
    SetInt(*_initialValueText, initial);

    const auto model =
        std::make_shared<StandardUseItemSelectModel>(initial, most, PlayerStamina().GetRecoveryItems(staminaCategory));
    _selectView->Show(model);

    co_await AddCancelButtonAsync();
    const auto recover = co_await AddBottomButtonAsync(true);
    recover->SetText(ToText(DefinedGameTextType::Recover));
    AddSE(recover->Button().OnClick()).Subscribe([this, name] { ConfirmAsync(name).Forget(); });
    model->OnRecalculated()
        .Subscribe([this, recover, initial](int value) {
            // The selection must raise the value: from 30, a result of 30 keeps the button
            // disabled, and 31 enables it.
            recover->Button().SetInteractable(value > initial);
            SetInt(*_recoveryValueText, value);
        })
        .AddTo(*this);
    co_await AskAsync({});
    // Cancelling doesn't reset the model, so its numbers are replaced with an empty map.
    co_return _isConfirmed ? model->GetUsedStocks() : OrderedMap<int, int>();
}

Task<> VoltageRecoveryItemSelectPopUp::ConfirmAsync(std::string staminaName) {
    // Set before hiding, as ShowAsync continues when the popup closes. After a refusal the popup
    // stays open for another selection.
    _isConfirmed = co_await Popup().ShowOkCancelPopupAsync(
        Format(DefinedGameTextType::UseSelectedItemsToRecoverStaminaConfirm, staminaName));
    if (_isConfirmed)
        co_await HideAsync();
}

} // namespace Zav
