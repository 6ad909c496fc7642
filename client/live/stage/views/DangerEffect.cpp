/*
 * Hides the border without danger or at 0 HP and otherwise scales it, so 400 HP gives 1.0.
 */
#include "client/live/stage/views/DangerEffect.h"

COMPONENT(Zav::DangerEffect)

namespace Zav {

void DangerEffect::UpdateEffect(int life, bool isDanger) {
    const bool isShown = isDanger && life > 0;
    WholeEffect->SetActive(isShown);
    if (!isShown)
        return;
    const float scale = 0.8f + 0.0005f * float(life);
    RedEffect->SetLocalScale({scale, scale, 1});
}

} // namespace Zav
