#pragma once
#include "client/Namespace.h"
#include "framework/savedata/SaveData.h"

namespace Zav {

/// Whether the player wants song recommendations after a live.
class RecommendSaveData : public Zarodor::SaveData::SaveData<RecommendSaveData> {
  public:
    /// A refusal lasts until the end of the game day.
    bool IsSkipRecommend() const;
    void SaveSkipDate(bool isSkip);

    FIELDS(_skipDate)

  private:
    std::string _skipDate;
};

} // namespace Zav
