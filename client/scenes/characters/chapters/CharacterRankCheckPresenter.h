#pragma once
#include "client/data/account/PerLogin.h"
#include "client/ui/characters/CharacterSceneBase.h"
#include "engine/ui/Label.h"
#include "engine/ui/controls/Button.h"

namespace Zav {

class CharacterBackgroundView;
class CharacterRankCheckListView;
class CharacterRankView;
class NumberBadge;

/// Shows a character's rank, and the cards that contribute to it.
class CharacterRankCheckPresenter : public CharacterSceneBase {
  public:
    /// For callers that the upgrade button would return to.
    void HideUpgradeButton() { _upgradeButton->gameObject().SetActive(false); }

    MORE_FIELDS(CharacterSceneBase, _rankView, _totalCardLevel, _totalSkillLevel, _missionLevel, _skillLevelCoefficient,
                _attention, _characterMissionButton, _missionBadge, _upgradeButton, _backgroundView, _listView)

  protected:
    std::optional<BGMAttribute> Music() const override { return BGMAttribute(JukeboxPlaceType::Unit); }
    Task<> InitializeInternalAsync() override;

  private:
    Task<> ShowRankAsync();
    void ShowCards();
    void BindButtons();

    Ptr<CharacterRankView> _rankView;
    Ptr<Label> _totalCardLevel, _totalSkillLevel, _missionLevel, _skillLevelCoefficient, _attention;
    Ptr<Button> _characterMissionButton, _upgradeButton;
    Ptr<NumberBadge> _missionBadge;
    Ptr<CharacterBackgroundView> _backgroundView;
    Ptr<CharacterRankCheckListView> _listView;

    /// The scroll position when a card was opened.
    static inline PerLogin<float> _savedScrollPosition;
};

} // namespace Zav
