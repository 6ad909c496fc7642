/*
 * Measures how much of a popup's content area stays unused and takes that height off the sheet
 * around it.
 */
#include "client/ui/popups/FitSheet.h"

#include "framework/extensions/TransformExtensions.h"

namespace Zav {

void FitSheet(const FullScreenPopupContentBase& content, float height) {
    const RectTransform& area = content.transform().Parent()->gameObject().rect();
    RectTransform& sheet = area.Parent()->gameObject().rect();
    // With an area of 900 and a needed height of 600 the sheet loses 300; content that fills or
    // exceeds the area changes nothing.
    if (const float spare = area.Size().y - height; spare > 0)
        Zarodor::Extensions::SetSizeDeltaY(sheet, sheet.SizeDelta().y - spare);
}

} // namespace Zav
