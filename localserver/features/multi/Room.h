#pragma once
#include "localserver/features/multi/MadeUpPlay.h"
#include "localserver/game/Guest.h"
#include "shared/live/MultiLiveHub.h"
#include "shared/masters/MultiRoomMaster.h"

namespace LocalServer {

/// A room of four, which lives in the server's memory only.
///
/// It has no timer. Whatever is due happens when one of its players calls, which each does every second at least.
class Room {
  public:
    static constexpr size_t Size = 4;

    enum class Phase { Waiting, Songs, Difficulties, Start, Live };

    struct Seat {
        RoomUser user; ///< `IsPlaying` from the choice of songs until the player has returned to the waiting room
        bool isMadeUp = false;
        DateTime heardAt; ///< the latest call; for a made-up player, when the next choice is due

        bool hasGreeted = false;

        // of the current round
        std::optional<MultiLiveSelectMusicInfo> song;
        std::vector<int> chartIds;
        std::optional<LiveStartRequest> start;
        bool hasBegun = false; ///< a score has arrived
        bool hasFever = false;
        MadeUpPlay play; ///< of a made-up player
        std::optional<MultiLiveResult> result;
    };

    Room(int number, PrivateRoomInfo info) : number(number), id(Format("multi {0}", number)), info(std::move(info)) {}

    const int number;     ///< rooms are numbered in the order of their creation
    const std::string id; ///< in the tickets
    PrivateRoomInfo info; ///< without a key for a public room
    Phase phase = Phase::Waiting;
    bool isOver = false;                     ///< a public room plays one round
    DateTime usedAt;                         ///< the last time that a player was there
    std::vector<Seat> seats;                 ///< the host first, made-up guests last
    std::set<int64_t> invited;               ///< players find the room, and made-up ones come by themselves
    std::map<int64_t, RoomUser> known;       ///< everybody who has a ticket
    std::set<int64_t> visitors;              ///< everybody who has been there
    std::map<int64_t, std::set<int>> stamps; ///< that they own

    bool IsPrivate() const { return !info.Key.empty(); }
    /// Whether made-up players come, and the song begins with the fourth.
    bool IsOpen() const { return !IsPrivate() || info.IsOpened || IsHostedByMadeUp(); }
    bool IsHostedByMadeUp() const { return !seats.empty() && seats.front().isMadeUp; }
    bool HasPlace(DateTime now) const;
    /// Players with a ticket who have not arrived yet.
    size_t CountComing(DateTime now) const;
    /// In a private room that everybody has left, a newcomer would wait for nobody. Who was there may come back.
    bool Admits(int64_t userId) const {
        return !seats.empty() || IsOpen() || visitors.empty() || visitors.contains(userId);
    }
    /// Whether one of the two has blocked the other.
    bool Blocks(const RoomUser& newcomer) const;
    bool IsEmpty() const;
    /// Keeps a place for a player who is about to come.
    void Reserve(RoomUser user, std::set<int> ownStamps, DateTime now);
    void AddMadeUp(RoomUser user, DateTime now);
    void Invite(const std::vector<int64_t>& userIds, DateTime now);

    // ---- what players call

    std::vector<RoomUser> Join(Guest& guest);
    /// Returns to the waiting room after a song.
    std::vector<RoomUser> ReJoin(Guest& guest);
    void Leave(Guest& guest);
    void SendStamp(Guest& guest, int stampId);
    void OpenToPublic(Guest& guest);
    void Begin(Guest& guest);
    void SelectSong(Guest& guest, int musicId, bool isDelegation, bool isRandomRoom);
    void SelectCharts(Guest& guest, const std::vector<int>& chartIds);
    void Prepare(Guest& guest, const LiveStartRequest& request);
    void Report(Guest& guest, const ScoreData& score);
    void ReportFever(Guest& guest);
    void Finish(Guest& guest, const MultiLiveResult& result);
    /// Lets everything happen that is due.
    void Act(Guest& guest);

  private:
    template <class Event, class... Args> void TellPlaying(Guest& guest, Event event, const Args&... arguments) {
        for (const Seat& seat : seats)
            if (seat.user.IsPlaying && !seat.isMadeUp)
                guest.Tell(seat.user.Id, event, arguments...);
    }
    /// Tells those who have already returned from a song that others still play.
    template <class Event, class... Args> void TellWaiting(Guest& guest, Event event, const Args&... arguments) {
        for (const Seat& seat : seats)
            if (!seat.user.IsPlaying && !seat.isMadeUp)
                guest.Tell(seat.user.Id, event, arguments...);
    }
    template <class Event, class... Args> void TellOthers(Guest& guest, Event event, const Args&... arguments) {
        for (const Seat& seat : seats)
            if (seat.user.Id != guest.userId && !seat.isMadeUp)
                guest.Tell(seat.user.Id, event, arguments...);
    }

    Seat* Find(int64_t userId);
    void Vacate(int64_t userId);
    std::vector<RoomUser> Sit(Guest& guest);
    /// The caller's seat. Refuses the call unless the player takes part in this phase.
    Seat& RequireSeat(Guest& guest, Phase required);
    void RequireOwner(Guest& guest) const;
    std::vector<RoomUser> List() const;
    MultiRoomMaster::Row Master() const { return MultiRoomMaster::GetByMatchingId(info.RoomId); }
    bool IsBattle() const { return Master()->Type == LiveType::SingleBattle; }
    /// Whether everybody has returned from the last song.
    bool IsNobodyPlaying() const {
        return std::ranges::none_of(seats, [](auto& seat) { return seat.user.IsPlaying; });
    }
    /// Whether all who take part have done something.
    template <class F> bool AllPlaying(F hasDone) const {
        return std::ranges::all_of(seats, [&](const Seat& seat) { return !seat.user.IsPlaying || hasDone(seat); });
    }

    void DisconnectSilent(Guest& guest);
    void FillWithMadeUp(Guest& guest);
    /// Who comes next, if anybody does.
    std::optional<int64_t> FindMadeUp(Guest& guest);
    void SendMadeUpStamp(Guest& guest, const Seat& seat, size_t occasion);
    void BeginRound(Guest& guest);
    void ChooseSong(Guest& guest, Seat& seat, int musicId, bool isDelegation);
    void DecideSongs(Guest& guest);
    void ChooseCharts(Guest& guest, Seat& seat, std::vector<int> chartIds);
    void OrderSongs(Guest& guest);
    void StartLive(Guest& guest);
    void TellMadeUpScores(Guest& guest, float share);
    void FollowFever(Guest& guest);
    void FinishMadeUp(Guest& guest);
    void EndRound(Guest& guest);

    std::vector<int> _songs;   ///< to play
    DateTime _nextMadeUp;      ///< comes then
    DateTime _deadline;        ///< of the phase; none when it is zero
    DateTime _feverFollows;    ///< when the made-up players' gauges are full; zero when they will not be
    bool _isFeverSure = false; ///< all gauges are full
    DateTime _begunAt;         ///< when the first score arrived
    float _share = 0;          ///< of the song that the leading player has played
};

/// A made-up player as the others in a room see them.
RoomUser MakeUpUser(Player& player, int64_t userId);

/// All rooms, by their ids.
struct Rooms {
    std::map<std::string, Room, std::less<>> byId;
    int last = 0;

    /// Also forgets the rooms that everybody has left for good.
    Room& Add(PrivateRoomInfo info, DateTime now);
    Room* FindByKey(const std::string& key);
    /// Whether somebody is in a room together with players.
    bool IsPlaying(int64_t userId) const;
};

} // namespace LocalServer
