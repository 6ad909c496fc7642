/*
 * Assembles a set of template notes from three separately loaded designs and hands out tinted
 * copies of their materials. `_materials` and `_lightness` work together: `GetMaterial` tints a
 * new copy with the stored lightness, and `SetColor` stores a new lightness and retints the copies
 * that exist. A copy therefore has the right colour whether it was requested before or after the
 * change.
 */
#include "client/live/notes/NotesContainer.h"

#include "client/data/options/Option.h"
#include "client/live/notes/Designs.h"
#include "client/live/notes/NoteLine.h"
#include "engine/animation/Animation.h"

COMPONENT(Zav::NotesContainer)

namespace Zav {
namespace {

void Tint(Material& material, float rgb) { material.SetColor("_Color", {rgb, rgb, rgb}); }

} // namespace

Task<Ptr<NotesContainer>> NotesContainer::LoadAsync(int notesDesignType, int sliderLineType, int sliderArrowType,
                                                    Ptr<Transform> rootTransform) {
    const auto skin = co_await LoadDesignAsync("live_notes_", notesDesignType, ClassOf<NotesContainer>());
    const auto line = co_await LoadDesignAsync("slide_line_", sliderLineType, ClassOf<NoteLine>());
    const auto arrow = co_await LoadDesignAsync("slide_arrow_", sliderArrowType, ClassOf<Animation>());

    auto& container = skin->Instantiate<NotesContainer>(rootTransform.Get());
    container.gameObject().SetActive(false); // its notes are only prototypes
    auto* slide = dynamic_cast<SlideNote*>(&container.Get(NoteType::Slide));
    if (!slide)
        throw Error("the notes " + skin->FileName() + " have no slides");
    slide->Line = line->Instantiate<NoteLine>(&container.transform());
    slide->AttachSlideArrow(arrow->Instantiate());
    for (const Ptr<Note>& note : container._notes)
        note->AttachRenderers();
    co_return container;
}

std::shared_ptr<Material> NotesContainer::GetMaterial(const std::shared_ptr<Material>& material,
                                                      NoteMaterialType type) {
    // The lookup inserts a null entry on the first request, and assigning through the reference
    // fills it. The key shares ownership of the source material, so its address cannot be reused
    // by another material while the entry exists.
    std::shared_ptr<Material>& copy = _materials[{material, type}];
    if (!copy) {
        copy = std::make_shared<Material>(*material);
        Tint(*copy, _lightness[size_t(type)]);
    }
    return copy;
}

void NotesContainer::SetColor(NoteMaterialType type, float rgb) {
    // The new lightness is stored even when there is no copy to tint yet, because later copies
    // read it. An unchanged value ends here, so repeated calls do not touch the materials.
    if (std::exchange(_lightness[size_t(type)], rgb) == rgb)
        return;
    for (auto& [key, material] : _materials)
        if (key.second == type)
            Tint(*material, rgb);
}

void NotesContainer::UpdateColors() {
    const Option& option = Option::Current();
    SetColor(NoteMaterialType::PreBack, option.PreBackColor);
    UpdateAutoMaterial(option.AutoColor);
}

Task<> NotesContainer::PreloadMaterialAsync() {
    DrawAhead(*this); // notes in other states use the same shaders
    co_await NextFrame(DestroyToken());
}

} // namespace Zav
