#pragma once
#include "client/data/saves/SortFilterSaveData.h"

namespace Zav {

/// The state of the list of sound packs, and the packs that the player has looked at.
struct LiveSEPackSaveData : SortFilterSaveData<LiveSEPackSaveData> {
    int PackListColumnCount = 0; ///< 0 until the player changes it for the first time
    int SelectedPackId = 0;

    const std::set<int>& CheckedPackIds() const { return _checkedPackIds; }
    bool HasNewLiveSEPack(const std::vector<int>& packIds) const;
    /// Marks the packs as read and saves the record.
    void MarkAsRead(const std::vector<int>& packIds);

    FIELDS(SortFilterSetting, PackListColumnCount, SelectedPackId, _checkedPackIds)

  private:
    std::set<int> _checkedPackIds;
};

} // namespace Zav
