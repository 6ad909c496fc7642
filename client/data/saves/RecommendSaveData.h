#pragma once
#include "client/Namespace.h"
#include "framework/savedata/SaveData.h"

namespace Zav {

ENUM(RecommendCategory, Diamond, Recommend)

/// Whether the player wants song recommendations after a live.
class RecommendSaveData : public Zarodor::SaveData::SaveData<RecommendSaveData> {
  public:
    RecommendCategory LastLookCategory = RecommendCategory::Diamond; ///< the last tab shown

    /// Whether the player has declined recommendations for the current game day.
    bool IsSkipRecommend() const;
    void SaveSkipDate(bool isSkip);

    FIELDS(_skipDate, LastLookCategory)

  private:
    std::string _skipDate;
};

} // namespace Zav
