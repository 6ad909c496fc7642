/*
 * Keeps the proposed times for skills, which `InvokeTimes` then hands out.
 */
#include "client/live/engine/score/SkillManager.h"

COMPONENT(Zav::SkillManager)

namespace Zav {

void SkillManager::Initialize(float, float, std::vector<float> invokeTimes) { _invokeTimes = std::move(invokeTimes); }

void SkillManager::UpdateState() {}

} // namespace Zav
