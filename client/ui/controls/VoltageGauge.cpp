/*
 * Switches on the first `staminaValue` objects: 3 lights indices 0 to 2, zero or less lights none.
 */
#include "client/ui/controls/VoltageGauge.h"

COMPONENT(Zav::VoltageGauge)

namespace Zav {

void VoltageGauge::SetValue(int staminaValue) {
    // The index is cast to int because a negative value compared as unsigned would light
    // everything.
    for (size_t i = 0; i < gaugeBits.size(); ++i)
        gaugeBits[i]->SetActive(int(i) < staminaValue);
}

} // namespace Zav
