/*
 * Fills a character's name plate with both names, the unit and the character's colour, tightening
 * the middle dot in the Japanese name.
 */
#include "client/scenes/characters/CharacterAbstractView.h"

#include "client/app/extensions/ColorExtensions.h"
#include "engine/core/Text.h"
#include "shared/masters/UnitMaster.h"

COMPONENT(Zav::CharacterAbstractView)

namespace Zav {

void CharacterAbstractView::SetData(const CharacterMaster& character) {
    _charaNameEn->SetText(ToUpper(character.FullNameEnglish));
    _charaNameJp->SetText(GetKernedString(character.FullName));
    _unitName->SetText(character.LatestUnit()->Name);
    // Without a colour for the character, the background keeps the one it had.
    if (const auto color = CharacterColorOf(*character.LatestCharacter()))
        _charaNameBGImage->SetColor(color->WithAlpha(CharaNameBGImageAlpha));
}

std::string CharacterAbstractView::GetKernedString(const std::string& text) {
    constexpr char32_t MiddleDot = U'・';
    std::vector<std::string> letters;
    // The text is split into whole characters, because the dot takes several bytes in UTF-8.
    for (std::string_view rest = text; !rest.empty();)
        AppendCharacter(letters.emplace_back(), TakeCharacter(rest));
    std::string dot, result;
    AppendCharacter(dot, MiddleDot);
    for (size_t i = 0; i < letters.size(); ++i)
        if (i + 2 < letters.size() && letters[i + 1] == dot) {
            result += "<cspace=-0.3em>" + letters[i] + dot + letters[i + 2] + "</cspace>";
            i += 2;
        } else
            result += letters[i];
    return result;
}

} // namespace Zav
