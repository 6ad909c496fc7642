#include "client/data/saves/RecommendSaveData.h"

#include "client/api/DateTimeHelper.h"

using namespace Zav;

TYPE_NAME(RecommendSaveData)

namespace Zav {
namespace {

std::string Today() { return DateTimeHelper::GetNowStringJP("yyyyMMdd"); }

} // namespace

bool RecommendSaveData::IsSkipRecommend() const { return !_skipDate.empty() && _skipDate == Today(); }

void RecommendSaveData::SaveSkipDate(bool isSkip) {
    _skipDate = isSkip ? Today() : "";
    Save();
}

} // namespace Zav
