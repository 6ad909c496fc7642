// The DJ room: one for everybody. The first veteran is the DJ, all others are guests, and made-up guests are always
// there.
#include "localserver/game/Feature.h"
#include "localserver/game/Guest.h"
#include "localserver/game/OtherPlayers.h"
#include "localserver/game/Refusal.h"
#include "shared/live/DJSimulatorHub.h"
#include "shared/masters/CommonValueMaster.h"
#include "shared/masters/DJSimulatorMasters.h"
#include "shared/masters/HonorMaster.h"
#include "shared/services/IMatchingService.h"

namespace LocalServer {
namespace {

// A constant, so that all tickets lead to the same room.
constexpr const char* RoomId = "dj";
// An upper limit; a smaller roster gives fewer.
constexpr int MadeUpGuests = 20;
// Seats are counted from the middle outwards, in rows. Made-up guests leave the middle to real players.
constexpr int SeatsInRow = 25, MiddleSeats = 5, MadeUpInRow = 10;
// Valid animations are 0 to 3.
constexpr int LightStickAnimations = 4;
// Announced to the clients with the request. When the special begins depends on time alone.
constexpr int StampsWanted = 10;
// Seconds:
constexpr double FirstAsk = 10, AskInterval = 60, AskLength = 20, SpecialLength = 6, ClubInterval = 45;

/// The account that is the DJ; 0 before there is a veteran.
struct DJHost {
    static constexpr std::string_view Key = "DJHost";

    int64_t userId = 0;

    FIELDS(userId)
};

// The state of the room and its clock. Expect comes before Join, since Join admits nobody else;
// Act then moves the show along, and Close resets everything. Guests hold a numbered seat, whereas
// the DJ has none and is known by _hostId. News of guests goes to the DJ, and news of the show
// goes to all.
class DJRoom {
  public:
    /// Keeps a place for a player who is about to come.
    void Expect(Player& player, bool isHost) {
        // Happens for the first arrival, and again after Close has emptied the room.
        if (_seats.empty())
            FillWithMadeUp(player);
        if (isHost)
            _hostId = player.id;
        else
            _expected[player.id] = Describe(player.id, *player.data.Profile);
    }

    // Returns the seat number. The DJ gets 0 without taking a seat, and is told of all guests who
    // are already there.
    int Join(Guest& guest) {
        if (guest.userId == _hostId) {
            for (const auto& [number, seat] : _seats)
                Introduce(guest, seat);
            return 0;
        }
        // Needs an earlier Expect, which also supplied the name and card.
        const auto expected = _expected.find(guest.userId);
        Require(expected != _expected.end());
        // The old seat is kept, and the DJ is not told of a second arrival.
        if (const Seat* own = Find(guest.userId)) // the player has come back
            return own->user.Sequence;
        // Takes the lowest free number. With all made-up guests on 5 to 14 and 30 to 39, real
        // players get 0 to 4, then 15 to 29, then 40 onwards.
        int number = 0;
        while (_seats.contains(number))
            ++number;
        Seat& seat = _seats[number] = {.user = expected->second};
        seat.user.Sequence = number;
        Introduce(guest, seat);
        return number;
    }

    // Frees the seat for the next guest. The entry in _expected stays, so the player can join
    // again. The DJ has no seat, so the room goes on without one.
    void Leave(Guest& guest) {
        const Seat* seat = Find(guest.userId);
        if (!seat)
            return;
        // The pointer is invalid from here on, which is why the message takes the id from the
        // guest.
        _seats.erase(seat->user.Sequence);
        guest.Tell(_hostId, &Events::OnLeave, guest.userId);
    }

    void SetLightStick(Guest& guest, int color, int animation) {
        Seat* seat = Find(guest.userId);
        // Colour 0 is allowed here, although made-up guests are never given it.
        Require(seat && 0 <= color && color < CountColors() && 0 <= animation && animation < LightStickAnimations);
        ChangeLightStick(guest, *seat, color, animation);
    }

    // Accepts any existing stamp, not just the one that the room asks for, but its sender must
    // have a seat.
    void SendStamp(Guest& guest, int stampId) {
        Require(Find(guest.userId) && StampMaster::GetOrDefault(stampId));
        guest.Tell(_hostId, &Events::OnReceiveStamp, guest.userId, stampId);
    }

    void Close(Guest& guest) {
        Require(guest.userId == _hostId);
        // The message goes out before the connections are cut, and the DJ's is cut last. The reset
        // comes at the end because the steps before it still need _expected and _hostId; it also
        // clears the times, so the next room starts its schedule anew.
        guest.TellAll(&Events::OnRoomDestroy);
        for (const auto& [id, user] : _expected)
            guest.Disconnect(id);
        guest.Disconnect(_hostId);
        *this = {};
    }

