#pragma once
#include "client/Namespace.h"
#include "framework/savedata/SaveData.h"

namespace Zav {

/// The furthest chart that the player has reached in each grade. Hidden charts are revealed up to it.
class GradeSaveData : public Zarodor::SaveData::SaveData<GradeSaveData> {
  public:
    /// The highest index reached; 0 for a grade that was never played.
    int GetDiscovered(int id) const;
    /// Ignores an index lower than the stored one.
    void Discover(int id, int index);

    FIELDS(_ids, _discovery)

  private:
    std::vector<int> _ids, _discovery; ///< parallel lists
};

} // namespace Zav
