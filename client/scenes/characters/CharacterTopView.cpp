#include "client/scenes/characters/CharacterTopView.h"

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
    if (const auto color = Color::Parse("#" + character.LatestCharacter()->ColorCode))
        for (const auto& image : _characterColorImages)
            image->SetColor(*color);
    const auto& files = Zarodor::AssetManagement::RevisionManager::Instance().ServerItems();
    _profileButton->SetInteractable(files.contains(character.ProfileImagePath()));
}

const Event<>& CharacterTopView::OnProfileClick() const { return AddSE(_profileButton->OnClick()); }
const Event<>& CharacterTopView::OnAlbumClick() const { return AddSE(_albumButton->OnClick()); }
const Event<>& CharacterTopView::OnCharacterRankClick() const { return AddSE(_characterRankButton->OnClick()); }
const Event<>& CharacterTopView::OnCostumeClick() const { return AddSE(_costumeButton->OnClick()); }
const Event<>& CharacterTopView::OnRankRewardClick() const { return AddSE(_characterRankRewardButton->OnClick()); }
const Event<>& CharacterTopView::OnMemoryClick() const { return AddSE(_memoryButton->OnClick()); }
const Event<>& CharacterTopView::OnCharacterMissionClick() const { return AddSE(_characterMissionButton->OnClick()); }
const Event<>& CharacterTopView::OnParameterUpgradeButtonClick() const {
    return AddSE(_parameterUpgradeButton->OnClick());
}

} // namespace Zav
