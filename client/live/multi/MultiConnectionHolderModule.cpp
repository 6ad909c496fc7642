/*
 * Holds the connection to a multiplayer room and what is known of its round: players, charts,
 * scores and phase. Entering means getting a matching answer from the API, testing the deck's
 * power and joining through the hub; the room's answer begins a round, and from then on the
 * receiver's events move the state. A watcher waits for the end of each connection. It then leads
 * the player out of the room or, once the live has begun, puts a local mock hub in its place so
 * that the play can be finished. Late tasks compare `Client` with their own connection to see
 * whether they still matter.
 */
#include "client/live/multi/MultiConnectionHolderModule.h"

#include "client/api/ApiClient.h"
#include "client/api/StatusCodeMessageHelper.h"
#include "client/api/filters/ErrorHandlingFilter.h"
#include "client/api/hubs/MockMultiLiveHub.h"
#include "client/app/popups/Popup.h"
#include "client/app/popups/ShowPopup.h"
#include "client/data/player/Player.h"
#include "client/data/player/PlayerStamina.h"
#include "client/data/player/Rooms.h"
#include "client/live/multi/PrivateRoomConfirmPopup.h"
#include "client/live/stage/intro/LiveStartCutinModule.h"
#include "client/scenes/events/raid/RaidBossSelectPresenter.h"
#include "client/scenes/multi/rooms/MultiRoomSelectPresenter.h"
#include "framework/extensions/CollectionExtensions.h"
#include "framework/input/InputBlockController.h"
#include "shared/masters/EventSpecificBonusMaster.h"
#include "shared/masters/RaidBossMaster.h"
#include "shared/player/DeckParameterDetail.h"
#include "shared/services/IMatchingService.h"
#include "shared/services/IUserService.h"

COMPONENT(Zav::MultiConnectionHolderModule)

