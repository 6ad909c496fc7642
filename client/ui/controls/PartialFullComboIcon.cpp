/*
 * Switches combo marks by testing their list positions against a bit mask.
 */
#include "client/ui/controls/PartialFullComboIcon.h"

COMPONENT(Zav::PartialFullComboIcon)

namespace Zav {

void PartialFullComboIcon::SetData(int partialFullCombo) {
    for (int bits = 0; const auto& mark : _partialFullComboObjects) {
        // Mask 5 shows the objects at 0, 1, 4 and 5.
        if (mark)
            mark->SetActive((bits & partialFullCombo) == bits);
        ++bits;
    }
}

} // namespace Zav
