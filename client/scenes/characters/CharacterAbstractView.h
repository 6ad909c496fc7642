#pragma once
#include "client/Namespace.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "shared/masters/CharacterMaster.h"

namespace Zav {

/// Shows the names of a character and their unit on a plate in the character's colour.
class CharacterAbstractView : public Component {
  public:
    static constexpr std::string_view TemplatePath = "scenes/characters/Abstract";
    static constexpr float CharaNameBGImageAlpha = 0.9f;

    void SetData(const CharacterMaster& character);

    /// Reduces the space around middle dots between two characters, as usual in Japanese names.
    static std::string GetKernedString(const std::string& text);

    FIELDS(_charaNameEn, _charaNameJp, _unitName, _charaNameBGImage)

  private:
    Ptr<Label> _charaNameEn, _charaNameJp, _unitName;
    Ptr<Image> _charaNameBGImage;
};

} // namespace Zav
