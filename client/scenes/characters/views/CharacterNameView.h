#pragma once
#include "client/ui/characters/UnitLive2DSelectSceneBase.h"

namespace Zav {

class NumberBadge;

/// The information below a character in the list of characters.
class CharacterNameView : public UnitCharacterInformationViewBase {
  public:
    /// The character that was set last.
    const Shared::CharacterMaster::Row& CharacterMaster() const { return _character; }
    Stream<Shared::CharacterMaster::Row> OnClickCharaDetail() const;
    Stream<Shared::CharacterMaster::Row> OnClickReceiveMissionReward() const;

    Task<> SetDataAsync(Shared::CharacterMaster::Row character, float fadeDuration) override;
    /// Shows the number of collectable rewards. The button to collect them is disabled when there are none.
    void SetCharacterMissionBadge(int badgeCount);

    MORE_FIELDS(UnitCharacterInformationViewBase, _background, _englishName, _charaDetailButton,
                _receiveMissionRewardButton, _characterRank, _newBadge, _missionBadge)

  private:
    Stream<Shared::CharacterMaster::Row> ClicksOf(const Button& button) const;

    Ptr<Image> _background;
    Ptr<Label> _englishName, _characterRank;
    Ptr<Button> _charaDetailButton, _receiveMissionRewardButton;
    Ptr<GameObject> _newBadge;
    Ptr<NumberBadge> _missionBadge;

    Shared::CharacterMaster::Row _character;
};

} // namespace Zav
