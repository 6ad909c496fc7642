/*
 * Rebuilds the levels from last to first, because the size of an outer group can depend on the
 * groups inside it.
 */
#include "client/ui/effects/NestLayoutGroupRebuilder.h"

#include "engine/ui/layout/Layout.h"

COMPONENT(Zav::NestLayoutGroupRebuilder)

namespace Zav {

void NestLayoutGroupRebuilder::Rebuild() {
    for (auto level = _layoutLevels.rbegin(); level != _layoutLevels.rend(); ++level)
        for (const auto& rect : level->RectTransforms)
            if (rect)
                Layout::Rebuild(*rect);
}

} // namespace Zav
