/*
 * Connects the calls of a player's stream to the room that the guest belongs to. The handlers of
 * the stream look that room up anew through guest.room in the world's Rooms, which matching has
 * filled before. The three ways to join end in the same Room::Join, while the later steps, from
 * choosing a song to sending the result, go through InRoom to a method of Room.
 */
#include "shared/live/MultiLiveHub.h"

#include "localserver/features/live/SoloLive.h"
#include "localserver/features/multi/Room.h"
#include "localserver/game/Feature.h"

namespace LocalServer {
namespace {

// Refuses the call if the room no longer exists, so callers get a valid reference without testing
// it.
Room& GetRoom(Guest& guest) {
    auto& rooms = guest.world.Memory<Rooms>().byId;
    const auto room = rooms.find(guest.room);
    Require(room != rooms.end(), ApiStatusCode::PrivateRoomCannotJoin);
    return room->second;
}

/// Answers a call with a method of the room, which then lets happen what has become due.
template <class R, class... Args> auto InRoom(R (Room::*method)(Guest&, Args...)) {
    // Captures the method but not the room, which may be gone by the next call. Arguments are
    // taken by value and moved on.
    return [method](Guest& guest, std::remove_cvref_t<Args>... arguments) -> R {
        Room& room = GetRoom(guest);
        // Only methods without a result are followed by Act. After the others, due events wait for
        // the next such call or ping.
        if constexpr (std::is_void_v<R>) {
            (room.*method)(guest, std::move(arguments)...);
            room.Act(guest);
        } else
            return (room.*method)(guest, std::move(arguments)...);
    };
}

std::vector<RoomUser> Join(Guest& guest) { return GetRoom(guest).Join(guest); }

} // namespace

FEATURE(MultiLiveHub) {
    using Hub = IMultiLiveHub;
    // The ticket that came with the stream has already been tested.
    feature.AnswerGuest(&Hub::JoinPublicRoomAsync, [](Guest& guest, auto&&) { return Join(guest); });
    feature.AnswerGuest(&Hub::CreatePrivateRoomAsync, [](Guest& guest, auto&&, auto&&) { return Join(guest); });
    feature.AnswerGuest(&Hub::JoinPrivateRoomAsync, [](Guest& guest, auto&&, auto&&) { return Join(guest); });
    feature.AnswerGuest(&Hub::ReJoinPrivateRoomAsync, InRoom(&Room::ReJoin));
    feature.AnswerGuest(&Hub::OpenPrivateRoomToPublicAsync, InRoom(&Room::OpenToPublic));
    feature.AnswerGuest(&Hub::SendStartMultiPlayAsync, InRoom(&Room::Begin));
    feature.AnswerGuest(&Hub::SendStampAsync, InRoom(&Room::SendStamp));
    feature.AnswerGuest(&Hub::SelectMusicAsync, InRoom(&Room::SelectSong));
    feature.AnswerGuest(&Hub::SelectDifficultyAsync, InRoom(&Room::SelectCharts));
    feature.AnswerGuest(&Hub::SendLiveStartDataAsync, InRoom(&Room::Prepare));
    feature.AnswerGuest(&Hub::SendLiveInfoAsync, InRoom(&Room::Report));
    feature.AnswerGuest(&Hub::SendFeverAvailableAsync, InRoom(&Room::ReportFever));
    feature.AnswerGuest(&Hub::SendResultAsync, InRoom(&Room::Finish));
    // Lets time pass in the room even while nobody sends anything else.
    feature.AnswerGuest(&Hub::PingAsync, [](Guest& guest) { GetRoom(guest).Act(guest); });
    feature.OnGuestLeft<Hub>([](Guest& guest) { GetRoom(guest).Leave(guest); });
    // A stake is left over if this server ended during a battle.
    feature.On<LoggedIn>([](Player& player, auto&) { RepayUnplayedRoomLive(player); });
}

} // namespace LocalServer
