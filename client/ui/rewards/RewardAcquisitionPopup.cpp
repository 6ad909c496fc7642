#include "client/ui/rewards/RewardAcquisitionPopup.h"

#include "client/api/DateTimeHelper.h"
#include "client/app/popups/PopupRoot.h"
#include "client/data/saves/GachaSaveData.h"
#include "client/scenes/challenges/quest/QuestMapPresenter.h"
#include "client/scenes/events/EventTopPresenter.h"
#include "client/scenes/gacha/GachaTopPresenter.h"
#include "client/scenes/shops/ExchangeShopListPresenter.h"

COMPONENT(Zav::RewardAcquisitionPopup)

namespace Zav {
namespace {

/// May outlive the popup, so it only uses values.
Task<> JumpAsync(Ptr<Component> popup, RewardAcquisitionPopup::Confirmer confirmer, std::function<Task<>()> load) {
    if (confirmer && !co_await confirmer())
        co_return;
    co_await Until([popup] { return !popup; });
    PopupRoot::DestroyAllPopups();
    co_await load();
}

Task<> OpenGachaAsync(const std::vector<GachaMaster::Row>& gachas) {
    if (gachas.size() == 1)
        GachaSaveData::Load().UpdateFirstGachaId(gachas.front()->Id);
    return GachaTopPresenter::LoadAsync({});
}

Task<> OpenShopAsync(const std::vector<ExchangeMaster::Row>& shops) {
    return shops.size() > 1 ? ExchangeShopListPresenter::LoadAsync()
                            : ExchangeShopListPresenter::LoadShopAsync(shops.front());
}

} // namespace

RewardSources RewardAcquisitionPopup::GetAcquisitionAreas(const Reward& reward) {
    return RewardSources::Find(reward, DateTimeHelper::Now());
}

Task<> RewardAcquisitionPopup::ShowAsync(Reward reward, Confirmer loadSceneConfirmer) {
    SetTitle(DefinedGameTextType::HowToGet);
    _title->SetText(BreakBehindPrefix(reward.Name()));
    const RewardSources sources = GetAcquisitionAreas(reward);
    _currentlyAvailable->SetActive(!sources.IsEmpty());
    _notAvailable->SetActive(sources.IsEmpty());
    _acquisitionInfo->SetText(sources.Describe(DateTimeHelper::Now()));

    co_await (sources.IsEmpty() ? AddOKButtonAsync() : AddCancelButtonAsync());
    if (!sources.Events.empty())
        co_await AddJumpAsync(DefinedGameTextType::ToEvent, loadSceneConfirmer,
                              [event = sources.Events.front()] { return EventTopPresenter::LoadAsync(event); });
    if (!sources.Gachas.empty())
        co_await AddJumpAsync(DefinedGameTextType::ToGacha, loadSceneConfirmer,
                              [gachas = sources.Gachas] { return OpenGachaAsync(gachas); });
    if (!sources.Exchanges.empty())
        co_await AddJumpAsync(DefinedGameTextType::ToExchangeShop, loadSceneConfirmer,
                              [shops = sources.Exchanges] { return OpenShopAsync(shops); });
    if (!sources.QuestMaps.empty())
        co_await AddJumpAsync(DefinedGameTextType::ToQuest, loadSceneConfirmer,
                              [map = sources.QuestMaps.front()] { return QuestMapPresenter::LoadAsync(map); });
    co_await ShowAsync();
}

Task<> RewardAcquisitionPopup::AddJumpAsync(GameText text, Confirmer confirmer, std::function<Task<>()> load) {
    const auto element = co_await AddCloseButtonAsync(text, true);
    element->Button().OnClick().Subscribe([=, this] { JumpAsync(this, confirmer, load).Forget(); });
}

} // namespace Zav
