#pragma once
#include "client/Namespace.h"
#include "engine/ui/Label.h"
#include "engine/ui/RawImage.h"
#include "shared/masters/CharacterMaster.h"

namespace Zav {

/// The face and first name of a character.
class CharacterCell : public Component {
  public:
    static constexpr std::string_view MadeFrom = "ui/characters/CharacterCell";

    /// Null hides the cell. Completes when the face is shown.
    Task<> RenderAsync(CharacterMaster::Row master);
    /// Shows as many characters as there are cells, and hides the cells that are left over.
    static void RenderAll(const std::vector<Ptr<CharacterCell>>& cells,
                          const std::vector<CharacterMaster::Row>& characters);

    FIELDS(_characterName, _faceImage)

  private:
    Ptr<Label> _characterName;
    Ptr<RawImage> _faceImage;
};

} // namespace Zav
