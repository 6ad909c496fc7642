/*
 * Takes over the three times that mark out a fever: its preparation, its beginning and its end.
 */
#include "client/live/engine/score/FeverManager.h"

COMPONENT(Zav::FeverManager)

namespace Zav {

void FeverManager::SetData(std::vector<float>, float prepareTime, float beginTime, float endTime,
                           std::shared_ptr<const PassiveSkillData>) {
    _prepareTime = prepareTime;
    _beginTime = beginTime;
    _endTime = endTime;
}

} // namespace Zav
