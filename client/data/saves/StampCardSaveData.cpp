#include "client/data/saves/StampCardSaveData.h"

#include "client/api/DateTimeHelper.h"

TYPE_NAME(Zav::StampCardSaveData)

namespace Zav {

bool StampCardSaveData::IsSkipStampCard() const { return _skipDate == DateTimeHelper::GetNowStringJP("yyyyMMdd"); }

void StampCardSaveData::SaveSkipDate() {
    _skipDate = DateTimeHelper::GetNowStringJP("yyyyMMdd");
    Save();
}

} // namespace Zav
