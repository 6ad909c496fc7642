#pragma once
#include "client/live/notes/Note.h"

namespace Zav {

/// A design for notes: one template for each type, and the material colours for their states.
class NotesContainer : public Component {
  public:
    /// Design numbers start at 0.
    static Task<Ptr<NotesContainer>> LoadAsync(int notesDesignType, int sliderLineType, int sliderArrowType,
                                               Ptr<Transform> rootTransform);

    Note& Get(NoteType type) const { return *_notes.at(size_t(type)); }
    /// The variant of a material for a note's state, shared by all notes in that state.
    std::shared_ptr<Material> GetMaterial(const std::shared_ptr<Material>& material, NoteMaterialType type);

    /// Applies the colour options, which may change during a live.
    void UpdateColors();
    void UpdateAutoMaterial(float rgb) { SetColor(NoteMaterialType::Disable, rgb); }
    void UpdateEmptyMaterial(float rgb) { SetColor(NoteMaterialType::Empty, rgb); }

    /// Completes when every texture and material is on the GPU.
    Task<> PreloadMaterialAsync();

    FIELDS(_notes)

  private:
    void SetColor(NoteMaterialType type, float rgb);

    std::vector<Ptr<Note>> _notes; ///< by `NoteType`
    std::map<std::pair<std::shared_ptr<Material>, NoteMaterialType>, std::shared_ptr<Material>> _materials;
    std::array<float, 4> _lightness = {1, 1, 1, 1}; ///< by `NoteMaterialType`
};

} // namespace Zav
