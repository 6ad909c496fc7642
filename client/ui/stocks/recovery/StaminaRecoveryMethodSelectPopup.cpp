/*
 * Asks the player how to restore a stamina and returns the answer as an enumeration value. It
 * first sets the texts and shows whether items or a free recovery are available. The buttons are
 * then collected in a vector whose positions match the enumeration, so that the index of the
 * pressed button can be converted directly into the choice.
 */
#include "client/ui/stocks/recovery/StaminaRecoveryMethodSelectPopup.h"

#include "client/data/player/PlayerStamina.h"
#include "client/ui/events/rave/EventRaveButtons.h"
#include "shared/masters/VoltageRecoverMaster.h"

COMPONENT(Zav::StaminaRecoveryMethodSelectPopup)

namespace Zav {

Task<StaminaRecoveryChoices> StaminaRecoveryMethodSelectPopup::ShowAsync(int recoveryCount, bool showRehearsal,
                                                                         StaminaCategory staminaCategory) {
    const std::string name = StaminaManager::GetStaminaName(staminaCategory);
    SetTitle(Format(showRehearsal ? DefinedGameTextType::StaminaNotEnoughConfirm
                                  : DefinedGameTextType::StaminaRecoveryMethodSelect,
                    name));
    std::string description = StaminaManager::GetRecoverStaminaConfirm(staminaCategory);
    if (staminaCategory == StaminaCategory::RavePoint)
        description += "\n" + ToText(DefinedGameTextType::RpItemDropNotify);
    _descriptionText->SetText(std::move(description));
    _rehearsalText->SetText(Format(DefinedGameTextType::RehearsalGuidanceToVoltage, name));
    _itemImage->SetSprite(_itemSprites.at(size_t(staminaCategory)));

    const bool hasItem = !PlayerStamina().GetRecoveryItems(staminaCategory).empty();
    _itemButton->SetInteractable(hasItem);
    _hasNoItem->SetActive(!hasItem);
    // The price belongs to the next recovery, hence the added one: after 2 recoveries today, the
    // third is looked up, and it is free if it costs 0 diamonds.
    _freeRecovery->SetActive(VoltageRecoverMaster::GetByCount(staminaCategory, recoveryCount + 1)->DiamondAmount == 0);
    _rehearsalObject->SetActive(showRehearsal);

    // In the order of the enumeration:
    std::vector<Ptr<Button>> buttons{(co_await AddCloseButtonAsync())->Button()};
    for (auto& button : {_itemButton, _diamondButton, _rehearsalButton})
        MakeCloseButton(*buttons.emplace_back(button));
    // This button has to come last: the four before it take the indexes 0 to 3, which leaves 4 for
    // GoRaveRecordingLive.
    if (staminaCategory == StaminaCategory::RavePoint) {
        buttons.emplace_back((co_await AddCloseButtonAsync(DefinedGameTextType::GoRecordingLive, true))->Button());
        // The event is looked up when the button is pressed, not when the popup opens. The press
        // also closes the popup with its own choice.
        buttons.back()->OnClick().Subscribe([] {
            EventRaveButtons::LoadRecordingSceneAsync(EventMaster::GetCurrentOrDefault(DateTimeHelper::Now())).Forget();
        });
    }
    // Index 1, for instance, is the item button and becomes UseItem. An answer without an index
    // falls back to 0, which is Cancel.
    co_return StaminaRecoveryChoices((co_await AskAsync(std::move(buttons))).value_or(0));
}

} // namespace Zav
