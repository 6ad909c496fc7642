/*
 * Lets the player form the deck and start its live. The deck object is the single source of what
 * is shown: a swap or a recommendation first changes it, then ShowDeck draws the cards, the gauge
 * and the buttons again from it. Setup loads the deck before anything reads it, and the start goes
 * through the checks in StartAsync before the live's screen opens.
 */
#include "client/live/modes/allstar/AllStarUnitDeckSelectBase.h"

#include "client/app/popups/Popup.h"
#include "client/app/sound/SoundExtensions.h"
#include "client/data/live/LiveStartAllStarDeckInfoBase.h"
#include "client/data/player/Player.h"
#include "client/live/modes/allstar/AllStarLivePresenter.h"
#include "client/live/prelive/PreLiveModule.h"
#include "client/ui/cards/CardIcon.h"
#include "client/ui/club/ClubItemListPopUp.h"
#include "client/ui/decks/DeckPowerGauge.h"
#include "client/ui/decks/PassiveSkillListPopUp.h"
#include "client/ui/decks/bonus/TowerBonusView.h"
#include "client/ui/lists/Swapper.h"
#include "framework/extensions/CollectionExtensions.h"

namespace Zav {

Task<> AllStarUnitDeckSelectBase::InitializeAsync(std::shared_ptr<LiveStartInfo> startInfo,
                                                  std::shared_ptr<LiveStartAllStarDeckInfoBase> deck,
                                                  std::string category) {
    _startInfo = std::move(startInfo);
    _allStarDeckInfo = std::move(deck);
    _category = std::move(category);
    co_await _allStarDeckInfo->LoadDeckAsync();
    _titleHeaderModule->UpdateData(_category, DefinedGameTextType::UnitConfirm);
    _swapper->Initialize();
    // The index is captured by value, so each handler keeps the number of its own slot.
    for (size_t i = 0; i < _mainCards.size(); ++i)
        AddSE(_mainCards[i]->OnClick()).Subscribe([this, i] { TapSlot(int(i)); });
    AddSE(_recommendButton->OnClick()).Subscribe([this] { RecommendAsync().Forget(); });
    AddSE(_clubDetailButton->OnClick()).Subscribe([this] {
        ClubItemListPopUp::ShowEffectItemsAsync(DefinedGameTextType::ClubEffectConfirm, _allStarDeckInfo->ClubItems)
            .Forget();
    });
    // The field is optional, so a screen may come without this button.
    if (_passiveSkillListButton)
        AddSE(_passiveSkillListButton->OnClick()).Subscribe([this] {
            PassiveSkillListPopUp::ShowAsync(DefinedGameTextType::PassiveSkillConfirm,
                                             _startInfo->GetActivePassiveSkillCards())
                .Forget();
        });
    co_await _preLiveModule->InitializeAsync({.UseVoltage = false}, _startInfo);
    ListenToPanel();
    ShowDeck();
}

void AllStarUnitDeckSelectBase::SetGaugeScales(float maxValue,
                                               const std::vector<std::pair<float, std::string>>& scales) {
    _gaugeView->SetScales(maxValue, scales);
}

// Has to follow each change of the deck, or the cards, the power and the start button would show
// the old one.
void AllStarUnitDeckSelectBase::ShowDeck() {
    // Stops at the shorter list, so neither the icons nor the cards are read past their end.
    for (size_t i = 0; i < std::min(_mainCards.size(), _allStarDeckInfo->AllCards.size()); ++i)
        _mainCards[i]->SetDataAsync(_allStarDeckInfo->AllCards[i]).Forget();
    RenderGauges(*_allStarDeckInfo);
    UpdateButtons();
}

void AllStarUnitDeckSelectBase::RenderGauges(const LiveStartAllStarDeckInfoBase& allStarDeckInfo) {
    _gaugeView->SetData(allStarDeckInfo.Parameters);
    _deckPowerText->SetText(std::to_string(allStarDeckInfo.Parameters.Total));
}

// ---- changing the deck

void AllStarUnitDeckSelectBase::TapSlot(int index) {
    // Outside swap mode a tap opens the card selection. In swap mode the same tap names a card to
    // exchange.
    if (!_swapper->IsActive()) {
        Player::ResetSelectedCardPair();
        return LoadSceneDeckCardSelectAsync(index).Forget();
    }
    // Exchanges the ids of two slots. The deck is drawn again only after SetCardAsync has
    // finished, so a failed change leaves the old order on screen.
    const auto swap = [this](int first, int second) {
        return Hold([this, first, second](Held) -> Task<> {
            co_await _allStarDeckInfo->SetCardAsync(
                [=](std::vector<int>& ids) { Zarodor::Extensions::Swap(ids, first, second); });
            ShowDeck();
        });
    };
    _swapper->SelectSwapTargetAsync(index, _mainCards[size_t(index)]->gameObject().rect(), swap).Forget();
}

Task<> AllStarUnitDeckSelectBase::RecommendAsync() {
    // Asks first, because the recommendation changes the deck the player has formed. Refusing
    // leaves it as it is.
    if (!co_await Popup().ShowOkCancelPopupAsync(DefinedGameTextType::TowerRecommendAttention))
        co_return;
    co_await _allStarDeckInfo->SetRecommendAsync();
    ShowDeck();
}

// ---- the start

bool AllStarUnitDeckSelectBase::CanStart() const { return _allStarDeckInfo->HasCards(); }

Task<> AllStarUnitDeckSelectBase::StartAsync() {
    // The order matters: the options are not shown when the term check fails, and a false answer
    // from either one stops the start.
    if (!co_await CheckTermAsync() || !co_await _preLiveModule->ShowPreLiveOptionAsync())
        co_return;
    // Read after the options have been answered, and stored before the live's screen opens.
    _startInfo->SoundOutputDeviceType = _preLiveModule->SelectedSoundOutputDevice();
    co_await OpenLiveAsync<AllStarLivePresenter>();
}

} // namespace Zav
