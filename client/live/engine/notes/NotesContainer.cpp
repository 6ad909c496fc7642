#include "client/live/engine/notes/NotesContainer.h"

#include "client/live/engine/notes/NoteLine.h"
#include "client/live/options/Option.h"
#include "engine/scene/Template.h"

COMPONENT(Zav::NotesContainer)

namespace Zav {

std::shared_ptr<Material> NotesContainer::GetMaterial(const std::shared_ptr<Material>& material,
                                                      NoteMaterialType type) {
    std::shared_ptr<Material>& copy = _materials[{material, type}];
    if (!copy)
        copy = std::make_shared<Material>(*material);
    return copy;
}

void NotesContainer::SetColor(NoteMaterialType type, float rgb) {
    for (auto& [key, material] : _materials)
        if (key.second == type)
            material->SetColor("_Color", {rgb, rgb, rgb});
}

void NotesContainer::UpdateColors() {
    const Option& option = Option::Current();
    if (_preBackColor != option.PreBackColor)
        SetColor(NoteMaterialType::PreBack, _preBackColor = option.PreBackColor);
    if (_autoColor != option.AutoColor)
        UpdateAutoMaterial(option.AutoColor);
}

void NotesContainer::UpdateAutoMaterial(float rgb) { SetColor(NoteMaterialType::Disable, _autoColor = rgb); }

} // namespace Zav
