/*
 * Maintains the ids of read notices.
 */
#include "client/data/saves/InformationSaveData.h"

using namespace Zav;

TYPE_NAME(InformationSaveData)

void InformationSaveData::MarkAsRead(const std::vector<Information>& infoList) {
    // IsRead also sees ids added in this loop, so a notice listed twice is stored once.
    for (const Information& info : infoList)
        if (!IsRead(info))
            _readInformationIds.push_back(info.Id);
    Save();
}

// Needs the complete list: a notice missing from allInfo counts as unread afterwards.
void InformationSaveData::RemoveOld(const std::vector<Information>& allInfo) {
    std::erase_if(_readInformationIds,
                  [&](int64_t id) { return std::ranges::count(allInfo, id, &Information::Id) == 0; });
    Save();
}
