#include "client/live/modes/allstar/AllStarUnitDeckSelectBase.h"

#include "client/app/popups/Popup.h"
#include "client/app/sound/MusicPreview.h"
#include "client/app/sound/SoundExtensions.h"
#include "client/data/Term.h"
#include "client/data/live/LiveStartAllStarDeckInfoBase.h"
#include "client/data/options/AssistOption.h"
#include "client/live/flow/LiveExit.h"
#include "client/live/flow/LiveStart.h"
#include "client/live/modes/allstar/AllStarLivePresenter.h"
#include "client/ui/cards/CardIcon.h"
#include "client/ui/club/ClubItemListPopUp.h"
#include "client/ui/decks/DeckPowerGauge.h"
#include "client/ui/decks/PassiveSkillListPopUp.h"
#include "client/ui/decks/bonus/TowerBonusView.h"
#include "client/ui/lists/Swapper.h"
#include "framework/extensions/CollectionExtensions.h"

namespace Zav {

Task<> AllStarUnitDeckSelectBase::InitializeAsync(std::shared_ptr<LiveStartInfo> startInfo) {
    _startInfo = std::move(startInfo);
    _swapper->Initialize();
    for (size_t i = 0; i < _mainCards.size(); ++i)
        AddSE(_mainCards[i]->OnClick()).Subscribe([this, i] { TapSlot(int(i)); });
    AddSE(_recommendButton->OnClick()).Subscribe([this] { RecommendAsync().Forget(); });
    AddSE(_clubDetailButton->OnClick()).Subscribe([this] { ShowClubItemsAsync().Forget(); });
    if (_passiveSkillListButton)
        AddSE(_passiveSkillListButton->OnClick()).Subscribe([this] {
            PassiveSkillListPopUp::ShowAsync(DefinedGameTextType::PassiveSkillConfirm,
                                             _startInfo->GetActivePassiveSkillCards())
                .Forget();
        });
    co_await _preLiveModule->InitializeAsync({.UseVoltage = false}, _startInfo);
    _preLiveModule->StartButton().OnClick().Subscribe([this] { StartAsync().Forget(); }).AddTo(*this);
    ShowDeck();
}

Task<> AllStarUnitDeckSelectBase::FinishOpenAsync() {
    PlayPreviewAsync(_startInfo->Charts.front()->Master->Music(), DestroyToken()).Forget();
    return StandardSceneBase::FinishOpenAsync();
}

void AllStarUnitDeckSelectBase::SetGaugeScales(float maxValue,
                                               const std::vector<std::pair<float, std::string>>& scales) {
    _gaugeView->SetScales(maxValue, scales);
}

void AllStarUnitDeckSelectBase::ShowDeck() {
    const auto deck = AllStarDeckInfo();
    for (size_t i = 0; i < std::min(_mainCards.size(), deck->AllCards.size()); ++i)
        _mainCards[i]->SetDataAsync(deck->AllCards[i]).Forget();
    _gaugeView->SetData(deck->Parameters);
    _deckPowerText->SetText(std::to_string(deck->Parameters.Total));
    UpdateStartButton();
}

void AllStarUnitDeckSelectBase::UpdateStartButton() {
    _preLiveModule->StartButton().SetInteractable(!_isStarting && AllStarDeckInfo()->HasCards());
}

// ---- changing the deck

void AllStarUnitDeckSelectBase::TapSlot(int index) {
    if (!_swapper->IsActive())
        return LoadSceneDeckCardSelectAsync(index).Forget();
    const auto swap = [this](int first, int second) {
        return Hold([this, first, second](Held) -> Task<> {
            co_await AllStarDeckInfo()->SetCardAsync(
                [=](std::vector<int>& ids) { Zarodor::Extensions::Swap(ids, first, second); });
            ShowDeck();
        });
    };
    _swapper->SelectSwapTargetAsync(index, _mainCards[size_t(index)]->gameObject().rect(), swap).Forget();
}

Task<> AllStarUnitDeckSelectBase::RecommendAsync() {
    if (!co_await Popup().ShowOkCancelPopupAsync(DefinedGameTextType::TowerRecommendAttention))
        co_return;
    co_await AllStarDeckInfo()->SetRecommendAsync();
    ShowDeck();
}

Task<> AllStarUnitDeckSelectBase::ShowClubItemsAsync() {
    return ClubItemListPopUp::ShowEffectItemsAsync(DefinedGameTextType::ClubEffectConfirm,
                                                   AllStarDeckInfo()->ClubItems);
}

// ---- the start

Task<> AllStarUnitDeckSelectBase::StartAsync() {
    if (std::exchange(_isStarting, true))
        co_return;
    UpdateStartButton();
    const Disposing end = Disposable([this] {
        _isStarting = false;
        if (IsAlive() && _preLiveModule)
            UpdateStartButton();
    });
    if (!IsValidTerm(*_startInfo->Charts.front()->Master->Music())) {
        co_await Popup().ShowOkPopupAsync(DefinedGameTextType::CannotPlayMusicInvalidTerm);
        co_return co_await LiveExit::GoBackAsync(_startInfo);
    }
    if (!co_await _preLiveModule->ShowPreLiveOptionAsync())
        co_return;
    _startInfo->AssistStatus = AssistOption::Current().StatusCode();
    _startInfo->IsSimpleMode = AssistOption::Current().IsSimpleMode;
    co_await LiveStart::OpenAsync<AllStarLivePresenter>(Ptr<IModule>(this, *this), _startInfo);
}

} // namespace Zav