    /// Lets everything happen that is due. Called every second by each player.
    void Act(Guest& guest) {
        const DateTime now = guest.now;
        // A default time means that the show has not begun. The first call starts the clock.
        if (_asksAt == DateTime()) {
            _asksAt = now.AddSeconds(FirstAsk);
            _clubAt = now.AddSeconds(ClubInterval);
        }
        // At most one of these steps happens in a call. Counted from the first call, a stamp is
        // asked for at 10 seconds, the special starts at 30 and ends at 36, and the next request
        // comes at 70. AskLength and SpecialLength together must stay below AskInterval for this
        // order to hold.
        if (_stampId == 0 && now >= _asksAt)
            AskForStamp(guest);
        else if (_stampId != 0 && now >= _answeredAt)
            ShowSpecial(guest);
        else if (_finishedAt != DateTime() && now >= _finishedAt) {
            // Cleared so that the end is announced once.
            _finishedAt = {};
            guest.TellAll(&Events::OnReceiveFinishSpecialAnimation);
        }
        // Runs on its own schedule, independent of the stamps.
        if (now >= _clubAt)
            ChangeClub(guest);
        // With five players calling each second, the made-up guests still move at most once a
        // second.
        if ((now - _movedAt).TotalSeconds() >= 1) { // however many players call
            _movedAt = now;
            MoveMadeUp(guest);
        }
    }

  private:
    using Events = IDJSimulatorHubReceiver;

    // The Sequence in user equals the seat's key in _seats, and Leave relies on that to erase it.
    struct Seat {
        DJSimulatorUser user;
        bool isMadeUp = false;
        // Remembered so that a DJ who joins later can be told the current state.
        int color = 0, animation = 0;
    };

    // Includes 0, so if the latest unit is 5 there are six values, 0 to 5.
    static int CountColors() { return GetValue(CommonValueType::AvailableLatestNormalUnitId) + 1; }
    static DJSimulatorUser Describe(int64_t id, const UserProfile& profile) {
        return {.Id = id, .Name = profile.Nickname, .Card = profile.ProfileCard};
    }

    // Gives null for the DJ and for players who have not joined. The pointer stays valid while
    // other seats come and go, as a map does not move its elements.
    Seat* Find(int64_t userId) {
        for (auto& [number, seat] : _seats)
            if (seat.user.Id == userId)
                return &seat;
        return nullptr;
    }

    /// Only the DJ sees the guests.
    void Introduce(Guest& guest, const Seat& seat) {
        guest.Tell(_hostId, &Events::OnJoin, seat.user);
        // Also a stick without a colour: the seat still shows that of the guest before.
        guest.Tell(_hostId, &Events::OnReceiveLightStickData, seat.user.Id, seat.color, seat.animation);
    }
    void ChangeLightStick(Guest& guest, Seat& seat, int color, int animation) {
        seat.color = color, seat.animation = animation;
        guest.Tell(_hostId, &Events::OnReceiveLightStickData, seat.user.Id, color, animation);
    }

    void FillWithMadeUp(Player& player) {
        Dice& dice = player.world.dice;
        auto roster = GetRoster(player.world);
        // The minimum keeps resize from growing a short roster, which would add ids of 0.
        roster.resize(std::min(roster.size(), size_t(MadeUpGuests)));
        for (int count = 0; const int64_t id : roster) {
            // Guest 0 gets seat 5 and guest 9 seat 14. Guest 10 starts the second row: 1 * 25 + 5
            // + 0 = 30.
            const int number = count / MadeUpInRow * SeatsInRow + MiddleSeats + count % MadeUpInRow;
            ++count;
            Seat& seat = _seats[number] = {.user = Describe(id, *GetProfile(player, id)),
                                           .isMadeUp = true,
                                           .color = dice.Between(1, CountColors() - 1),
                                           .animation = dice.Between(0, LightStickAnimations - 1)};
            seat.user.Sequence = number;
        }
    }

