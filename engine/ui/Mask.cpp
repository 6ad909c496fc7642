#include "engine/ui/Mask.h"

#include "engine/core/Transform.h"

COMPONENT(engine::Mask)

namespace engine {

void Mask::SetShowsGraphic(bool value) {
    _showsGraphic = value;
    transform().MarkTreeChanged();
}

} // namespace engine
