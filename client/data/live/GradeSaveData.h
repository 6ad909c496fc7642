#pragma once
#include "client/Namespace.h"
#include "framework/savedata/SaveData.h"

namespace Zav {

/// How far the player has ever come in each grade. Hidden charts are shown up to there.
class GradeSaveData : public Zarodor::SaveData::SaveData<GradeSaveData> {
  public:
    /// The highest index of a chart that was reached; 0 for a grade that was never played.
    int GetDiscovered(int id) const;
    /// A lower index than before changes nothing.
    void Discover(int id, int index);

    FIELDS(_ids, _discovery)

  private:
    std::vector<int> _ids, _discovery; ///< parallel lists
};

} // namespace Zav
