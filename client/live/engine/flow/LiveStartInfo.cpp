#include "client/live/engine/flow/LiveStartInfo.h"

#include "shared/masters/CommonValueMaster.h"

namespace Zav {

bool LiveStartInfo::IsLesson() const {
    return Charts.size() == 1 && (Charts[0]->Master->Music()->IsLesson() ||
                                  Charts[0]->Master->Id == GetValue(CommonValueType::VanticLessonChartId));
}

} // namespace Zav
