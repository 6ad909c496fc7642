/*
 * Acts as a second account through the real services: it logs in, obtains a room from matching,
 * connects to the room's hub and joins. From then on it is driven by events, as each phase the
 * receiver announces triggers the matching reply. The public fields song and score are read when a
 * reply is sent, so a test can change them between phases.
 */
#include "tests/support/RoomMate.h"

#include "client/api/ApiClient.h"
#include "shared/services/ILoginService.h"
#include "shared/services/IMatchingService.h"
#include "shared/services/IUserService.h"
#include "tests/localserver/TestClient.h"

namespace Zav {

RoomMate::RoomMate(const std::string& serverUrl) : _client(std::make_shared<TestClient>(serverUrl)) {}

// The id doubles as the mark of a finished login: it is set after the profile has arrived, and
// later calls return at once.
Task<> RoomMate::LogInAsync() {
    if (id)
        co_return;
    co_await ILoginService{_client}.CreateUserAndLoginAsync({}, "");
    const UserResponse user = co_await IUserService{_client}.GetFullUserInfoAsync();
    id = user.Profile->Id;
    _deckId = user.MainDeckId;
}

Task<> RoomMate::ConnectAsync(MatchingResponse matching) {
    // Subscribes before connecting, so that no early event of the room is missed. The handlers
    // look up hub only when they run, so it may still be null here.
    PlayAlong();
    hub = co_await HubClient<IMultiLiveHub>::ConnectAsync(ApiClient::CreateChannel(matching.RoomServerUrl, false),
                                                          receiver, matching.Token);
}

Task<> RoomMate::JoinAsync(std::string key) {
    co_await ReadRulesAsync(std::move(key));
    co_await EnterAsync();
}

Task<> RoomMate::ReadRulesAsync(std::string key) {
    co_await LogInAsync();
    _room = co_await IMatchingService{_client}.JoinPrivateRoomAsync(std::move(key));
}

// Needs the room that ReadRulesAsync stored, both for the connection and for the key.
Task<> RoomMate::EnterAsync() {
    co_await ConnectAsync(_room.Matching);
    co_await hub->JoinPrivateRoomAsync(_room.Info.Key, _room.Matching.Token);
    hub->Keep();
}

Task<> RoomMate::JoinPublicAsync(int roomId) {
    co_await LogInAsync();
    const auto matching = co_await IMatchingService{_client}.PublicMatchingAsync(roomId, 0);
    co_await ConnectAsync(matching);
    co_await hub->JoinPublicRoomAsync(matching.Token);
    hub->Keep();
}

void RoomMate::PlayAlong() {
    receiver->Reset();
    receiver->OnBeginMusicSelect().Subscribe([this] { SendToRoom(hub->SelectMusicAsync(song, song == 0, song == 0)); });
    receiver->OnBeginDifficultySelect().Subscribe([this](const auto& choice) {
        std::vector<int> charts;
        // Picks the first chart in the table for each chosen song. The result is used unchecked,
        // so every song on offer needs a chart.
        for (const auto& song : std::get<0>(choice))
            charts.push_back(
                ChartMaster::FirstOrDefault([&](auto& row) { return row->MusicPrimaryKey == song.MusicId; })->Id);
        SendToRoom(hub->SelectDifficultyAsync(charts));
        // Subscribed anew in each difficulty selection and used once, so the start data carries
        // the charts of that round.
        receiver->OnAllUserDifficultySelected().Take(1).Subscribe(
            [this, charts] { SendToRoom(hub->SendLiveStartDataAsync({.ChartIds = charts, .DeckId = _deckId})); });
    });
    receiver->OnBeginLive().Subscribe([this] { SendToRoom(hub->SendLiveInfoAsync(score)); });
    receiver->OnFinishLive().Take(1).Subscribe(
        [this](const auto&) { SendToRoom(hub->SendResultAsync({{.ScoreData = score}, ClearRank::Normal})); });
}

} // namespace Zav