namespace Zav {

using Zarodor::Input::InputBlockController;
using Text = DefinedGameTextType;

namespace {

/// Why the room cannot go on with this player.
GameText Explain(const RpcException& error) {
    // Codes up to this bound are failures of the connection itself and share one text; higher
    // codes have messages of their own.
    if (error.StatusCode() <= RpcResponse::LastOfTransport)
        return Text::NetworkDisconnected;
    return StatusCodeMessageHelper::GetMessage(error.StatusCode());
}

} // namespace

// The flags decide what a loss does. Until IsMatched, players who leave are taken off the list;
// with IsNeedToAbort, another player's departure ends the round; with IsLive or IsFinish, a lost
// connection is continued offline.
const MultiLiveState MultiLiveState::Joined{};
const MultiLiveState MultiLiveState::MusicSelect{.IsNeedToAbort = true, .IsMatched = true};
// Has no IsNeedToAbort, so a battle goes on when another player leaves during the selection.
const MultiLiveState MultiLiveState::MusicSelectBattle{.IsMatched = true};
const MultiLiveState MultiLiveState::Live{.IsMatched = true, .IsLive = true};
const MultiLiveState MultiLiveState::FinishLive{.IsMatched = true, .IsFinish = true};

void MultiConnectionHolderModule::OnDestroy() {
    for (Disposable& subscription : std::exchange(_subscriptions, {}))
        subscription.Dispose();
    // WaitDisconnectAsync tests IsAlive before it reacts to this.
    if (Client)
        Client->Disconnect();
}

// ---- entering

Task<> MultiConnectionHolderModule::ConnectAsync(int roomId, Shared::EventMaster::Row eventMaster) {
    const auto master = MultiRoomMaster::GetByMatchingId(roomId);
    // An event id of 0 is sent when the room is entered without an event.
    const MatchingResponse matching =
        co_await ApiClient::Create<IMatchingService>().PublicMatchingAsync(roomId, eventMaster ? eventMaster->Id : 0);
    co_await JoinRoomAsync({matching, master, eventMaster},
                           [token = matching.Token](Hub& hub) { return hub.JoinPublicRoomAsync(token); });
}

Task<> MultiConnectionHolderModule::ConnectAsync(std::string key) {
    const PrivateRoomResponse room = co_await ApiClient::Create<IMatchingService>().JoinPrivateRoomAsync(key);
    {
        // Held only for this block, so the release covers the popup and not the joining that
        // follows.
        const auto unblocked = InputBlockController::ForceReleaseTemporary(); // the waiting room is being loaded
        co_await ShowPopupAndWaitAsync<PrivateRoomConfirmPopup>(room.Info);
    }
    co_await JoinRoomAsync(
        room, [key, token = room.Matching.Token](Hub& hub) { return hub.JoinPrivateRoomAsync(key, token); });
}

Task<> MultiConnectionHolderModule::CreatePrivateRoomAsync(PrivateRoomRequest request) {
    const PrivateRoomResponse room =
        co_await ApiClient::Create<IMatchingService>().CreatePrivateRoomAsync(std::move(request));
    co_await JoinRoomAsync(room, [key = room.Info.Key, token = room.Matching.Token](Hub& hub) {
        return hub.CreatePrivateRoomAsync(key, token);
    });
}

MultiConnectionHolderModule::Room::Room(const PrivateRoomResponse& room)
    : Room(room.Matching, MultiRoomMaster::GetByMatchingId(room.Info.RoomId),
           Shared::EventMaster::GetOrDefault(room.Info.EventId)) {
    PrivateInfo = room.Info;
    PrivateInfo->RequiredRoomOpeningConfirmation = true;
}

/// The room list tests this too, but the player may have come by another way.
void MultiConnectionHolderModule::TestDeckPower(const Room& room) {
    const MultiRoomMaster& master = *room.Master;
    // The event's bonus counts only in a battle room with an event; elsewhere the power is taken
    // without it.
    const auto bonus = master.Type == LiveType::SingleBattle && room.EventMaster
                           ? EventSpecificBonusMaster::GetOrDefault(room.EventMaster->Id)
                           : nullptr;
    const int power = Player::GetMainDeckParameterDetail(bonus.get()).Total;
    // The lower limit is inclusive and the upper one exclusive: with limits of 1000 and 2000, a
    // power of 1000 to 1999 may enter. An upper limit of 0 means there is none.
    std::string refusal;
    if (master.MinimumDeckPower > power)
        refusal = Format(Text::NotEnoughDeckPower, master.MinimumDeckPower);
    else if (master.UnderDeckPower != 0 && power >= master.UnderDeckPower)
        refusal = Format(Text::ExceedLimitDeckPower, master.UnderDeckPower);
    if (refusal.empty())
        return;
    // The popup is not awaited; the exception ends the entry at once.
    Popup().ShowOkPopupAsync(refusal).Forget();
    throw OperationCanceled();
}

Task<> MultiConnectionHolderModule::JoinRoomAsync(Room room, Join join) {
    // Comes before the fields are overwritten, so a refusal leaves the present room and its
    // connection as they were.
    TestDeckPower(room);
    Master = room.Master;
    EventMaster = room.EventMaster;
    PrivateRoomInfo = std::move(room.PrivateInfo);
    _matching = std::move(room.Matching);
    // Must be read before EnterAsync, whose Close clears the flag. A player who was in a room has
    // lost it by the time the new entry fails and must be led out; otherwise the error goes to the
    // caller.
    const bool isInRoom = IsConnecting; // a link may lead from one room into another
    Task<> entry = EnterAsync(std::move(join));
    return isInRoom ? LeaveOnFailureAsync(std::move(entry)) : std::move(entry);
}

Task<> MultiConnectionHolderModule::EnterAsync(Join join) {
    // Also sets `Client` to null, so the watcher of the previous connection sees that it is out of
    // date and does nothing.
    Close();
    _state = MultiLiveState::Joined;
    // Kept in a local until the join is answered, so a failed join never becomes the current
    // connection.
    const auto client =
        co_await Hub::ConnectAsync(ApiClient::CreateChannel(_matching.RoomServerUrl, false), Receiver, _matching.Token);
    auto users = co_await join(*client);
    // The module may have been destroyed during either wait.
    if (!IsAlive())
        throw OperationCanceled();
    client->Keep();
    Client = client;
    IsConnecting = true;
    // A reason left from an earlier room would make Leave return early and would be shown for the
    // wrong loss.
    _reason.reset();
    WaitDisconnectAsync(client).Forget();
    SetInitialUsers(std::move(users));
}

Task<> MultiConnectionHolderModule::ReJoinPrivateRoomAsync() { return LeaveOnFailureAsync(ReEnterAsync()); }

Task<> MultiConnectionHolderModule::ReEnterAsync() {
    PrivateRoomInfo->IsOpened = false; // it was open for one round
    const auto join = [](Hub& hub) { return hub.ReJoinPrivateRoomAsync(); };
    // After a loss or an offline finish there is no room connection to reuse, so a new one is made
    // from the stored matching data. Otherwise the present hub is asked to rejoin.
    if (!IsConnecting)
        co_return co_await EnterAsync(join);
    _state = MultiLiveState::Joined;
    SetInitialUsers(co_await join(*Client));
}

// Passes a successful entry through. An RpcException is turned into the reason for the popup, and
// the caller gets OperationCanceled instead, so it stops without handling the error itself.
// Exceptions of unrelated types pass through unchanged.
Task<> MultiConnectionHolderModule::LeaveOnFailureAsync(Task<> entry) {
    try {
        co_return co_await entry;
    } catch (const RpcException& error) {
        _reason = Explain(error);
    }
    // Clears `Client` first, so that the watcher does not lead the player out a second time.
    Close();
    LeaveLostRoomAsync().Forget();
    throw OperationCanceled();
}

/// Begins a new round, once the room has answered the join: what arrived before belongs to the last one.
void MultiConnectionHolderModule::SetInitialUsers(std::vector<RoomUser> users) {
    Listen();
    Users = std::move(users);
    MoveOwnUserToFront();
    // After the move, the own user is in front or not in the list at all; in the second case, or
    // with an empty list, Live2D is used.
    OwnCharacterDisplayMode =
        !Users.empty() && IsMe(Users.front()) ? Users.front().CharacterDisplayMode : CharacterDisplayMode::Live2D;
    ReportUsers();
}

// ---- the end of the connection

Task<> MultiConnectionHolderModule::WaitDisconnectAsync(std::shared_ptr<Hub> client) {
    co_await client->WaitForDisconnect();
    // A different `Client` means that the connection was closed or replaced on purpose, and
    // whoever did so takes care of the rest.
    if (!IsAlive() || Client != client)
        co_return;
    IsConnecting = false;
    // Before the live there is nothing to finish, so the player leaves; from its start on, the
    // play continues without the room.
    if (_state.IsLive || _state.IsFinish)
        ContinueOffline();
    else
        co_await LeaveLostRoomAsync();
}

Task<> MultiConnectionHolderModule::LeaveLostRoomAsync() {
    const CancellationToken destroyed = DestroyToken();
    // The way back is itself a scene change, so it waits for a running one to end.
    co_await While(SceneManager::IsLoading, destroyed);
    // Input may still be blocked by the step that was cut short, and the popup below needs an
    // answer.
    InputBlockController::ForceRelease();
    co_await LiveStartCutinModuleBase::CancelAsync();
    co_await RefreshStaminaAsync(); // the room may have taken or returned voltage
    // No reason means that the connection broke by itself. An empty one means that the error is
    // shown elsewhere, so the popup is skipped.
    const GameText reason = _reason.value_or(Text::NetworkDisconnected);
    if (!reason.empty())
        co_await Popup().ShowOkPopupAsync(reason);
    destroyed.ThrowIfCanceled();
    co_await BackSceneAsync();
}

// Leaves IsConnecting false, so Leave has no effect from here on and a rejoin makes a real
// connection.
void MultiConnectionHolderModule::ContinueOffline() {
    // The mock gets the same receiver, so the subscriptions made in Listen go on working.
    Client = MockMultiLiveHub::Create(Player::Data()->Profile->Id, Receiver);
    // A result that is already known goes to the mock, since the lost room may not have handled
    // it. Without one, a live still in progress is told of the interruption.
    if (_ownResult)
        SendToRoom(Client->SendResultAsync(*_ownResult));
    else if (_state.IsLive)
        _onInterruptLive.Publish();
}

// Awaits a step the room cannot do without. Any failure leaves the room and reaches the caller as
// OperationCanceled; only the reason differs by the kind of error.
Task<> MultiConnectionHolderModule::RequireAsync(Task<> step) {
    GameText reason(""); // of an error that is shown elsewhere
    try {
        co_return co_await step;
    } catch (const OperationCanceled&) {
        reason = Text::NetworkDisconnected;
    } catch (const HubException& error) {
        reason = Explain(error);
    } catch (const RpcException& error) {
        // Codes that the filter shows keep the empty reason, so the player does not see two
        // messages for one error.
        if (!ErrorHandlingFilter::Shows(error.StatusCode()))
            reason = Explain(error);
    } catch (...) {
        Scheduler::ReportUnobserved(std::current_exception());
    }
    Leave(std::move(reason));
    throw OperationCanceled();
}

// Ends the connection silently: `Client` is null before the disconnect, so the watcher ignores it.
// Leave keeps `Client` set, because there the watcher is meant to react.
void MultiConnectionHolderModule::Close() {
    IsConnecting = false;
    if (const auto client = std::exchange(Client, nullptr))
        client->Disconnect();
}

void MultiConnectionHolderModule::Leave(GameText reason) {
    // The first reason wins; later failures of the same loss do not replace it.
    if (!IsAlive() || !IsConnecting || _reason)
        return;
    _reason = std::move(reason);
    // The rest follows in WaitDisconnectAsync, which shows the reason and goes back or, in a live,
    // continues offline.
    Client->Disconnect();
}

Task<> MultiConnectionHolderModule::BackSceneAsync() {
    // A raid room returns to the choice of bosses with its event; other rooms return to the room
    // list.
    if (GetRaidBossMaster())
        return SceneManager::BackToAsync<RaidBossSelectPresenter>(
            [event = EventMaster](RaidBossSelectPresenter& screen) { return screen.InitializeAsync(event, true); });
    return SceneManager::BackToAsync<MultiRoomSelectPresenter>();
}

void MultiConnectionHolderModule::SendResult(MultiLiveResult result) {
    // Stored before it is sent, because ContinueOffline sends it again if the connection fails.
    _ownResult = std::move(result);
    SendResultAsync().Forget();
}

Task<> MultiConnectionHolderModule::SendResultAsync() {
    const auto client = Client;
    try {
        co_return co_await client->SendResultAsync(*_ownResult);
    } catch (const RpcException&) {
        // Without this result the room would not end for the player.
    }
    // If the watcher noticed the loss first, it has already switched to the mock and sent the
    // result there.
    if (!IsAlive() || Client != client)
        co_return;
    IsConnecting = false;
    client->Disconnect();
    ContinueOffline();
}

// ---- players and events

const RoomUser* MultiConnectionHolderModule::GetUser(int64_t userId) const {
    const int index = GetUserIndex(userId);
    // Points into `Users`, so it holds only until the list changes.
    return index < 0 ? nullptr : &Users[size_t(index)];
}

int MultiConnectionHolderModule::GetUserIndex(int64_t userId) const {
    return Zarodor::Extensions::FirstIndexOf(Users, [=](const RoomUser& user) { return user.Id == userId; });
}

bool MultiConnectionHolderModule::IsRoomOwner() const {
    // Ownership is worked out from the list. Of two players who joined at 10:01 and 10:03 the
    // first is the owner, and once that player is removed the second takes over. An empty list has
    // no owner.
    const auto oldest = std::ranges::min_element(Users, {}, &RoomUser::JoinAt);
    return oldest != Users.end() && IsMe(*oldest);
}

RaidBossMaster::Row MultiConnectionHolderModule::GetRaidBossMaster() const {
    // Both the room and the event must match, so without either of them there is no boss.
    if (!EventMaster || !Master)
        return nullptr;
    return RaidBossMaster::FirstOrDefault(
        [this](auto& row) { return row->RoomId == Master->Id && row->EventId == EventMaster->Id; });
}

/// Forgets what the last round has left.
void MultiConnectionHolderModule::Listen() {
    // Without this, a rejoin on the same connection would leave two handlers for each event.
    for (Disposable& subscription : std::exchange(_subscriptions, {}))
        subscription.Dispose();
    Receiver->Reset();
    _chosenCharts.clear();
    _ownResult.reset();

    const auto on = [this](const auto& event, auto answer) { _subscriptions.push_back(event().Subscribe(answer)); };
    on(Receiver->OnJoin, [this](const RoomUser& user) { AddOrUpdate(user); });
    on(Receiver->OnLeave, [this](int64_t userId) { OnUserLeft(userId); });
    on(Receiver->OnPrivateRoomOpened, [this] {
        // A public room has no such data.
        if (PrivateRoomInfo)
            PrivateRoomInfo->IsOpened = true;
    });
    on(Receiver->OnBeginMusicSelect, [this] {
        _state = IsBattle() ? MultiLiveState::MusicSelectBattle : MultiLiveState::MusicSelect;
        // Scores of the previous song must not show up in the next one.
        PlayData.clear();
        SetPlaying(false);
    });
    // Only collected here, and a later choice by the same player replaces the earlier one.
    // SetCharts sorts them once everyone has chosen.
    on(Receiver->OnSelectDifficulty,
       [this](const auto& choice) { _chosenCharts[std::get<int64_t>(choice)] = std::get<std::vector<int>>(choice); });
    on(Receiver->OnAllUserDifficultySelected, [this](const auto& musicIds) { SetCharts(musicIds); });
    on(Receiver->OnBeginLive, [this](const MultiLiveStartResponse& live) {
        _state = MultiLiveState::Live;
        AssistStatuses = live.AssistStatuses;
        SetPlaying(true);
    });
    on(Receiver->OnReceiveLiveInfo,
       [this](const auto& info) { PlayData[std::get<int64_t>(info)] = {std::get<ScoreData>(info)}; });
    // Replaces the running score with the final one and its rank. Only the own result changes the
    // phase; the others may still be playing.
    on(Receiver->OnFinishLive, [this](const auto& play) {
        const auto& [userId, result] = play;
        PlayData[userId] = {result.LiveFinishRequest.ScoreData, result.ClearRank};
        if (userId == Player::Data()->Profile->Id)
            _state = MultiLiveState::FinishLive;
    });
}

// A known player is replaced in place, so a repeated join makes no duplicate.
void MultiConnectionHolderModule::AddOrUpdate(const RoomUser& user) {
    if (const int index = GetUserIndex(user.Id); index >= 0)
        Users[size_t(index)] = user;
    else
        Users.push_back(user);
    MoveOwnUserToFront();
    ReportUsers();
}

void MultiConnectionHolderModule::OnUserLeft(int64_t userId) {
    // Once matched, players who leave stay in the list, so their entry can still be looked up
    // during and after the live.
    if (!_state.IsMatched && std::erase_if(Users, [=](const RoomUser& user) { return user.Id == userId; }))
        ReportUsers();
    if (!Client)
        return;
    // Sets no reason, so outside a live the watcher falls back to the text for a lost connection.
    if (userId == Player::Data()->Profile->Id)
        Client->Disconnect();
    else if (_state.IsNeedToAbort)
        Leave("Another player has left, so the song does not begin.");
}

void MultiConnectionHolderModule::SetPlaying(bool isPlaying) {
    for (RoomUser& user : Users)
        user.IsPlaying = isPlaying;
    // Reported once, after the flag is set for the whole list.
    ReportUsers();
}

/// Puts each player's charts into the order of play. A song that is played twice takes their charts of it in turn.
void MultiConnectionHolderModule::SetCharts(const std::vector<int>& sortedMusicIds) {
    Charts.clear();
    for (auto& [userId, chartIds] : _chosenCharts) {
        std::vector<ChartMaster::Row> chosen;
        // Ids without a chart in the master data are skipped.
        for (int id : chartIds)
            if (const auto chart = ChartMaster::GetOrDefault(id))
                chosen.push_back(chart);
        // Creates the entry even if nothing matches, so such a player gets an empty list.
        auto& charts = Charts[userId];
        // With songs in the order 7, 9, 7 and chosen charts a and b of song 7 and c of song 9, the
        // result is a, c, b. A song the player has no chart left for is passed over.
        for (int musicId : sortedMusicIds) {
            const auto chart = std::ranges::find_if(chosen, [=](auto& row) { return row->MusicPrimaryKey == musicId; });
            if (chart == chosen.end())
                continue;
            charts.push_back(*chart);
            // Taken out, so that the next turn of the same song finds the player's other chart.
            chosen.erase(chart);
        }
    }
}

// Rotates instead of swapping, which keeps the others in order: A, B, own, C becomes own, A, B, C.
// Without the own user the list stays as it is.
void MultiConnectionHolderModule::MoveOwnUserToFront() {
    const auto own = std::ranges::find_if(Users, IsMe);
    if (own != Users.end())
        std::rotate(Users.begin(), own, own + 1);
}

} // namespace Zav
