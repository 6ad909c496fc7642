/*
 * Fills the information panel of one character and turns clicks on its two buttons into streams of
 * that character. SetDataAsync stores the row, and the click streams read it at the moment of the
 * click, so a subscription made once keeps working when another character is set.
 */
#include "client/scenes/characters/views/CharacterNameView.h"

#include "client/app/extensions/ColorExtensions.h"
#include "client/app/extensions/TextElementExtensions.h"
#include "client/data/player/Player.h"
#include "client/ui/controls/NumberBadge.h"
#include "engine/core/Text.h"

COMPONENT(Zav::CharacterNameView)

namespace Zav {

Stream<CharacterMaster::Row> CharacterNameView::ClicksOf(const Button& button) const {
    // Clicks before the first SetDataAsync are dropped, so subscribers never receive a null row.
    return button.OnClick().Where([this](const Unit&) { return _character != nullptr; }).Select([this](const Unit&) {
        return _character;
    });
}

Stream<CharacterMaster::Row> CharacterNameView::OnClickCharaDetail() const { return ClicksOf(*_charaDetailButton); }
Stream<CharacterMaster::Row> CharacterNameView::OnClickReceiveMissionReward() const {
    return ClicksOf(*_receiveMissionRewardButton);
}

Task<> CharacterNameView::SetDataAsync(CharacterMaster::Row character, float fadeDuration) {
    _character = character;
    // Without a colour for the character the background keeps the one it had.
    if (const auto color = CharacterColorOf(*character->LatestCharacter()))
        _background->SetColor(*color);
    _englishName->SetText(ToUpper(character->FullNameEnglish));
    SetInt(*_characterRank, Player::GetCharacterRank(character->CharacterId()));
    _newBadge->SetActive(HasNewStory(*character));
    // The base class gets the row last, because the move empties the parameter that the lines
    // above still read.
    return UnitCharacterInformationViewBase::SetDataAsync(std::move(character), fadeDuration);
}

void CharacterNameView::SetCharacterMissionBadge(int badgeCount) {
    _missionBadge->SetUp(badgeCount);
    _receiveMissionRewardButton->SetInteractable(badgeCount > 0);
}

} // namespace Zav
