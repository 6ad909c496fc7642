/*
 * Lets the player choose a raid boss to fight, alone or in a room with others. The active bosses
 * are fetched, filtered and listed, and one of them is selected at once. Select keeps the choice
 * in _currentBossInfo, which the buttons read only when clicked, so joining, creating a room and
 * choosing a song act on the boss of that moment. The choice is also published to subscribers, and
 * the room of a boss picked by the player is saved for the next visit.
 */
#include "client/scenes/events/raid/RaidBossSelectPresenter.h"

#include "client/api/ApiClient.h"
#include "client/api/DateTimeHelper.h"
#include "client/app/EndedEvent.h"
#include "client/app/ZavDebugStarter.h"
#include "client/app/popups/ShowPopup.h"
#include "client/app/screens/NewDay.h"
#include "client/app/screens/OpenScreen.h"
#include "client/app/screens/TryAsync.h"
#include "client/app/sound/SoundExtensions.h"
#include "client/data/Term.h"
#include "client/data/player/Player.h"
#include "client/data/saves/RaidBossSelectSaveData.h"
#include "client/scenes/events/raid/RaidBossSelectList.h"
#include "client/scenes/events/raid/RaidSpecialCautionPopup.h"
#include "client/scenes/events/raid/RunningRaid.h"
#include "client/scenes/home/honors/HonorPresenter.h"
#include "client/scenes/multi/rooms/CreatePrivateRoomPopup.h"
#include "client/scenes/multi/rooms/MultiRoomSelectHelper.h"
#include "client/scenes/multi/rooms/PrivateRoomSearchPopups.h"
#include "client/scenes/musicselect/SingleMusicSelectPresenter.h"
#include "client/ui/decks/DeckPowerView.h"
#include "client/ui/profile/Live2DCustomConfigPopup.h"
#include "framework/extensions/CollectionExtensions.h"
#include "shared/masters/EventSpecificBonusMaster.h"
#include "shared/masters/RaidBossMaster.h"
#include "shared/player/DeckParameterDetail.h"
#include "shared/services/IEventRaidService.h"

COMPONENT(Zav::RaidBossSelectPresenter)

