#pragma once
#include "client/Namespace.h"
#include "framework/extensions/CollectionExtensions.h"
#include "framework/savedata/SaveData.h"

#include <span>

namespace Zav {

/// Where the player was on each tour.
class QuestMapSaveData : public Zarodor::SaveData::SaveData<QuestMapSaveData> {
  public:
    Zarodor::AutoInitializeDictionary<int, int> QuestMapIds; ///< the index of the selected block, by tour
    int LastSelectedQuestMapId = 0;

    // Both save at once.
    void SaveQuestMap(int mapId, int blockId);
    void RemoveOlds(std::span<const int> mapIds);

    void OnAfterDeserialize();

    FIELDS(LastSelectedQuestMapId, _mapIds, _blockIds)

  private:
    void Store();

    // The stored form of the dictionary.
    std::vector<int> _mapIds, _blockIds;
};

} // namespace Zav
