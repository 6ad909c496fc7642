/*
 * Turns the flat columns of the map tables into lists: spot positions, walking paths, part names
 * and buttons. Numbered or parallel columns are read in order, and unused ones are recognised by a
 * zero point or an empty text.
 */
#include "shared/masters/MapMasters.h"

#include "engine/core/Random.h"
#include "framework/assetmanagement/MasterTable.h"
#include "shared/masters/CharacterMaster.h"

using namespace Shared;

MASTER(MapMaster)
MASTER(MapSpotMaster)
MASTER(MapEventMaster)
MASTER(MapMobBalloonMaster)
MASTER(MapMobMaster)
MASTER(MapObjectSpotMaster)
MASTER(MapObjectMaster)

namespace Shared {

std::vector<Vector2> MapSpotMaster::Positions() const {
    std::vector<Vector2> positions;
    for (Vector2 position :
         {Vector2{Position1X, Position1Y}, Vector2{Position2X, Position2Y}, Vector2{Position3X, Position3Y},
          Vector2{Position4X, Position4Y}, Vector2{Position5X, Position5Y}}) {
        // A zero point ends the list, so a position set after a gap is not returned, and a real
        // position cannot be exactly 0, 0.
        if (position == Vector2())
            break;
        positions.push_back(position);
    }
    return positions;
}

std::vector<RowOf<CharacterMaster>> MapEventMaster::Characters() const {
    return GetRows<CharacterMaster>(CharacterIds);
}

std::vector<Vector2> MapMobMaster::WayPoints() const {
    std::vector<Vector2> points{Position()};
    // Stops at the shorter list, as a point needs both coordinates.
    for (size_t i = 0; i < std::min(WayPointXs.size(), WayPointYs.size()); ++i) {
        const Vector2 point{WayPointXs[i], WayPointYs[i]};
        if (point == Vector2()) // the rest of the columns is unused
            break;
        points.push_back(point);
    }
    return points;
}

std::vector<std::string> MapMobMaster::GetRandomParts() const {
    std::vector<std::string> parts;
    for (size_t i = 0; i < PartNames.size(); ++i) {
        // A part without a count has one variant. Names keep the order of PartNames, because
        // callers expect the skeleton first.
        const int count = i < PartCounts.size() ? PartCounts[i] : 1;
        parts.push_back(Format("spine_mob_{0}_{1:00}", PartNames[i], Random::Shared().Int(1, count + 1)));
    }
    return parts;
}

std::vector<std::pair<std::string, std::string>> MapObjectMaster::GetButtonInfos() const {
    std::vector<std::pair<std::string, std::string>> buttons{
        {ButtonText1, ButtonHref1}, {ButtonText2, ButtonHref2}, {ButtonText3, ButtonHref3}};
    // Only the text decides: a link without a text is dropped, while a text without a link stays.
    std::erase_if(buttons, [](auto& button) { return button.first.empty(); });
    return buttons;
}

} // namespace Shared
