/*
 * Declares the view that displays a character's name, rank and colour and reports clicks to its
 * owner, without knowing the screens behind the buttons.
 */
#pragma once
#include "client/Namespace.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/controls/Button.h"
#include "shared/masters/CharacterMaster.h"

namespace Zav {

class CharacterAbstractView;

/// The name and rank of a character, and the buttons to their other screens.
class CharacterTopView : public Component {
  public:
    // Can be called again to refresh the view, since the rank is read from the player's data each
    // time.
    void SetData(const CharacterMaster& character);

    // The accessors return references to events owned by the buttons, so a reference must not be
    // kept longer than its button.
    const Event<>& OnProfileClick() const;
    const Event<>& OnAlbumClick() const;
    const Event<>& OnCharacterRankClick() const;
    const Event<>& OnCostumeClick() const;
    const Event<>& OnRankRewardClick() const;
    const Event<>& OnMemoryClick() const;
    const Event<>& OnCharacterMissionClick() const;
    const Event<>& OnParameterUpgradeButtonClick() const;

    void Awake() override;

    FIELDS(_characterAbstractView, _characterRank, _profileButton, _albumButton, _costumeButton, _characterRankButton,
           _characterRankRewardButton, _memoryButton, _characterMissionButton, _parameterUpgradeButton,
           _characterColorImages)

  private:
    Ptr<CharacterAbstractView> _characterAbstractView;
    Ptr<Label> _characterRank;
    Ptr<Button> _profileButton, _albumButton, _costumeButton, _characterRankButton, _characterRankRewardButton,
        _memoryButton, _characterMissionButton, _parameterUpgradeButton;
    // Tinted together in the character's colour.
    std::vector<Ptr<Image>> _characterColorImages;
};

} // namespace Zav
