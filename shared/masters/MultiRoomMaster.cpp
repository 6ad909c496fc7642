/*
 * Decides who may join a multiplayer room, finds the room for a matching key and chooses the room
 * type and title for an event.
 */
#include "shared/masters/MultiRoomMaster.h"

#include "framework/assetmanagement/MasterTable.h"
#include "shared/DefinedGameTextType.h"
#include "shared/masters/EventMaster.h"

using namespace Shared;

MASTER(MultiRoomMaster)

namespace Shared {

bool MultiRoomMaster::CanJoin(int deckPower) const {
    // An upper limit takes precedence, and the minimum is then ignored. With a limit of 50000, a
    // power of 49999 may join and 50000 may not.
    return UnderDeckPower > 0 ? deckPower < UnderDeckPower : deckPower >= MinimumDeckPower || MinimumDeckPower < 1;
}

MultiRoomMaster::Row MultiRoomMaster::GetByMatchingId(int id) {
    constexpr int WithoutAssists = 1; // one of the options
    // An exact row wins, so an id that is in the table is never split into room and options.
    if (const Row row = GetOrDefault(id))
        return row;
    // Without a row of its own, 301 becomes room 300 with option 1.
    const Row room = Get(id / 100 * 100);
    if (!(id % 100 & WithoutAssists))
        return room;
    // Changes a copy, because the row in the table is shared by everyone who looks it up.
    auto manual = std::make_shared<MultiRoomMaster>(*room);
    manual->ForceAssistOff = true;
    return manual;
}

std::vector<MultiRoomMaster::Row> MultiRoomMaster::GetNormalRoomList() {
    return Where([](auto& row) { return !row->IsRaidRoom; }).ToList();
}

LiveType MultiRoomMaster::GetEventMultiRoomType(const EventMaster* event) {
    const EventType type = event ? event->Type : EventType::None;
    return type == EventType::Bingo    ? LiveType::SingleBattle
           : type == EventType::Medley ? LiveType::Medley
                                       : LiveType::Single;
}

std::string MultiRoomMaster::GetMultiRoomTitle(LiveType type, bool isEventClosed) {
    // A closed event hides the live type.
    return ToText(isEventClosed                    ? DefinedGameTextType::EventClosed
                  : type == LiveType::SingleBattle ? DefinedGameTextType::BattleLive
                  : type == LiveType::Medley       ? DefinedGameTextType::MultiMedleyLive
                                                   : DefinedGameTextType::MultiLive);
}

std::string MultiRoomMaster::GetTexturePath() const {
    return Format("ondemand/multi_room_banner/multi_room_banner_{0:00}.png", Id);
}

} // namespace Shared
