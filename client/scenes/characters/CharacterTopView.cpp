/*
 * Shows a character's name plate, rank and colour, and offers the clicks on the buttons as events.
 * Awake gives the buttons their sound once, while SetData may run repeatedly to refresh the
 * display. What a click leads to is left to the owner, who subscribes to the events.
 */
#include "client/scenes/characters/CharacterTopView.h"

#include "client/app/extensions/ColorExtensions.h"
#include "client/app/extensions/TextElementExtensions.h"
#include "client/app/sound/SoundExtensions.h"
#include "client/data/player/Player.h"
#include "client/scenes/characters/CharacterAbstractView.h"
#include "framework/assetmanagement/RevisionManager.h"

COMPONENT(Zav::CharacterTopView)

namespace Zav {

void CharacterTopView::SetData(const CharacterMaster& character) {
    _characterAbstractView->SetData(character);
    SetInt(*_characterRank, Player::GetCharacterRank(character.CharacterId()));
    // A character without a colour leaves the images as they are.
    if (const auto color = CharacterColorOf(*character.LatestCharacter()))
        for (const auto& image : _characterColorImages)
            image->SetColor(*color);
    // The profile button is only enabled if the image's path is among the server's files, so the
    // profile screen is not offered without its image.
    const auto& files = Zarodor::AssetManagement::RevisionManager::Instance().ServerItems();
    _profileButton->SetInteractable(files.contains(character.ProfileImagePath()));
}

void CharacterTopView::Awake() {
    // Done here and not in SetData, which runs again on a refresh and would attach the sound a
    // second time.
    for (const auto& button :
         {_profileButton, _albumButton, _characterRankButton, _costumeButton, _characterRankRewardButton, _memoryButton,
          _characterMissionButton, _parameterUpgradeButton})
        AddSE(button->OnClick());
}

const Event<>& CharacterTopView::OnProfileClick() const { return _profileButton->OnClick(); }
const Event<>& CharacterTopView::OnAlbumClick() const { return _albumButton->OnClick(); }
const Event<>& CharacterTopView::OnCharacterRankClick() const { return _characterRankButton->OnClick(); }
const Event<>& CharacterTopView::OnCostumeClick() const { return _costumeButton->OnClick(); }
const Event<>& CharacterTopView::OnRankRewardClick() const { return _characterRankRewardButton->OnClick(); }
const Event<>& CharacterTopView::OnMemoryClick() const { return _memoryButton->OnClick(); }
const Event<>& CharacterTopView::OnCharacterMissionClick() const { return _characterMissionButton->OnClick(); }
const Event<>& CharacterTopView::OnParameterUpgradeButtonClick() const { return _parameterUpgradeButton->OnClick(); }

} // namespace Zav
