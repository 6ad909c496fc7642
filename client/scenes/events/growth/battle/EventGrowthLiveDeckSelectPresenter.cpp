#include "client/scenes/events/growth/battle/EventGrowthLiveDeckSelectPresenter.h"

#include "client/api/ApiClient.h"
#include "client/app/EndedEvent.h"
#include "client/app/popups/ShowPopup.h"
#include "client/app/sound/SoundExtensions.h"
#include "client/data/live/ModeInfos.h"
#include "client/data/player/Player.h"
#include "client/live/prelive/PreLiveModule.h"
#include "client/live/prelive/deckselect/ChartInfoView.h"
#include "client/scenes/events/growth/battle/GrowthLivePresenter.h"
#include "client/scenes/events/growth/deck/EventGrowthDeckEditDebugStarter.h"
#include "client/ui/cards/CardDetailPopup.h"
#include "client/ui/club/ClubItemListPopUp.h"
#include "client/ui/decks/DeckPowerGauge.h"
#include "client/ui/lists/Swapper.h"
#include "framework/extensions/CollectionExtensions.h"
#include "shared/services/IEventGrowthService.h"
#include "shared/services/IUserService.h"

#include <numeric>

COMPONENT(Zav::EventGrowthLiveDeckSelectPresenter)

namespace Zav {

/// Opens the screen directly with a sample song and random members.
class EventGrowthLiveDeckSelectDebugStarter : public ZavDebugStarter<EventGrowthLiveDeckSelectPresenter> {
  protected:
    Task<> InitializeAsync(EventGrowthLiveDeckSelectPresenter& scene) override {
        constexpr int SampleChart = 1100012;
        const auto event = GetGrowthEventForDebug();
        const auto live = std::make_shared<LiveStartInfo>();
        live->Charts = {ChartModel::Create(ChartMaster::Get(SampleChart))};
        live->GrowthInfo = LiveStartGrowthInfo::CreateMock(event);
        return scene.InitializeAsync(live, event);
    }
};

Task<> EventGrowthLiveDeckSelectPresenter::InitializeAsync(std::shared_ptr<LiveStartInfo> startInfo,
                                                           EventMaster::Row eventMaster) {
    _startInfo = std::move(startInfo);
    _growthInfo = _startInfo->GrowthInfo;
    _eventMaster = std::move(eventMaster);
    _titleHeaderModule->UpdateData(_growthInfo->BattleEnemyMaster()->GetBattleName(), DefinedGameTextType::UnitConfirm);
    _chartInfoView->SetData(_startInfo);
    _swapper->Initialize();
    for (size_t i = 0; i < _cardIcons.size(); ++i)
        AddSE(_cardIcons[i]->OnClick()).Subscribe([this, i] { TapMember(int(i)); });
    SetGaugeScales();
    ShowMembers();
    AddSE(_clubDetailButton->OnClick()).Subscribe([this] { ShowClubItemsAsync().Forget(); });

    co_await _preLiveModule->InitializeAsync({.IsGrowth = true}, _startInfo);
    ListenToPanel();
    _preLiveModule->OnChangeVoltageUseCount().Subscribe([this] { UpdateButtons(); }).AddTo(*this);
    co_await StandardSceneBase::InitializeAsync();
}

// ---- the members

/// The mark stands where the power suffices to beat the opponent with this song.
void EventGrowthLiveDeckSelectPresenter::SetGaugeScales() {
    constexpr float FullPower = 210000, ClearPower = 150000;
    const float power = float(_growthInfo->BattleEnemyMaster()->ConditionValue) * FullPower /
                        float(std::max(_startInfo->GetTargetScore(), 1));
    _gaugeView->SetScales(power, {{ClearPower / FullPower, ToText(DefinedGameTextType::Clear)}});
}

void EventGrowthLiveDeckSelectPresenter::ShowMembers() {
    auto settings = CardIcon::Settings::NoDetail;
    settings.ShowParameter = false;
    for (size_t i = 0; i < std::min(_cardIcons.size(), _growthInfo->AllCards.size()); ++i)
        _cardIcons[i]->SetDataAsync(_growthInfo->AllCards[i], settings).Forget();
    const auto& parameters = _growthInfo->Parameters.Parameters;
    _gaugeView->SetData(_growthInfo->Parameters);
    _totalParamText->SetText(std::to_string(std::accumulate(parameters.begin(), parameters.end(), 0)));
    for (size_t i = 0; i < std::min(_paramTexts.size(), parameters.size()); ++i)
        _paramTexts[i]->SetText(std::to_string(parameters[i]));
}

void EventGrowthLiveDeckSelectPresenter::TapMember(int index) {
    if (_swapper->IsActive()) {
        const auto swap = [this](int first, int second) { return SwapAsync(first, second); };
        return _swapper->SelectSwapTargetAsync(index, _cardIcons[size_t(index)]->gameObject().rect(), swap).Forget();
    }
    if (const auto card = _cardIcons[size_t(index)]->Card())
        ShowPopupAsync<CardDetailPopup>(card, card->OverwriteParameter->Parameters, card->OverwriteParameter->SkillId)
            .Forget();
}

Task<> EventGrowthLiveDeckSelectPresenter::SwapAsync(int first, int second) {
    std::vector<int> ids;
    for (const auto& card : _growthInfo->AllCards)
        ids.push_back(card ? card->Id : 0);
    Zarodor::Extensions::Swap(ids, first, second);
    co_await OrLeaveEventAsync(
        ApiClient::Create<IEventGrowthService>().ModifyMemberDeckAsync(_eventMaster->Id, std::move(ids)));
    _growthInfo->SwapCards(first, second);
    ShowMembers();
}

Task<> EventGrowthLiveDeckSelectPresenter::ShowClubItemsAsync() {
    return ClubItemListPopUp::ShowEffectItemsAsync(DefinedGameTextType::ClubEffectConfirm, _growthInfo->ClubItems);
}

// ---- the start

bool EventGrowthLiveDeckSelectPresenter::CanStart() const { return _preLiveModule->VoltageUseCount() > 0; }

Task<> EventGrowthLiveDeckSelectPresenter::StartAsync() {
    if (!co_await CheckTermAsync() || !co_await _preLiveModule->ConfirmStartAsync())
        co_return;
    _startInfo->VoltageUseCount = _preLiveModule->VoltageUseCount();
    co_await ApiClient::Create<IUserService>().ProcessAutoStaminaRecoverySettingsAsync(
        _preLiveModule->IsAutoRecoveryEnabled()); // the voltage to spend may include that of recovery items
    co_await OpenLiveAsync<GrowthLivePresenter>();
}

} // namespace Zav

COMPONENT(Zav::EventGrowthLiveDeckSelectDebugStarter)
