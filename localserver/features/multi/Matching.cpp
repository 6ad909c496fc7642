// Leads players into rooms.
#include "engine/core/Text.h"
#include "localserver/features/events/EventFeature.h"
#include "localserver/features/friends/Friends.h"
#include "localserver/features/multi/Room.h"
#include "localserver/features/multi/RoomEntered.h"
#include "localserver/game/Feature.h"
#include "localserver/game/OtherPlayers.h"
#include "shared/masters/EventSpecificBonusMaster.h"
#include "shared/player/DeckParameterDetail.h"
#include "shared/services/IMatchingService.h"

namespace LocalServer {
namespace {

constexpr int MostHosts = 2;      ///< made-up friends who have a room open ...
constexpr int FriendRoomId = 100; ///< ... of this kind

// The hub of the stream reads the same Rooms from the world, which is how a room filled here is
// found again there.
Rooms& GetRooms(Player& player) { return player.world.Memory<Rooms>(); }

// Refuses a deck whose power the room does not accept. The event's bonus counts only in a
// SingleBattle room, and a player without a deck is tested with a power of 0.
void CheckDeckPower(Player& player, const MultiRoomMaster& room, int eventId) {
    const auto bonus = room.Type == LiveType::SingleBattle ? EventSpecificBonusMaster::GetOrDefault(eventId) : nullptr;
    const auto deck = player.data.MainDeck();
    const int power =
        deck ? deck->GetParameterDetail(player.data, bonus.get(), nullptr, deck->GetClubEffectItems(player.data)).Total
             : 0;
    Require(room.CanJoin(power));
}

void CheckRoom(Player& player, int roomId, int eventId) {
    const auto room = MultiRoomMaster::GetByMatchingId(roomId);
    // An eventId of 0 stands for no event and skips the test of the term.
    if (eventId != 0 && !EventMaster::Get(eventId)->IsOpeningTerm(player.now))
        throw Refusal(ApiStatusCode::TermsNotValid);
    CheckDeckPower(player, *room, eventId);
}

// Builds what the room shows of the player and emits RoomEntered on each call, even when the
// result is only used to test for blocks. Match and a successful Join therefore emit it twice, the
// second time through LetIn.
RoomUser Describe(Player& player) {
    const UserProfile& profile = *player.data.Profile;
    const auto deck = player.data.MainDeck();
    RoomUser user{.Id = player.id,
                  .Name = profile.Nickname,
                  .Card = profile.ProfileCard,
                  .Honors = profile.MultiHonors.empty() ? profile.Honors : profile.MultiHonors,
                  .MainCardIds = deck ? deck->MainCardIds() : std::vector<int>(),
                  .MatchmakingBlockList = profile.MatchingBlockList};
    // Without a profile card the first main card of the deck stands in. If there is no deck
    // either, the card stays unset.
    if (!user.Card && !user.MainCardIds.empty())
        user.Card = player.data.Cards()[user.MainCardIds.front()];
    player.Emit(RoomEntered{user});
    return user;
}

// The last step of matching, creating and joining alike. The place is reserved before the ticket
// is given, so the ticket leads to a room that already expects the player.
MatchingResponse LetIn(Player& player, Room& room) {
    room.Reserve(Describe(player), player.data.Inventory.Stamps, player.now);
    return GiveRoomTicket(player, room.id);
}

/// The room that has waited for longest, or a new one.
MatchingResponse Match(Player& player, int roomId, int eventId) {
    // Comes first so that a refused player neither emits RoomEntered nor leaves a new room behind.
    CheckRoom(player, roomId, eventId);
    auto& rooms = GetRooms(player);
    const RoomUser user = Describe(player);
    const auto master = MultiRoomMaster::GetByMatchingId(roomId);
    // An ordinary room that was private has the event of its day, which players who look for one do not name.
    const bool isOrdinary = master->Type == LiveType::Single && !master->IsRaidRoom;
    // Keeps the fitting room with the lowest number: if 7, 3 and 5 fit and are met in that order,
    // 7 gives way to 3, and 5 changes nothing. A private room takes part only once it has been
    // opened. For a battle or raid room the event must match exactly.
    Room* found = nullptr;
    for (auto& [id, room] : rooms.byId)
        if ((!room.IsPrivate() || room.info.IsOpened) && room.info.RoomId == roomId &&
            (isOrdinary || room.info.EventId == eventId) && room.HasPlace(player.now) && !room.Blocks(user) &&
            (!found || room.number < found->number))
            found = &room;
    return LetIn(player, found ? *found : rooms.Add({.RoomId = roomId, .EventId = eventId}, player.now));
}

// ---- private rooms

std::string MakeKey(Player& player) {
    // Rolls until the key belongs to no room, because Join and Invite find a room by its key
    // alone. The number is padded to six digits, so 42 becomes 000042.
    for (;;) {
        const std::string key = Format("{0:D6}", player.world.dice.Between(0, 999999));
        if (!GetRooms(player).FindByKey(key))
            return key;
    }
}

PrivateRoomResponse Create(Player& player, const PrivateRoomRequest& request) {
    const int most = GetValue(CommonValueType::PrivateRoomCommentMaxLength);
    // Trimming only serves to refuse a blank comment. The length is measured with the outer
    // spaces, since the comment is stored as it was sent.
    Require(!Trim(request.Comment).empty() && int(CountUnits(request.Comment)) <= most,
            ApiStatusCode::StringLengthNotCorrect);
    // Must stay ahead of Add, or a refusal would leave an empty room behind.
    CheckRoom(player, request.RoomId, request.EventId);
    Room& room = GetRooms(player).Add({.Key = MakeKey(player),
                                       .RoomId = request.RoomId,
                                       .EventId = request.EventId,
                                       .Comment = request.Comment,
                                       .IsFairUse = request.IsFairUse,
                                       .IsManualRoom = request.IsManualRoom,
                                       .IsRandomRoom = request.IsRandomRoom},
                                      player.now);
    // The creator gets a seat and a ticket in the same way as those who join later.
    return {room.info, LetIn(player, room)};
}

PrivateRoomResponse Join(Player& player, const std::string& key) {
    Room* room = GetRooms(player).FindByKey(key);
    Require(room != nullptr, ApiStatusCode::PrivateRoomPasswordIncorrect);
    // The order matters: Describe emits an event, so it runs only once the room has a place and
    // admits the player. An unknown key has been answered above with a status of its own.
    Require(room->HasPlace(player.now) && room->Admits(player.id) && !room->Blocks(Describe(player)),
            ApiStatusCode::PrivateRoomCannotJoin);
    return {room->info, LetIn(player, *room)};
}

void Invite(Player& player, const std::vector<int64_t>& userIds, const std::string& key) {
    Room* room = GetRooms(player).FindByKey(key);
    // Only someone the room already knows may invite others to it.
    Require(room && room->known.contains(player.id) && !userIds.empty());
    // All ids are tested before the room is touched, so one unknown id refuses the whole list and
    // nobody is invited.
    for (const int64_t userId : userIds)
        Require(UserExists(player, userId));
    room->Invite(userIds, player.now);
}

/// Two of a player's made-up friends have a room open.
void OpenHostedRooms(Player& player) {
    auto& rooms = GetRooms(player);
    int hosts = 0;
    // The count is raised last in the condition, so only made-up friends add to it: the first two
    // pass and the third makes it 3 and is skipped. Friends whose room is already open count too,
    // which keeps repeated searches from opening more and more rooms.
    for (const auto& [userId, status] : player.State<Friends>().byUser) {
        if (!IsMadeUp(userId) || (status != FriendStatus::Friend && status != FriendStatus::FavoriteFriend) ||
            ++hosts > MostHosts)
            continue;
        const bool isOpen = std::ranges::any_of(rooms.byId, [&](const auto& entry) {
            const Room& room = entry.second;
            return room.invited.contains(player.id) && room.IsHostedByMadeUp() && room.seats.front().user.Id == userId;
        });
        if (isOpen)
            continue;
        const auto profile = GetProfile(player, userId);
        Room& room =
            rooms.Add({.Key = MakeKey(player), .RoomId = FriendRoomId, .Comment = profile->Comment}, player.now);
        // The friend enters before anyone else, because the first seat is read as the host's, both
        // in the test above and in Search. The invitation below is what makes Search list the
        // room.
        room.AddMadeUp(MakeUpUser(player, userId), player.now);
        room.invited.insert(player.id);
    }
}

std::vector<PrivateRoomInvitation> Search(Player& player) {
    // Has to be done before the loop, as it can add rooms to the map that the loop walks through.
    OpenHostedRooms(player);
    std::vector<PrivateRoomInvitation> invitations;
    for (auto& [id, room] : GetRooms(player).byId)
        if (room.invited.contains(player.id) && !room.seats.empty() && room.HasPlace(player.now)) {
            // The loop's condition has ruled out a room without seats, so there is a first one to
            // read. The host need not be a friend: someone missing from the list is reported with
            // the status None.
            const int64_t host = room.seats.front().user.Id;
            const auto& friends = player.State<Friends>().byUser;
            const auto status = friends.find(host);
            const auto profile = GetProfile(player, host);
            profile->LastLoginAt = player.now; // whoever has a room open is here
            invitations.push_back(
                {profile, status == friends.end() ? FriendStatus::None : status->second, room.info.Key});
        }
    return invitations;
}

} // namespace

// These answers go no further than a reserved place and a ticket. The player takes the seat when
// the stream calls the hub.
FEATURE(Matching) {
    feature.Answer(&IMatchingService::PublicMatchingAsync, Match);
    feature.Answer(&IMatchingService::CreatePrivateRoomAsync, Create);
    feature.Answer(&IMatchingService::JoinPrivateRoomAsync, Join);
    feature.Answer(&IMatchingService::InvitePrivateRoomAsync, Invite);
    feature.Answer(&IMatchingService::SearchFriendRoomAsync, Search);
    // The end of the stream tells the room that the player has left.
    feature.Answer(&IMatchingService::ReportMatchingRoomExitAsync, [](Player&) {});
}

} // namespace LocalServer
