/*
 * Assembles the notes of a live from three separately chosen designs, and owns the material copies
 * through which their looks change together. Loading builds the slide note from its parts before
 * any renderers are attached. Afterwards `GetMaterial` hands out one copy for each pair of source
 * and type, and `UpdateColors` recolours the copies of a type when its option changes.
 */
#include "client/live/engine/notes/NotesContainer.h"

#include "client/live/engine/notes/NoteLine.h"
#include "client/live/options/Option.h"
#include "engine/animation/Animation.h"
#include "engine/draw/Shader.h"
#include "engine/scene/Template.h"

COMPONENT(Zav::NotesContainer)

namespace Zav {
namespace {

// What changes a note's look for all of its kind multiplies the colours of its own.
const Shader noteShader("Live/Note", {Shader::Color("_Color")},
                        "vec4 Shade() { return Picture(uv) * color * Premultiplied(_Color.rgb, _Color.a); }");

// `inside` is the distance to the nearer long edge, from 0 at the edge to 0.5 in the middle. Up to
// 0.04 the line is nearly opaque (0.95), further in it drops to 0.4. `fwidth` makes both steps
// about a pixel wide at any scale, which keeps them smooth.
const Shader lineShader("Live/NoteLine", {Shader::Color("_Tint")}, R"(
// Clear edges about something that notes can be seen through.
vec4 Shade() {
    float inside = min(uv.y, 1.0 - uv.y), soft = fwidth(uv.y);
    float alpha = mix(0.95, 0.4, smoothstep(0.04, 0.04 + soft, inside)) * smoothstep(0.0, soft, inside);
    return Premultiplied(_Tint.rgb, _Tint.a) * color * alpha;
})");

/// A part of a design, by its number from 0.
Task<std::shared_ptr<const Template>> LoadPartAsync(std::string_view prefix, int design, const ComponentClass& root) {
    // Designs count from 0 but files from 01, so design 0 of "slide_line_" loads
    // "live/slide_line_01".
    return Template::LoadAsync(Format("live/{0}{1:D2}", prefix, design + 1), root);
}

} // namespace

Task<Ptr<NotesContainer>> NotesContainer::LoadAsync(int notesDesignType, int sliderLineType, int sliderArrowType,
                                                    Ptr<Transform> rootTransform) {
    const auto skin = co_await LoadPartAsync("live_notes_", notesDesignType, ClassOf<NotesContainer>());
    const auto line = co_await LoadPartAsync("slide_line_", sliderLineType, ClassOf<NoteLine>());
    const auto arrow = co_await LoadPartAsync("slide_arrow_", sliderArrowType, ClassOf<Animation>());

    auto& container = skin->Instantiate<NotesContainer>(rootTransform.Get());
    container.gameObject().SetActive(false); // its notes are there to be copied
    auto* slide = dynamic_cast<SlideNote*>(&container.Get(NoteType::Slide));
    if (!slide)
        throw Error("the notes " + skin->FileName() + " have no slides");
    slide->Line = line->Instantiate<NoteLine>(&container.transform());
    slide->AttachSlideArrow(arrow->Instantiate());
    // Comes after the line and arrow are in place, so that the slide note is complete when its
    // renderers are attached.
    for (const Ptr<Note>& note : container._notes)
        note->AttachRenderers();
    co_return container;
}

std::shared_ptr<Material> NotesContainer::GetMaterial(const std::shared_ptr<Material>& material,
                                                      NoteMaterialType type) {
    // For a new pair, `[]` adds an empty entry, and the reference lets the assignment below fill
    // it in the map. Later calls with the same pair get the same copy.
    std::shared_ptr<Material>& copy = _materials[{material, type}];
    if (!copy)
        copy = std::make_shared<Material>(*material);
    return copy;
}

// Reaches the copies made so far and leaves the source materials as they are.
void NotesContainer::SetColor(NoteMaterialType type, float rgb) {
    for (auto& [key, material] : _materials)
        if (key.second == type)
            material->SetColor("_Color", {rgb, rgb, rgb});
}

void NotesContainer::UpdateColors() {
    const Option& option = Option::Current();
    // The new value is remembered in the same step that applies it, so materials are touched only
    // in calls that find a changed option.
    if (_preBackColor != option.PreBackColor)
        SetColor(NoteMaterialType::PreBack, _preBackColor = option.PreBackColor);
    if (_autoColor != option.AutoColor)
        UpdateAutoMaterial(option.AutoColor);
}

Task<> NotesContainer::PreloadMaterialAsync(Ptr<SpriteRenderer> renderer) {
    // Collected before the first wait, because other code runs between frames and may add to
    // `_materials` meanwhile.
    std::vector<std::shared_ptr<Material>> materials;
    for (auto& [key, material] : _materials)
        materials.push_back(material);
    for (const Ptr<Note>& note : _notes)
        if (note->Line)
            materials.push_back(note->Line->GetMaterial());
    for (auto& material : materials) {
        // Each material stays on the renderer for one frame, so eight of them take eight frames.
        renderer->SetMaterial(std::move(material));
        co_await NextFrame();
    }
}

void NotesContainer::UpdateAutoMaterial(float rgb) { SetColor(NoteMaterialType::Disable, _autoColor = rgb); }

} // namespace Zav
