/*
 * Gives the effect's material to each RawImage below the component, including those that are
 * inactive.
 */
#include "client/scenes/story/select/BlockDistortionEffect.h"

#include "engine/ui/RawImage.h"

COMPONENT(Zav::BlockDistortionEffect)

namespace Zav {

void BlockDistortionEffect::Awake() {
    for (const auto& image : GetComponentsInChildren<RawImage>(true))
        image->SetMaterial(EffectMaterial());
}

} // namespace Zav