namespace Zav {

using Text = DefinedGameTextType;

Task<> RaidBossSelectPresenter::InitializeAsync(EventMaster::Row master, bool isMulti) {
    _titleHeaderModule->UpdateData(Text::RaidBossSelectTitle,
                                   isMulti ? Text::MultiInvestigationLive : Text::SoloInvestigationLive);
    _master = master;
    ReloadOnNewDay(*this); // the first songs of a day bring more
    const RaidActiveBossesResponse active =
        co_await OrLeaveEventAsync(ApiClient::Create<IEventRaidService>().GetActiveBossesAsync(master->Id), master);
    _totalDefeatCount->SetText(std::to_string(active.TotalDefeatCount));
    // The buttons can be bound before any boss is known because their handlers look it up on the
    // click. ShowBosses then disables joining and creating a room if there is no boss.
    BindButtons(isMulti);
    ShowBosses(active, isMulti);
}

void RaidBossSelectPresenter::ShowBosses(const RaidActiveBossesResponse& active, bool isMulti) {
    std::vector<RaidBossSelectItem> items;
    // Leaves out bosses that have no master row or are outside their term. The code below relies
    // on this, as it dereferences Master() without a check.
    for (const RaidBossInfo& boss : active.Bosses)
        if (const auto row = boss.Master(); row && IsValidTerm(*row))
            items.emplace_back(boss, Zarodor::Extensions::GetOrDefault(active.DisplayDropInfos, boss.BossId));
    // The context comes before the items, because the cells read the mode and the counts from it
    // when they are updated.
    _raidBossSelectListView->Initialize(
        {.IsMulti = isMulti, .IsBossSelect = true, .TodayAttackCounts = active.TodayAttackCounts});
    _raidBossSelectListView->SetList(items);
    _joinButton->SetInteractable(!items.empty());
    _createRoomButton->SetInteractable(!items.empty());
    _deckPowerView->gameObject().SetActive(!items.empty());
    // Stays off when there are no bosses; otherwise Select decides it for each boss.
    _deckPowerBossBonus->SetActive(false);
    if (items.empty())
        return;

    // The saved value is a room id, so it is compared with the room of each boss and the first
    // match wins. Without a match, for instance when the saved boss is no longer active, the first
    // boss of the list is taken.
    const int room = RaidBossSelectSaveData::Load().SelectRoomId;
    const auto latest =
        std::ranges::find(items, room, [](const RaidBossSelectItem& item) { return item.first.Master()->RoomId; });
    // This first selection is published too, so a subscriber that wants it has to be there before
    // InitializeAsync. It does not touch the save data; only a choice made in the list does.
    Select(latest == items.end() ? items.front().first : latest->first);
    AddSE(_raidBossSelectListView->OnSelected()).Subscribe([this](const RaidBossSelectItem& item) {
        Select(item.first);
        // The record is loaded again and only its room id replaced, so whatever else it holds is
        // kept.
        auto record = RaidBossSelectSaveData::Load();
        record.SelectRoomId = item.first.Master()->RoomId;
        record.Save();
    });
}

// The boss must have a master row, which the filter in ShowBosses ensures for the listed ones.
// Publishing comes last, so subscribers find the frame, the deck power and the current boss
// already up to date.
void RaidBossSelectPresenter::Select(const RaidBossInfo& boss) {
    _currentBossInfo = boss;
    _raidBossSelectListView->Select(boss);
    const auto row = boss.Master();
    // An event may have no bonus of its own, so the pointer handed to the deck calculation can be
    // null.
    const auto eventBonus = EventSpecificBonusMaster::GetOrDefault(_master->Id);
    _deckPowerView->SetData(Player::GetMainDeckParameterDetail(eventBonus.get(), row.get()));
    _deckPowerBossBonus->SetActive(row->HasAnyParameterBonus());
    _onSelect.Publish(boss.BossId);
}

// ---- the buttons

void RaidBossSelectPresenter::BindButtons(bool isMulti) {
    // The handlers below are bound in both modes, but without multiplayer these four buttons are
    // hidden and cannot be clicked.
    for (const auto& button : {_createRoomButton, _findRoomButton, _honorSettingButton, _live2dConfigButton})
        button->gameObject().SetActive(isMulti);
    _joinText->SetText(isMulti ? "Join" : "Choose a song");
    // One button serves both modes. The mode is captured here and stays fixed for this binding,
    // unlike the boss, which can change until the click.
    AddSE(_joinButton->OnClick()).Subscribe([this, isMulti] { isMulti ? JoinRoom() : ChooseSong(); });
    AddSE(_createRoomButton->OnClick()).Subscribe([this] {
        ShowPopupAsync<CreatePrivateRaidRoomPopup>(_currentBossInfo.Master()->RoomId, _master).Forget();
    });
    AddSE(_findRoomButton->OnClick()).Subscribe([] { ShowPopupAsync<PrivateRoomSearchTypeSelectPopup>().Forget(); });
    AddSE(_honorSettingButton->OnClick()).Subscribe([] {
        SceneManager::LoadSceneAsync<HonorPresenter>([](HonorPresenter& screen) {
            return screen.InitializeWithPageAsync(HonorPage::MultiAndRanking);
        }).Forget();
    });
    AddSE(_live2dConfigButton->OnClick()).Subscribe([] {
        Live2DCustomConfigPopup::EditAsync(CharacterDisplayScene::MultiLive).Forget();
    });
}

// The boss goes along as its master row, so the song selection knows whom the live is against.
void RaidBossSelectPresenter::ChooseSong() {
    OpenScreenAsync<SingleMusicSelectPresenter>(std::nullopt, ChartDifficulty::Easy, _currentBossInfo.Master())
        .Forget();
}

// Only the room id of the boss is passed on, together with the event; the boss itself is not.
void RaidBossSelectPresenter::JoinRoom() {
    MultiRoomSelectHelper::ConfirmJoinAsync(false, _currentBossInfo.Master()->RoomId, _master, nullptr).Forget();
}

// The caution is awaited after the base class has finished opening, so it does not come up
// earlier. It needs _master, which InitializeAsync sets before its first await.
Task<> RaidBossSelectPresenter::FinishOpenAsync() {
    co_await EventSceneBase::FinishOpenAsync();
    co_await TryAsync(*this, [this] { return RaidSpecialCautionPopup::ShowConfirmAsync(_master); });
}

/// Opens the running raid, for one player.
class RaidBossSelectDebugStarter : public ZavDebugStarter<RaidBossSelectPresenter> {
  protected:
    // With false the join button leads to the choice of a song, and the buttons for rooms are
    // hidden.
    Task<> InitializeAsync(RaidBossSelectPresenter& screen) override {
        return screen.InitializeAsync(GetRunningRaid(), false);
    }
};

} // namespace Zav

COMPONENT(Zav::RaidBossSelectDebugStarter)
