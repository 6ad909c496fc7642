#pragma once
#include "client/ui/popups/FullScreenPopupContentBase.h"

namespace Zav {

/// Makes the sheet of a full-screen popup lower when the content needs only a part of its area.
void FitSheet(const FullScreenPopupContentBase& content, float height);

} // namespace Zav
