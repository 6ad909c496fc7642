#pragma once
#include "client/Namespace.h"
#include "framework/savedata/SaveData.h"

#include <set>

namespace Zav {

/// The notices that the player has read on this device.
class InformationSaveData : public Zarodor::SaveData::SaveData<InformationSaveData> {
  public:
    std::set<int64_t> ReadInformationIds() const { return {_readInformationIds.begin(), _readInformationIds.end()}; }

    FIELDS(_readInformationIds)

  private:
    std::vector<int64_t> _readInformationIds;
};

} // namespace Zav