    void AskForStamp(Guest& guest) {
        _stampId = guest.world.dice.Pick(StampMaster::GetList().ToList())->Id;
        // Counted from the start of this request, not from the end of its special.
        _asksAt = guest.now.AddSeconds(AskInterval);
        _answeredAt = guest.now.AddSeconds(AskLength);
        guest.TellAll(&Events::OnReceiveStampChargeData, _stampId, StampsWanted);
    }
    void ShowSpecial(Guest& guest) {
        const auto dancers = DJSimulatorHostCharacterMaster::First()->ClothIds;
        guest.TellAll(&Events::OnReceiveStartSpecialAnimation, guest.world.dice.Pick(dancers));
        // Ends the request, which lets Act ask again once _asksAt is reached.
        _stampId = 0;
        _finishedAt = guest.now.AddSeconds(SpecialLength);
    }
    void ChangeClub(Guest& guest) {
        _clubAt = guest.now.AddSeconds(ClubInterval);
        const auto row = guest.world.dice.Pick(DJSimulatorHostClubSetListMaster::GetList().ToList());
        guest.TellAll(&Events::OnReceiveClubPreset, row->UnitId, row->GroupIndex);
    }
    // One random guest may send a stamp, and one, perhaps another, may change the light stick.
    void MoveMadeUp(Guest& guest) {
        constexpr int AnswerPercent = 70, StampPercent = 25, StickPercent = 30;
        Dice& dice = guest.world.dice;
        // Pointers into the map are fine here, since no seat is added or removed before they are
        // used.
        std::vector<Seat*> madeUp;
        for (auto& [number, seat] : _seats)
            if (seat.isMadeUp)
                madeUp.push_back(&seat);
        if (madeUp.empty())
            return;
        const int64_t sender = dice.Pick(madeUp)->user.Id;
        // During a request 70% answer it. The remaining 30% reach the next branch, where a quarter
        // of them, 7.5% of all, send a random stamp. Without a request that chance is 25%.
        if (_stampId != 0 && dice.Chance(AnswerPercent))
            guest.Tell(_hostId, &Events::OnReceiveStamp, sender, _stampId);
        else if (dice.Chance(StampPercent))
            guest.Tell(_hostId, &Events::OnReceiveStamp, sender, dice.Pick(StampMaster::GetList().ToList())->Id);
        if (dice.Chance(StickPercent))
            ChangeLightStick(guest, *dice.Pick(madeUp), dice.Between(1, CountColors() - 1),
                             dice.Between(0, LightStickAnimations - 1));
    }

    int64_t _hostId = 0;
    // Entries outlive a guest's leaving and go when the room closes, which also uses them to
    // disconnect everybody.
    std::map<int64_t, DJSimulatorUser> _expected; ///< everybody who has a ticket
    std::map<int, Seat> _seats;                   ///< by number
    // 0 while there is no request, so no stamp may have the id 0.
    int _stampId = 0;                             ///< the one that the room asks for
    // A default value means not set.
    DateTime _asksAt, _answeredAt, _finishedAt, _clubAt, _movedAt;
};

DJRoom& GetRoom(World& world) { return world.Memory<DJRoom>(); }

bool IsHost(Player& player) { return player.SharedState<DJHost>().userId == player.id; }

// The room must expect the player before the ticket is used, or Join would refuse them.
MatchingResponse Enter(Player& player) {
    GetRoom(player.world).Expect(player, IsHost(player));
    return GiveRoomTicket(player, RoomId);
}

} // namespace

FEATURE(DJRoom) {
    feature.Answer(&IMatchingService::JoinDJSimulatorAsync, Enter);
    // The arguments are ignored: there is one room, and the guest's id tells who is coming.
    feature.AnswerGuest(&IDJSimulatorHub::JoinRoomAsync, [](Guest& guest, const std::vector<uint8_t>&, bool) {
        return GetRoom(guest.world).Join(guest);
    });
    feature.AnswerGuest(&IDJSimulatorHub::SendStampAsync,
                        [](Guest& guest, int stampId) { GetRoom(guest.world).SendStamp(guest, stampId); });
    feature.AnswerGuest(&IDJSimulatorHub::SendLightStickDataAsync, [](Guest& guest, int color, int animation) {
        GetRoom(guest.world).SetLightStick(guest, color, animation);
    });
    feature.AnswerGuest(&IDJSimulatorHub::DestroyRoomAsync, [](Guest& guest) { GetRoom(guest.world).Close(guest); });
    // The pings are the room's clock. While nobody sends them, neither requests nor club changes
    // happen.
    feature.AnswerGuest(&IDJSimulatorHub::PingAsync, [](Guest& guest) { GetRoom(guest.world).Act(guest); });
    feature.OnGuestLeft<IDJSimulatorHub>([](Guest& guest) { GetRoom(guest.world).Leave(guest); });

    // The number tells the client whether the player is the DJ (1) or a guest.
    feature.Notify(NotificationType::DJSimulatorMulti, [](Player& player) { return IsHost(player) ? 1 : 2; });
    feature.On<AccountDeleted>([](Player& player, auto&) {
        if (IsHost(player))
            player.SharedState<DJHost>().userId = 0; // the next veteran takes over
    });
    feature.On<VeteranPrepared>([](Player& player, const VeteranPrepared&) {
        // A host who is already set keeps the role, so later veterans become guests.
        if (auto& host = player.SharedState<DJHost>(); host.userId == 0)
            host.userId = player.id;
    });
}

} // namespace LocalServer
