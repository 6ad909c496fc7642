#pragma once
#include "client/Namespace.h"
#include "framework/savedata/SaveData.h"
#include "shared/outgame/Information.h"

#include <set>

namespace Zav {

/// The notices that the player has read on this device.
class InformationSaveData : public Zarodor::SaveData::SaveData<InformationSaveData> {
  public:
    std::set<int64_t> ReadInformationIds() const { return {_readInformationIds.begin(), _readInformationIds.end()}; }
    bool IsRead(const Information& info) const { return std::ranges::count(_readInformationIds, info.Id) > 0; }

    // Marks the notices as read and saves the record.
    void MarkAsRead(const std::vector<Information>& infoList);
    /// Forgets notices that are no longer published, and saves the record.
    void RemoveOld(const std::vector<Information>& allInfo);

    FIELDS(_readInformationIds)

  private:
    std::vector<int64_t> _readInformationIds;
};

} // namespace Zav
