/*
 * Fills a room with random players and plays the server's part by handing hub events straight to
 * `Receiver`, so that the screens of a room run without a connection. The roulette and result
 * mocks both begin with the plain one, which creates the client and seats the players; their
 * events then refer to those seats. Users are appended to the list, not replaced, so one of the
 * three is called, once, on a module whose room is still empty.
 */
#include "client/api/hubs/MockMultiLiveHub.h"
#include "client/data/player/Player.h"
#include "client/live/multi/MultiConnectionHolderModule.h"
#include "engine/core/Random.h"
#include "shared/masters/HonorMaster.h"

namespace Zav {
namespace {

constexpr int MockUserCount = 3;

// Copies the rows before the shuffle, so the order of the shared master list stays as it is.
template <class Row> std::vector<RowOf<Row>> Shuffled() {
    std::vector<RowOf<Row>> rows(Row::GetList().begin(), Row::GetList().end());
    Random::Shared().Shuffle(rows);
    return rows;
}

} // namespace

void MultiConnectionHolderModule::CreateMockUsers() {
    const auto& profile = *Player::Data()->Profile;
    Client = MockMultiLiveHub::Create(profile.Id, Receiver);
    // Added before the others because the rest of the module expects the local player at seat 0.
    Users.push_back({.Id = profile.Id,
                     .Name = profile.Nickname,
                     .Card = Player::GetProfileDisplayCard(),
                     .Honors = profile.Honors});
    std::vector<std::shared_ptr<Card>> cards;
    for (auto& [id, card] : Player::Data()->Cards())
        cards.push_back(card);
    // The ids run from 1 to 3, and the result mock relies on the same range for its friend
    // statuses.
    for (int id = 1; id <= MockUserCount; ++id) {
        const auto honors = Shuffled<HonorMaster>();
        RoomUser user{.Id = id, .Name = Format("モックユーザー{0}", id)};
        if (!cards.empty())
            user.Card = cards[size_t(Random::Shared().Int(0, int(cards.size())))];
        for (size_t i = 0; i < std::min<size_t>(honors.size(), 2); ++i)
            user.Honors.push_back(honors[i]->Id);
        Users.push_back(std::move(user));
    }
    // Reported after the loop, so subscribers hear of the full room once, as 4, and not of each
    // player in turn.
    ReportUsers();
}

void MultiConnectionHolderModule::CreateRouletteMock() {
    CreateMockUsers();
    // Takes one song per seat from the front of the chart list; the shuffle below only decides who
    // gets which. With fewer charts than players, the last seats choose nothing.
    std::vector<int> songs;
    for (const auto& chart : ChartMaster::GetList())
        if (songs.size() < Users.size())
            songs.push_back(chart->MusicPrimaryKey);
    Random::Shared().Shuffle(songs);
    for (size_t seat = 0; seat < songs.size(); ++seat)
        Receiver->Receive(HubFrame::Event(&IMultiLiveHubReceiver::OnSelectMusic, Users[seat].Id, songs[seat], false));
}

Task<> MultiConnectionHolderModule::StartResultMockAsync(std::shared_ptr<LiveResult> result) {
    constexpr float FriendRate = 0.7f;
    constexpr std::array States{FriendStatus::None, FriendStatus::Sent, FriendStatus::Pending, FriendStatus::Friend,
                                FriendStatus::FavoriteFriend};
    Random& random = Random::Shared();
    CreateMockUsers();
    result->FriendStatuses.clear();
    // The local player gets no entry. `Available` is true above the rate, so a draw of 0.8 gives
    // true and 0.5 gives false.
    for (int id = 1; id <= MockUserCount; ++id)
        result->FriendStatuses[id] = {.Status = States[size_t(random.Int(0, int(States.size())))],
                                      .Available = random.Float() > FriendRate};
    co_await Delay(1, DestroyToken());
    // Each call draws anew, so the counts are unrelated to each other, and the combo may exceed
    // the sum of the notes.
    const auto count = [&] { return random.Int(10, 600); };
    for (const RoomUser& user : Users) {
        const LiveFinishRequest play{.ScoreData = {.Score = random.Int(1000, 100000),
                                                   .MaxCombo = count(),
                                                   .PerfectCount = count(),
                                                   .GreatCount = count(),
                                                   .GoodCount = count(),
                                                   .BadCount = count(),
                                                   .MissCount = count()}};
        Receiver->Receive(HubFrame::Event(&IMultiLiveHubReceiver::OnFinishLive, user.Id,
                                          MultiLiveResult{play, ClearRank(random.Int(0, 6))}));
    }
    // Sent last, so that a listener already has the result of each player when it learns that the
    // round is over.
    Receiver->Receive(HubFrame::Event(&IMultiLiveHubReceiver::OnAllUserLiveEnded));
}

} // namespace Zav
