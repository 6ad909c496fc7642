#pragma once
#include "client/Namespace.h"
#include "engine/ui/Label.h"
#include "engine/ui/RawImage.h"
#include "shared/masters/CharacterMaster.h"

namespace Zav {

/// A character's face and first name.
class CharacterCell : public Component {
  public:
    static constexpr std::string_view TemplatePath = "ui/characters/CharacterCell";

    /// Null hides the cell. Completes when the face is loaded: the file of that path, or else the face of stories.
    Task<> RenderAsync(CharacterMaster::Row master, const std::string& facePath = "");
    /// Fills the cells with the characters, and hides the remaining cells.
    static void RenderAll(const std::vector<Ptr<CharacterCell>>& cells,
                          const std::vector<CharacterMaster::Row>& characters);

    FIELDS(_characterName, _faceImage)

  private:
    Ptr<Label> _characterName;
    Ptr<RawImage> _faceImage;
};

} // namespace Zav
