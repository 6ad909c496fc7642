/*
 * Shows the open missions of a character and collects their rewards, one by one or all together.
 * The popup opens first, then GetData asks the server and Show fills the list and sets the button
 * for collecting everything. After a collection, from a cell or from that button, ReloadAsync
 * fetches the list again and tells the caller how many rewards are left.
 */
#include "client/scenes/characters/missions/CharacterMissionPopup.h"

#include "client/api/ApiClient.h"
#include "client/app/popups/ShowPopup.h"
#include "client/app/screens/TryAsync.h"
#include "client/app/sound/SoundExtensions.h"
#include "client/scenes/characters/chapters/DigRankRewardPopup.h"
#include "client/scenes/characters/missions/CharacterMissionList.h"
#include "client/ui/missions/MissionDetailPopup.h"
#include "client/ui/rewards/RewardIcon.h"
#include "client/ui/stocks/UsingNumberGauge.h"
#include "shared/services/IMissionService.h"

COMPONENT(Zav::CharacterMissionCell)
COMPONENT(Zav::CharacterMissionListView)
COMPONENT(Zav::CharacterMissionPopup)

namespace Zav {

// ---- a mission

void CharacterMissionCell::Awake() {
    AddSE(_button->OnClick()).Subscribe([this] { ShowDetailAsync().Forget(); });
    AddSE(_receiveButton->OnClick()).Subscribe([this] { ReceiveAsync().Forget(); });
}

void CharacterMissionCell::UpdateData(const CharacterMissionItem& item) {
    // The click handlers read this copy, so a cell that is given another item acts on the mission
    // it shows now.
    _item = item;
    const int target = item.Master->ConditionValue();
    _rewardIcon->SetIconAsync(item.Master->CreateDigRankReward()).Forget();
    _description->SetText(item.Master->Title);
    _gauge->SetData(item.Status.Value, target, true);
    // With a target of 10, a value of 9 leaves the row tappable for the details. A value of 10
    // shows the receive button instead, unless the state is already Completed.
    const bool isReceivable = item.Status.Value >= target && item.Status.State != AchieveState::Completed;
    _receiveButton->gameObject().SetActive(isReceivable);
    _button->SetInteractable(!isReceivable);
}

Task<> CharacterMissionCell::ShowDetailAsync() {
    co_await ShowPopupAsync<MissionDetailPopup>(_item.Master, _item.Status.Value, IMissionData(), Context().OnSceneMove,
                                                true);
}

Task<> CharacterMissionCell::ReceiveAsync() {
    // Tests and sets the flag in one step, so a second tap during the request sends nothing.
    if (std::exchange(_isReceiving, true))
        co_return;
    const Disposing end = Disposable([this] { _isReceiving = false; });
    // The mission and the callback are copied before the first wait, because the list may give
    // this cell another item in the meantime.
    const auto mission = _item.Master;
    const auto onReceived = Context().OnReceived;
    const Inventory changes =
        co_await ApiClient::Create<IMissionService>().ReceiveCharacterMissionRewardAsync(mission->Id);
    co_await TryAsync(this, [=] { return DigRankRewardPopup::AdoptAsync(mission->CharacterId, changes); });
    onReceived();
}

// ---- the popup

Task<std::vector<CharacterMissionItem>> CharacterMissionPopup::GetData(int characterId) {
    const auto statuses = co_await ApiClient::Create<IMissionService>().GetCharacterMissionStatusAsync(characterId);
    std::vector<CharacterMissionItem> items;
    // Ids without a master row are dropped, as the cell reads its title and target from that row.
    for (const auto& [id, status] : statuses)
        if (const auto mission = CharacterMissionMaster::GetOrDefault(id);
            mission && status.State != AchieveState::Completed)
            items.push_back({mission, status});
    // The partition is stable, so both groups keep the server's order: with B and D collectable,
    // A, B, C, D becomes B, D, A, C.
    std::ranges::stable_partition(items,
                                  [](const auto& item) { return item.Status.State == AchieveState::JustComplete; });
    co_return items;
}

Task<> CharacterMissionPopup::ShowAsync(int characterId, std::function<void(int)> updateDigRankView) {
    _characterId = characterId;
    _updateDigRankView = std::move(updateDigRankView);
    SetTitle(DefinedGameTextType::CharacterMission);
    // Stays disabled until Show knows whether there is anything to collect.
    _receiveAllButton->SetInteractable(false);
    AddSE(_receiveAllButton->OnClick()).Subscribe([this] { ReceiveAllAsync().Forget(); });
    co_await AddCloseButtonAsync();
    co_await ShowAsync();
    // The callbacks are handed over before the first rows, since the cells read them through
    // Context().
    _listView->Initialize(
        {.OnSceneMove = [this] { HideAsync().Forget(); }, .OnReceived = [this] { ReloadAsync().Forget(); }});
    // The count is ignored here, so opening the popup does not call updateDigRankView; only
    // ReloadAsync does.
    Show(co_await GetData(characterId));
}

int CharacterMissionPopup::Show(std::vector<CharacterMissionItem> items) {
    // Counted before the items are moved into the list, which leaves the vector without reliable
    // content.
    const auto waiting =
        std::ranges::count_if(items, [](const auto& item) { return item.Status.State == AchieveState::JustComplete; });
    _listView->SetList(std::move(items));
    _receiveAllButton->SetInteractable(waiting > 0);
    return int(waiting);
}

Task<> CharacterMissionPopup::ReceiveAllAsync() {
    if (std::exchange(_isReceiving, true))
        co_return;
    // Resets the flag on every way out, including an exception from the request, so the button can
    // be used again.
    const Disposing end = Disposable([this] { _isReceiving = false; });
    const auto response =
        co_await ApiClient::Create<IMissionService>().ReceiveAllCharacterMissionRewardAsync(_characterId);
    co_await TryAsync(this, [=, this] { return DigRankRewardPopup::AdoptAsync(_characterId, response.Inventory); });
    co_await ReloadAsync();
}

Task<> CharacterMissionPopup::ReloadAsync() {
    const int waiting = Show(co_await GetData(_characterId));
    if (_updateDigRankView)
        _updateDigRankView(waiting);
}

} // namespace Zav
