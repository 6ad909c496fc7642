/*
 * Gives the graphic a changed copy of its material. Enabling, disabling and field changes mark the
 * graphic as changed, so that the values are applied anew.
 */
#include "client/ui/effects/MaterialValues.h"

namespace Zav {

std::shared_ptr<Material> MaterialValues::ChangeMaterial(const std::shared_ptr<Material>& material) {
    const auto values = Values();
    if (!IsActiveAndEnabled() || !material ||
        !std::ranges::all_of(values, [&](const auto& value) { return material->Has(value.first); }))
        return material;
    // The values go only into the copy, because other graphics may use the original.
    auto copy = std::make_shared<Material>(*material);
    for (const auto& [name, value] : values)
        copy->SetVector(name, value);
    return copy;
}

void MaterialValues::FieldsChanged() {
    if (const auto graphic = GetComponent<Graphic>())
        graphic->MarkChanged();
}

} // namespace Zav
