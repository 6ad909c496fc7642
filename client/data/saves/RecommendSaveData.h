#pragma once
#include "client/Namespace.h"
#include "framework/savedata/SaveData.h"

namespace Zav {

/// Whether the player wants to hear of other songs after a live.
class RecommendSaveData : public Zarodor::SaveData::SaveData<RecommendSaveData> {
  public:
    /// A no holds until the day of the game ends.
    bool IsSkipRecommend() const;
    void SaveSkipDate(bool isSkip);

    FIELDS(_skipDate)

  private:
    std::string _skipDate;
};

} // namespace Zav
