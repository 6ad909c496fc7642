#include "client/ui/modules/StatusHeaderModule.h"

#include "client/app/ColorPreset.h"
#include "client/app/extensions/NumberExtensions.h"
#include "client/app/extensions/TextElementExtensions.h"
#include "client/app/sound/SoundExtensions.h"
#include "client/data/player/PlayerStamina.h"
#include "client/data/tutorial/TutorialManager.h"

COMPONENT(Zav::StatusHeaderModule)

namespace Zav {

Task<StaminaRecoveryChoices> StatusHeaderModule::ShowVoltageRecoveryPopupAsync(bool showRehearsalButton,
                                                                               bool isMultiLiveNow) {
    return StaminaRecoveryUseCase::ShowStaminaRecoveryPopupAsync(showRehearsalButton, isMultiLiveNow, [] {
        if (auto header = SceneManager::GetModule<StatusHeaderModule>())
            header->_onRecoverVoltageByDiamond.Publish();
    });
}

Task<> StatusHeaderModule::InitializeAsync() {
    AddSE(_voltagePurchaseButton->OnClick()).Subscribe([] { ShowVoltageRecoveryPopupAsync(false, false).Forget(); });
    EveryStaminaUpdate().Subscribe([this] { UpdateInterval(); }).AddTo(*this);
    return NavigationUIModule::InitializeAsync();
}

Task<> StatusHeaderModule::OnChangeSceneAsync() {
    SetInteractable(!TutorialManager::IsTutorialInProgress());
    UpdateInterval();
    return Done();
}

void StatusHeaderModule::UpdateInterval() {
    constexpr auto Voltage = StaminaCategory::Voltage;
    // A screen that was opened by itself may have no player.
    _stocks->SetActive(Player::Data() && Player::Data()->Staminas.contains(Voltage));
    if (!_stocks->IsActive())
        return;
    const int minutes = int(std::ceil(PlayerStamina().GetMaxRecoveryTime(Voltage).TotalMinutes()));
    _voltageTimeText->SetText(Format("{0}:{1:00}", minutes / 60, minutes % 60));
    SetInt(*_voltageText, GetVoltage());
    SetInt(*_voltageMaxText, StaminaManager::MaxCount(Voltage));
    _voltageGauge->SetValue(GetVoltage());
    _diamondText->SetText(ToCommaString(Player::GetDiamondNum()));
    UpdateCoinText();
}

void StatusHeaderModule::UpdateCoinText() {
    const int coins = Player::GetCoinNum();
    const auto stock = StockMaster::GetOrDefault(StockMaster::CoinId);
    _coinText->SetText(ToCommaString(coins));
    _coinText->SetColor(stock && coins >= stock->MaxAmount ? ColorPreset::MaxAmount : ColorPreset::Coin);
}

} // namespace Zav
