#pragma once
#include "client/Namespace.h"
#include "framework/savedata/SaveData.h"

namespace Zav {

/// Lets home offer the stamp cards once per game day.
class StampCardSaveData : public Zarodor::SaveData::SaveData<StampCardSaveData> {
  public:
    bool IsSkipStampCard() const;
    void SaveSkipDate();

    FIELDS(_skipDate)

  private:
    std::string _skipDate;
};

} // namespace Zav
