/*
 * Tracks which sound packs the player has looked at; a pack is new while its id is missing from
 * the saved set.
 */
#include "client/data/saves/LiveSEPackSaveData.h"

TYPE_NAME(Zav::LiveSEPackSaveData)

namespace Zav {

bool LiveSEPackSaveData::HasNewLiveSEPack(const std::vector<int>& packIds) const {
    return std::ranges::any_of(packIds, [this](int id) { return !_checkedPackIds.contains(id); });
}

void LiveSEPackSaveData::MarkAsRead(const std::vector<int>& packIds) {
    _checkedPackIds.insert(packIds.begin(), packIds.end());
    Save();
}

} // namespace Zav
