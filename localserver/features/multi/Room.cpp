/*
 * Takes a room from gathering players through song choice, difficulty choice, preparation and the
 * live, and back to waiting. Calls such as SelectSong, Prepare and Finish record what a player did
 * in that player's seat; Act then moves the phase on when the playing seats are ready or the
 * deadline has passed. Made-up players sit in the same list as real ones, and their choices,
 * scores and stamps are produced while a real player's call is handled. The order of the seats
 * carries meaning, as the front one is the host. Rooms owns the rooms and drops those that have
 * long been without players.
 */
#include "localserver/features/multi/Room.h"

#include "localserver/features/live/SoloLive.h"
#include "localserver/features/multi/RoomEntered.h"
#include "localserver/game/OtherPlayers.h"
#include "localserver/game/Refusal.h"
#include "shared/masters/ChartMaster.h"
#include "shared/masters/MusicMixMaster.h"

#include <numeric>

namespace LocalServer {
namespace {

constexpr double SecondsBetweenMadeUp = 4;
// The players are told this time, while the server waits for Grace on top of it: 65 seconds in
// all.
constexpr double SecondsToChoose = 60;
constexpr double Grace = 5; ///< after a deadline, for choices that are on their way
// The first runs from the first accepted Prepare, the second from the first Finish. EndRound also
// uses the second as the pause before made-up players come again.
constexpr double SecondsToStart = 20, SecondsToFinish = 30;
constexpr double MostSilence = 20;
constexpr double SecondsToGreet = 1.5;
constexpr double SecondsToArrive = 15; ///< from the matching to the call that joins
constexpr int ScoreInterval = 500;     ///< milliseconds between two reports

/// The host is whoever joined first, so made-up guests join after everybody else.
constexpr DateTime JoinsLast = DateTime::Max();
// A made-up host has a real JoinAt and so is not a guest, which is why Vacate and EndRound leave
// it in its seat.
bool IsMadeUpGuest(const Room::Seat& seat) { return seat.user.JoinAt == JoinsLast; }

using Events = IMultiLiveHubReceiver;

/// How long a live lasts from its first note to its last, or a little less. A medley plays a part of each song.
double GetSeconds(std::span<const ChartMaster::Row> charts) {
    // Taken off the total: 130 seconds give 118, while a total of 12 or less counts as unknown and
    // gives Usual.
    constexpr double WithoutNotes = 12; // at the beginning and at the end
    constexpr double Usual = 50;        // for songs that no medley can play
    double seconds = 0;
    if (charts.size() == 1) {
        // For a single song, the end time of its last section serves as its length. Without such a
        // row the length is 0, which leads to Usual.
        const auto last = MusicMixMaster::GetOrDefault({charts[0]->MusicPrimaryKey, ChartSectionType::End});
        seconds = last ? last->EndTime : 0;
    } else {
        std::vector<MusicMaster::Row> songs;
        for (const auto& chart : charts)
            songs.push_back(chart->Music());
        // The parts' own durations are added up, wherever they lie in their songs: 0 to 40 and 30
        // to 70 make 80 seconds, of which 68 are returned.
        for (const auto& part : MusicMixMaster::CreateMixListWithHidden(songs))
            seconds += part->EndTime - part->StartTime;
    }
    return seconds > WithoutNotes ? seconds - WithoutNotes : Usual;
}

/// The stamps that made-up players send: on coming in, after a good song, after a bad one.
struct RoomGuests {
    static constexpr std::string_view Key = "RoomGuests";

    // Found by the player's nickname. The position of a stamp in the list is the Occasion on which
    // it is sent.
    struct Habit {
        std::string Name;
        std::vector<int> Stamps;

        FIELDS(Name, Stamps)
    };
    std::vector<Habit> Guests;
    // For made-up players whose name has no entry in Guests, in the same order.
    std::vector<int> Others;

