/*
 * Keeps the selected block of each tour and saves on every change, copying the dictionary into two
 * parallel lists for storage and refilling it from them after loading.
 */
#include "client/data/map/QuestMapSaveData.h"

TYPE_NAME(Zav::QuestMapSaveData)

namespace Zav {

void QuestMapSaveData::SaveQuestMap(int mapId, int blockId) {
    QuestMapIds[mapId] = blockId;
    Store();
}

void QuestMapSaveData::RemoveOlds(std::span<const int> mapIds) {
    for (int id : mapIds) {
        // The last choice must not outlive the record of its tour.
        if (LastSelectedQuestMapId == id)
            LastSelectedQuestMapId = 0;
        QuestMapIds.erase(id);
    }
    Store();
}

void QuestMapSaveData::Store() {
    _mapIds.clear();
    _blockIds.clear();
    for (const auto& [mapId, blockId] : QuestMapIds) {
        _mapIds.push_back(mapId);
        _blockIds.push_back(blockId);
    }
    Save();
}

void QuestMapSaveData::OnAfterDeserialize() {
    for (size_t i = 0; i < std::min(_mapIds.size(), _blockIds.size()); ++i)
        QuestMapIds[_mapIds[i]] = _blockIds[i];
}

} // namespace Zav