    FIELDS(Guests, Others)
};
// The values are indices into the stamp lists, so their order has to match the settings.
enum Occasion { Coming, GoodSong, BadSong };

} // namespace

// JoinAt stays unset, because AddMadeUp decides it. The ordinary honors fill in when there are
// none for multiplayer, and a player without a main deck has no cards to show.
RoomUser MakeUpUser(Player& player, int64_t userId) {
    const UserResponse data = GetUser(player, userId);
    const auto deck = data.MainDeck();
    return {.Id = userId,
            .Name = data.Profile->Nickname,
            .Card = data.Profile->ProfileCard,
            .Honors = data.Profile->MultiHonors.empty() ? data.Profile->Honors : data.Profile->MultiHonors,
            .MainCardIds = deck ? deck->MainCardIds() : std::vector<int>()};
}

/// The status with which the player's start of the song would be refused now, or 0.
int FindRefusal(Guest& guest, int64_t userId, const LiveStartRequest& request) {
    try {
        Player trial(userId, guest.world); // is not saved: all pay together
        // The real companions are collected in StartLive, so the id 0 is passed in their place.
        StartRoomLive(trial, request, {0});
        return 0;
    } catch (const Refusal& refusal) {
        return refusal.Code();
    }
}

// ---- places

size_t Room::CountComing(DateTime now) const {
    // A reservation made at second 100 counts until just before second 115. Whoever has a seat is
    // left out, or they would take two places in HasPlace.
    return size_t(std::ranges::count_if(known, [&](const auto& entry) {
        return entry.second.JoinAt.AddSeconds(SecondsToArrive) > now &&
               std::ranges::find(seats, entry.first, [](const Seat& seat) { return seat.user.Id; }) == seats.end();
    }));
}

// Reserved places count like taken ones: two seated and one on the way leave room for one more,
// three and one do not.
bool Room::HasPlace(DateTime now) const {
    return phase == Phase::Waiting && !isOver && seats.size() + CountComing(now) < Size;
}

// Both lists are searched, since either side may have done the blocking. FindMadeUp passes a
// newcomer with nothing but an id, so there the lists of the seated players decide.
bool Room::Blocks(const RoomUser& newcomer) const {
    const auto contains = [](const std::vector<int64_t>& list, int64_t id) { return std::ranges::count(list, id) > 0; };
    return std::ranges::any_of(seats, [&](const Seat& seat) {
        return contains(seat.user.MatchmakingBlockList, newcomer.Id) ||
               contains(newcomer.MatchmakingBlockList, seat.user.Id);
    });
}

// Made-up players do not count, so a room with a made-up host and nobody else is empty, as is one
// without seats.
bool Room::IsEmpty() const { return std::ranges::all_of(seats, &Seat::isMadeUp); }

// Must come before Join, because Sit refuses players who are not in `known`. Reserving again
// replaces the entry and renews the time to arrive.
void Room::Reserve(RoomUser user, std::set<int> ownStamps, DateTime now) {
    user.JoinAt = now;
    stamps[user.Id] = std::move(ownStamps);
    known[user.Id] = std::move(user);
}

// In a room without seats the made-up player becomes the host and gets a real joining time.
// Otherwise it goes to the back, where Sit will put real players ahead of it. The time in heardAt
// lies ahead and is when it greets.
void Room::AddMadeUp(RoomUser user, DateTime now) {
    user.JoinAt = seats.empty() ? now : JoinsLast;
    seats.push_back({.user = std::move(user), .isMadeUp = true, .heardAt = now.AddSeconds(SecondsToGreet)});
}

void Room::Invite(const std::vector<int64_t>& userIds, DateTime now) {
    invited.insert(userIds.begin(), userIds.end());
    // Even an invited made-up player lets a few seconds pass before coming.
    _nextMadeUp = now.AddSeconds(SecondsBetweenMadeUp);
}

std::vector<RoomUser> Room::List() const {
    std::vector<RoomUser> users;
    for (const Seat& seat : seats)
        users.push_back(seat.user);
    return users;
}

// The pointer leads into the vector, so it must not be used after seats have been added or
// removed.
Room::Seat* Room::Find(int64_t userId) {
    const auto seat = std::ranges::find(seats, userId, [](const Seat& seat) { return seat.user.Id; });
    return seat == seats.end() ? nullptr : &*seat;
}

/// Made-up guests leave with the last player.
void Room::Vacate(int64_t userId) {
    std::erase_if(seats, [=](const Seat& seat) { return seat.user.Id == userId; });
    // A made-up host stays behind, which keeps the room open to newcomers through
    // IsHostedByMadeUp.
    if (IsEmpty())
        std::erase_if(seats, IsMadeUpGuest);
}

// Being seated is not enough: a player who has returned with ReJoin while others still play has
// IsPlaying unset and is refused here.
Room::Seat& Room::RequireSeat(Guest& guest, Phase required) {
    Seat* seat = Find(guest.userId);
    Require(seat && seat->user.IsPlaying && phase == required);
    return *seat;
}

// The phase is Waiting again as soon as a live ends, while players keep IsPlaying until they
// return. Both are therefore checked, so that the host cannot begin a round without those still on
// their way back.
void Room::RequireOwner(Guest& guest) const {
    Require(IsPrivate() && !info.IsOpened && phase == Phase::Waiting && !seats.empty() &&
            seats.front().user.Id == guest.userId && IsNobodyPlaying());
}

// Giving up the old seat first also frees its place in a full room. A host who reconnects this way
// moves behind the other real players, and the next seat becomes the host.
std::vector<RoomUser> Room::Join(Guest& guest) {
    Require(phase == Phase::Waiting, ApiStatusCode::PrivateRoomCannotJoin);
    // The player may be back before this server has noticed that the old connection is lost.
    Vacate(guest.userId);
    return Sit(guest);
}

std::vector<RoomUser> Room::Sit(Guest& guest) {
    const auto user = known.find(guest.userId);
    Require(user != known.end() && seats.size() < Size && Admits(guest.userId), ApiStatusCode::PrivateRoomCannotJoin);
    // Allows the player back into a private room that has emptied since, and tells FindMadeUp that
    // no place has to be kept any longer.
    visitors.insert(guest.userId);
    user->second.JoinAt = guest.now;
    // Goes before the first made-up guest, or to the end if there is none, so that the seats stay
    // in joining order.
    seats.insert(std::ranges::find_if(seats, IsMadeUpGuest), {.user = user->second, .heardAt = guest.now});
    // A pause that is still running is left alone, such as the longer one after a round. One that
    // is over starts anew, or a made-up player could appear at the same moment as this one.
    if (_nextMadeUp < guest.now)
        _nextMadeUp = guest.now.AddSeconds(SecondsBetweenMadeUp);
    TellOthers(guest, &Events::OnJoin, user->second);
    if (info.IsOpened) // perhaps since the player has read about the room
        guest.Tell(guest.userId, &Events::OnPrivateRoomOpened);
    return List();
}

std::vector<RoomUser> Room::ReJoin(Guest& guest) {
    Require(IsPrivate(), ApiStatusCode::PrivateRoomCannotJoin);
    Seat* seat = Find(guest.userId);
    if (!seat)
        return Sit(guest); // the connection was lost during the song, which the others may still play
    // From here on AllPlaying passes over this seat, so those still in the song do not wait for
    // it, and TellPlaying no longer reaches it.
    seat->user.IsPlaying = false;
    TellOthers(guest, &Events::OnJoin, seat->user);
    return List();
}

void Room::Leave(Guest& guest) {
    const Seat* seat = Find(guest.userId);
    if (!seat)
        return;
    // Before the live, a stake from BeginRound may be outstanding. Once the phase is Live, nothing
    // is repaid.
    if (seat->user.IsPlaying && phase != Phase::Live)
        RepayUnplayedRoomLive(guest.GetPlayer());
    // The entry itself stays, so that Sit still recognises the player on a later return.
    known[guest.userId].JoinAt = {}; // no place is kept
    Vacate(guest.userId);
    TellOthers(guest, &Events::OnLeave, guest.userId);
    if (IsEmpty() && phase != Phase::Waiting)
        EndRound(guest); // otherwise a made-up host would never let anybody in again
    // The others may have been waiting for this player alone, so the phase can move on at once.
    Act(guest);
}

// The set comes from Reserve. For a player without one, the lookup creates an empty set and the
// stamp is refused.
void Room::SendStamp(Guest& guest, int stampId) {
    Require(stamps[guest.userId].contains(stampId));
    guest.TellAll(&Events::OnReceiveStamp, guest.userId, stampId);
}

// Made-up players start to come after the usual pause, and the round then begins by itself with
// the fourth seat. EndRound closes the room again, so this holds for one round.
void Room::OpenToPublic(Guest& guest) {
    RequireOwner(guest);
    Require(!info.IsFairUse, ApiStatusCode::PrivateRoomCannotOpen);
    info.IsOpened = true;
    _nextMadeUp = guest.now.AddSeconds(SecondsBetweenMadeUp);
    guest.TellAll(&Events::OnPrivateRoomOpened);
}

void Room::Begin(Guest& guest) {
    RequireOwner(guest);
    Require(seats.size() > 1);
    const auto roster = GetRoster(guest.world);
    // With two seats taken, the loop adds the ids 0 and -1, numbered 1 and 2 in their names.
    // Replacing the ids lets the same roster entry be drawn twice without two seats sharing an id.
    for (int id = 0; seats.size() < Size; --id) {
        RoomUser user = MakeUpUser(guest.GetPlayer(), guest.world.dice.Pick(roster));
        user.Id = id;
        user.Name = Format("Stand-in {0}", 1 - id);
        AddMadeUp(std::move(user), guest.now);
        guest.TellAll(&Events::OnJoin, seats.back().user);
    }
    BeginRound(guest);
}

// ---- time

void Room::Act(Guest& guest) {
    // Set even when the room is empty, so that the time until Rooms::Add forgets it runs from the
    // last player's leaving.
    usedAt = guest.now;
    if (IsEmpty())
        return;
    // Has to come before DisconnectSilent, or a caller returning after a long gap would be cut off
    // by the very call that ends the silence.
    if (Seat* seat = Find(guest.userId))
        seat->heardAt = guest.now;
    DisconnectSilent(guest);
    const bool isOverdue = _deadline != DateTime() && guest.now >= _deadline;
    // Picks the seats to choose for: made-up ones whose moment has come and, after the deadline,
    // whoever is playing. The lambdas passed in skip seats that have chosen already.
    auto actMadeUp = [&](auto choose) {
        for (Seat& seat : seats)
            if (seat.user.IsPlaying && (isOverdue || (seat.isMadeUp && guest.now >= seat.heardAt)))
                choose(seat);
    };
    switch (phase) {
    case Phase::Waiting:
        return FillWithMadeUp(guest);
    case Phase::Songs:
        // A real player who missed the deadline gets a drawn song marked as a delegation, so it
        // does not compete with songs that others wished for. Made-up players with ids of 0 or
        // less delegate too, and the rest do so by chance. The song is drawn for the calling
        // player, whoever the seat belongs to.
        actMadeUp([&](Seat& seat) {
            if (!seat.song)
                ChooseSong(guest, seat, DrawSong(guest.GetPlayer(), info.IsFairUse),
                           !seat.isMadeUp || seat.user.Id <= 0 || guest.world.dice.Chance(25));
        });
        // Checked right after the choices above, so the last of them moves the phase on in the
        // same call.
        if (AllPlaying([](const Seat& seat) { return seat.song.has_value(); }))
            DecideSongs(guest);
        return;
    case Phase::Difficulties:
        actMadeUp([&](Seat& seat) {
            if (seat.chartIds.empty())
                ChooseCharts(guest, seat, DrawCharts(_songs, guest.world.dice));
        });
        if (AllPlaying([](const Seat& seat) { return !seat.chartIds.empty(); }))
            OrderSongs(guest);
        return;
    case Phase::Start:
        // There is no deadline here until somebody has prepared, so the phase cannot run out
        // before that.
        if (isOverdue || AllPlaying([](const Seat& seat) { return seat.isMadeUp || seat.start; }))
            StartLive(guest);
        return;
    case Phase::Live:
        // Comes before the check for the end, so that a fever now due is still announced to the
        // players.
        FollowFever(guest);
        if (isOverdue || AllPlaying([](const Seat& seat) { return seat.isMadeUp || seat.result; }))
            EndRound(guest);
    }
}

void Room::DisconnectSilent(Guest& guest) {
    for (const Seat& seat : seats)
        if (!seat.isMadeUp && seat.heardAt.AddSeconds(MostSilence) < guest.now)
            guest.Disconnect(seat.user.Id);
}

// A list that is too short means silence: with two stamps, nothing is sent after a bad song, whose
// index is 2.
void Room::SendMadeUpStamp(Guest& guest, const Seat& seat, size_t occasion) {
    const RoomGuests& habits = guest.world.Settings<RoomGuests>();
    const auto own = std::ranges::find(habits.Guests, seat.user.Name, &RoomGuests::Habit::Name);
    const auto& stamps = own == habits.Guests.end() ? habits.Others : own->Stamps;
    if (occasion < stamps.size())
        guest.TellAll(&Events::OnReceiveStamp, seat.user.Id, stamps[occasion]);
}

void Room::FillWithMadeUp(Guest& guest) {
    for (Seat& seat : seats)
        if (seat.isMadeUp && !seat.hasGreeted && guest.now >= seat.heardAt) {
            // The flag outlives the rounds, as BeginRound carries it over, so each made-up player
            // greets once per stay.
            seat.hasGreeted = true;
            SendMadeUpStamp(guest, seat, Coming);
        }
    if (isOver || IsEmpty())
        return;
    // If nobody is found, _nextMadeUp stays in the past and the next call tries again.
    if (guest.now >= _nextMadeUp && HasPlace(guest.now))
        if (const auto id = FindMadeUp(guest)) {
            _nextMadeUp = guest.now.AddSeconds(SecondsBetweenMadeUp);
            AddMadeUp(MakeUpUser(guest.GetPlayer(), *id), guest.now);
            guest.TellAll(&Events::OnJoin, seats.back().user);
        }
    // A closed private room does not start here, but waits for its owner to call Begin. After a
    // song, the round waits until the seated players have returned.
    if (IsOpen() && seats.size() == Size && IsNobodyPlaying())
        BeginRound(guest);
}

std::optional<int64_t> Room::FindMadeUp(Guest& guest) {
    const auto canCome = [this](int64_t id) { return IsMadeUp(id) && !Find(id) && !Blocks({.Id = id}); };
    // Other players need longer to come, so their places are kept.
    const auto awaited =
        std::ranges::count_if(invited, [this](int64_t id) { return !IsMadeUp(id) && !visitors.contains(id); });
    // With two seats taken, one awaited player still leaves a place for a made-up friend (2 + 1 <
    // 4), while two awaited players keep both.
    const auto friendToCome = std::ranges::find_if(invited, canCome);
    if (friendToCome != invited.end() && seats.size() + size_t(awaited) < Size)
        return *friendToCome;
    if (!IsOpen())
        return std::nullopt;
    const auto roster = GetRoster(guest.world);
    // The tries are limited because the whole roster may be seated or blocked. Draws can repeat,
    // so a suitable player may be missed and is then looked for on the next call.
    for (size_t tries = 0; tries < roster.size(); ++tries)
        if (const int64_t id = guest.world.dice.Pick(roster); canCome(id))
            return id;
    return std::nullopt;
}

// ---- a round

void Room::BeginRound(Guest& guest) {
    phase = Phase::Songs;
    _share = 0;
    _begunAt = {};
    _feverFollows = {};
    _isFeverSure = false;
    OrderedMap<int64_t, Stamina> voltages;
    for (Seat& seat : seats) {
        // Building the seat anew clears what belongs to the last round, such as song, charts,
        // start and result. A field that has to survive a round must be listed here.
        seat = {.user = std::move(seat.user),
                .isMadeUp = seat.isMadeUp,
                .heardAt = seat.heardAt,
                .hasGreeted = seat.hasGreeted};
        seat.user.IsPlaying = true;
        // For a made-up player heardAt is now the moment of its song choice, spread out so that
        // they do not choose all together.
        if (seat.isMadeUp)
            seat.heardAt = guest.now.AddSeconds(guest.world.dice.Between(2, 10));
        else if (IsBattle()) {
            Player& player = guest.GetPlayer(seat.user.Id);
            // A player who cannot pay the stake takes part all the same, and the voltage is
            // reported either way.
            if (player.CanSpendVoltage(1))
                StakeVoltage(player);
            voltages[player.id] = player.data.Staminas[StaminaCategory::Voltage];
        }
    }
    const DateTime deadline = guest.now.AddSeconds(SecondsToChoose);
    _deadline = deadline.AddSeconds(Grace);
    // Comes last because it reaches seats with IsPlaying set, which the loop has just done.
    TellPlaying(guest, &Events::OnBeginMusicSelect, deadline, voltages);
}

// Stores the choice without moving the phase on, which is left to Act. A second choice is refused.
void Room::SelectSong(Guest& guest, int musicId, bool isDelegation, bool isRandomRoom) {
    Seat& seat = RequireSeat(guest, Phase::Songs);
    Require(!seat.song);
    Player& player = guest.GetPlayer();
    // The given musicId is ignored, and the drawn song counts as a delegation.
    if (isRandomRoom)
        return ChooseSong(guest, seat, DrawSong(player, info.IsFairUse), true);
    Require(MusicMaster::Get(musicId)->IsOwnedBy(player.data, player.now));
    ChooseSong(guest, seat, musicId, isDelegation);
}

void Room::ChooseSong(Guest& guest, Seat& seat, int musicId, bool isDelegation) {
    seat.song = {seat.user.Id, musicId, isDelegation};
    TellPlaying(guest, &Events::OnSelectMusic, seat.user.Id, musicId, isDelegation);
}

void Room::DecideSongs(Guest& guest) {
    std::vector<MultiLiveSelectMusicInfo> candidates, wishes;
    for (const Seat& seat : seats)
        if (seat.song) {
            candidates.push_back(*seat.song);
            if (!seat.song->IsDelegation)
                wishes.push_back(*seat.song);
        }
    auto decided = candidates;
    // A medley plays what each seat chose. Otherwise one song is drawn, from the wishes if there
    // are any: one wish against three delegations is certain to be played.
    if (Master()->Type != LiveType::Medley)
        decided = {guest.world.dice.Pick(wishes.empty() ? candidates : wishes)};
    _songs.clear();
    for (const auto& song : decided)
        _songs.push_back(song.MusicId);

    phase = Phase::Difficulties;
    const DateTime deadline = guest.now.AddSeconds(SecondsToChoose);
    _deadline = deadline.AddSeconds(Grace);
    for (Seat& seat : seats)
        if (seat.isMadeUp)
            seat.heardAt = guest.now.AddSeconds(guest.world.dice.Between(8, 16)); // the wheel takes a while
    TellPlaying(guest, &Events::OnBeginDifficultySelect, decided, deadline, candidates);
}

void Room::SelectCharts(Guest& guest, const std::vector<int>& chartIds) {
    Seat& seat = RequireSeat(guest, Phase::Difficulties);
    // There must be as many charts as decided songs, and each chart has to belong to one of them.
    // Their order is not checked.
    Require(seat.chartIds.empty() && chartIds.size() == _songs.size() && std::ranges::all_of(chartIds, [&](int id) {
                return std::ranges::count(_songs, ChartMaster::Get(id)->MusicPrimaryKey) > 0;
            }));
    ChooseCharts(guest, seat, chartIds);
}

void Room::ChooseCharts(Guest& guest, Seat& seat, std::vector<int> chartIds) {
    seat.chartIds = std::move(chartIds);
    TellPlaying(guest, &Events::OnSelectDifficulty, seat.user.Id, seat.chartIds);
}

void Room::OrderSongs(Guest& guest) {
    // Slowest first: 180, 120 and 150 BPM are played as 120, 150, 180. Songs of equal speed keep
    // the order in which they were decided.
    std::ranges::stable_sort(_songs, {}, [](int id) { return MusicMaster::Get(id)->MusicBpm; });
    phase = Phase::Start;
    // The choosing time must not run on into the next phase, which gets its own deadline from the
    // first Prepare.
    _deadline = {};
    TellPlaying(guest, &Events::OnAllUserDifficultySelected, _songs);
}

void Room::Prepare(Guest& guest, const LiveStartRequest& request) {
    Seat& seat = RequireSeat(guest, Phase::Start);
    Require(!Master()->ForceAssistOff || request.AssistStatus == 0);
    // Only the songs are compared: a player who was too late to choose plays the usual difficulty.
    std::vector<int> songs;
    for (const int chartId : request.ChartIds)
        songs.push_back(ChartMaster::Get(chartId)->MusicPrimaryKey);
    // The order may differ, but a song decided twice has to appear twice.
    Require(std::ranges::is_permutation(songs, _songs));
    const auto refusal = ApiStatusCode(FindRefusal(guest, guest.userId, request));
    // Told as an event instead of a refused call. The start is not stored, so the seat does not
    // count as ready.
    if (refusal == ApiStatusCode::TermsNotValid)
        return guest.Tell(guest.userId, &Events::OnHandleError, refusal);
    Require(refusal == ApiStatusCode(), refusal);
    seat.start = request;
    // Later players do not extend the time.
    if (_deadline == DateTime())
        _deadline = guest.now.AddSeconds(SecondsToStart);
}

void Room::StartLive(Guest& guest) {
    std::vector<int64_t> absent;
    for (const Seat& seat : seats) {
        if (seat.isMadeUp || !seat.user.IsPlaying)
            continue;
        if (!seat.start) // too late
            guest.Disconnect(seat.user.Id);
        else if (FindRefusal(guest, seat.user.Id, *seat.start)) // the event has closed since
            guest.Tell(seat.user.Id, &Events::OnHandleError, ApiStatusCode::TermsNotValid);
        else
            continue;
        absent.push_back(seat.user.Id);
    }
    // Done after the loop, since Vacate erases from the seats that the loop walks through.
    std::ranges::for_each(absent, [this](int64_t userId) { Vacate(userId); });

    phase = Phase::Live;
    _deadline = {};
    MultiLiveStartResponse start{.DelayMilliseconds = ScoreInterval};
    for (Seat& seat : seats) {
        start.AssistStatuses[seat.user.Id] = seat.start ? seat.start->AssistStatus : 0;
        // The whole performance is fixed now. During the live, parts of it are read out according
        // to the share of the song that has been played.
        if (seat.isMadeUp)
            seat.play = MadeUpPlay::Make(seat.chartIds, Master()->Multiplier, guest.world.dice);
    }
    for (const Seat& seat : seats) {
        if (seat.isMadeUp || !seat.user.IsPlaying)
            continue;
        std::vector<int64_t> companions;
        for (const Seat& other : seats)
            if (&other != &seat && other.user.IsPlaying)
                companions.push_back(other.user.Id);
        Player& player = guest.GetPlayer(seat.user.Id);
        // This is the real start after the trials in FindRefusal. The start request is there,
        // because the first loop has removed the playing seats without one.
        start.PlayIdx = StartRoomLive(player, *seat.start, companions).PlayIdx;
        // Replaced for each player along with the stocks and PlayIdx, so everybody receives their
        // own, while the assist statuses are common to all.
        start.Voltages = {{player.id, player.data.Staminas[StaminaCategory::Voltage]}};
        start.Stocks = {{player.id, player.data.Stocks()}};
        guest.Tell(player.id, &Events::OnBeginLive, start);
    }
    // Sent after the removal, so it goes to those who remain in the live.
    for (int64_t userId : absent)
        TellPlaying(guest, &Events::OnLeave, userId);
    // Without a real player no score or result would arrive to end the live.
    if (IsEmpty())
        EndRound(guest);
}

void Room::Report(Guest& guest, const ScoreData& score) {
    Seat& seat = RequireSeat(guest, Phase::Live);
    // The exchange makes sure that this happens with the first score alone.
    if (!std::exchange(seat.hasBegun, true))
        ConfirmRoomLive(guest.GetPlayer());
    TellPlaying(guest, &Events::OnReceiveLiveInfo, guest.userId, score);

    std::vector<ChartMaster::Row> charts;
    for (int id : seat.start->ChartIds)
        charts.push_back(ChartMaster::Get(id));
    // The clock is shared, and starts with the first score from whichever player.
    if (_begunAt == DateTime())
        _begunAt = guest.now;
    // Notes that are played automatically are not counted, and neither are those after the last HP. Then the others go
    // on by the clock.
    auto share = float((guest.now - _begunAt).TotalSeconds() / GetSeconds(charts));
    const int notes = LiveCalculator::GetTotalNoteCount(GetPlayedCharts(charts), false);
    // Judged notes are more exact than the clock: 200 of 800 give a share of 0.25.
    if (seat.start->AssistStatus == 0 && score.Hp > 0 && notes > 0) {
        const EvaluationCounts counts = score.GetEvaluationCounts();
        share = float(std::accumulate(counts.begin(), counts.end(), 0)) / float(notes);
    }
    // The clock can run past the estimated length, and the share must not exceed the whole song.
    share = std::min(share, 1.0f);
    // Made-up scores follow the leading player. With 0.5 already told, a report at 0.4 from
    // somebody behind changes nothing, so the scores do not fall back.
    if (share > _share)
        TellMadeUpScores(guest, share);
}

void Room::TellMadeUpScores(Guest& guest, float share) {
    _share = share;
    for (const Seat& seat : seats)
        if (seat.isMadeUp)
            TellPlaying(guest, &Events::OnReceiveLiveInfo, seat.user.Id, seat.play.After(share));
}

void Room::ReportFever(Guest& guest) {
    Seat& seat = RequireSeat(guest, Phase::Live);
    // A repeated report ends here, so it neither rolls the dice again nor tells the others twice.
    if (std::exchange(seat.hasFever, true))
        return;
    const bool isFirst = std::ranges::count_if(seats, &Seat::hasFever) == 1;
    // If the chance fails, _feverFollows stays zero, the made-up gauges do not fill in this round
    // and the common fever does not come about while made-up players take part.
    if (isFirst && guest.world.dice.Chance(80))
        _feverFollows = guest.now.AddMilliseconds(guest.world.dice.Between(300, 2000));
    TellPlaying(guest, &Events::OnReceiveFeverAvailable, guest.userId);
    // The last missing gauge may be this one, so the common fever is announced without waiting for
    // the next Act.
    FollowFever(guest);
}

void Room::FollowFever(Guest& guest) {
    if (_isFeverSure)
        return;
    for (Seat& seat : seats)
        if (seat.isMadeUp && !seat.hasFever && _feverFollows != DateTime() && guest.now >= _feverFollows) {
            seat.hasFever = true;
            TellPlaying(guest, &Events::OnReceiveFeverAvailable, seat.user.Id);
        }
    // Act gets here too, so the fever can also become complete because a player without a full
    // gauge has left.
    _isFeverSure = AllPlaying([](const Seat& seat) { return seat.hasFever; });
    if (_isFeverSure)
        TellPlaying(guest, &Events::OnAllUserFeverAvailable);
}

void Room::Finish(Guest& guest, const MultiLiveResult& result) {
    Seat& seat = RequireSeat(guest, Phase::Live);
    // StartLive has cleared the deadline, so this is the first player to finish. The others now
    // have limited time, and the made-up players finish along with this one.
    if (_deadline == DateTime()) {
        _deadline = guest.now.AddSeconds(SecondsToFinish);
        FinishMadeUp(guest);
    }
    seat.result = result;
    TellPlaying(guest, &Events::OnFinishLive, guest.userId, result);
}

void Room::FinishMadeUp(Guest& guest) {
    if (_share < 1) // the players add up the scores that they were told
        TellMadeUpScores(guest, 1);
    for (const Seat& seat : seats)
        if (seat.isMadeUp)
            TellPlaying(guest, &Events::OnFinishLive, seat.user.Id, seat.play.Result());
}

void Room::EndRound(Guest& guest) {
    // Has to be sent before anything changes. Real players keep IsPlaying after it, until they
    // come back through ReJoin.
    TellPlaying(guest, &Events::OnAllUserLiveEnded);
    for (const Seat& seat : seats)
        if (seat.isMadeUp)
            SendMadeUpStamp(guest, seat, seat.play.misses > 0 ? BadSong : GoodSong);
    phase = Phase::Waiting;
    _deadline = {};
    isOver = !IsPrivate();
    info.IsOpened = false;
    // Real players, a made-up host and invited made-up guests stay. Those who merely filled the
    // room go.
    const auto stays = [this](const Seat& seat) { return !IsMadeUpGuest(seat) || invited.contains(seat.user.Id); };
    for (Seat& seat : seats) {
        if (!seat.isMadeUp)
            continue;
        seat.user.IsPlaying = false;
        // Players who are still on the result do not hear of this, as ReJoin will give them the
        // current list.
        if (stays(seat))
            TellWaiting(guest, &Events::OnJoin, seat.user);
        else
            TellWaiting(guest, &Events::OnLeave, seat.user.Id);
    }
    // Left until after the loop, which still needs the departing seats to announce them.
    std::erase_if(seats, std::not_fn(stays));
    _nextMadeUp = guest.now.AddSeconds(SecondsToFinish);
}

// ---- all rooms

Room& Rooms::Add(PrivateRoomInfo info, DateTime now) {
    constexpr double MinutesToReturn = 10;
    // A room counts as left for good after ten minutes without a real player. Until then, its
    // visitors can return.
    std::erase_if(byId, [&](const auto& entry) {
        return entry.second.IsEmpty() && entry.second.usedAt.AddMinutes(MinutesToReturn) < now;
    });
    // Numbers are not reused, so the id of a forgotten room does not lead to a newer one.
    ++last;
    Room& room = byId.try_emplace(Format("multi {0}", last), last, std::move(info)).first->second;
    // A new room has no seats yet. Without this time, the next Add would take it for long
    // abandoned and erase it.
    room.usedAt = now;
    return room;
}

// Public rooms are passed over. The pointer stays valid until Add erases the room, as a map does
// not move its entries.
Room* Rooms::FindByKey(const std::string& key) {
    for (auto& [id, room] : byId)
        if (room.IsPrivate() && room.info.Key == key)
            return &room;
    return nullptr;
}

// Made-up players are found as well, provided that a real player sits in the same room.
bool Rooms::IsPlaying(int64_t userId) const {
    return std::ranges::any_of(byId, [=](const auto& entry) {
        const Room& room = entry.second;
        return !room.IsEmpty() && std::ranges::any_of(room.seats, [=](auto& seat) { return seat.user.Id == userId; });
    });
}

} // namespace LocalServer
