#pragma once
#include "client/ui/characters/UnitLive2DSelectSceneBase.h"

namespace Zav {

class NumberBadge;

/// What stands under a character in the list of characters.
class CharacterNameView : public UnitCharacterInformationViewBase {
  public:
    /// The one who was set last.
    const Shared::CharacterMaster::Row& CharacterMaster() const { return _character; }
    Stream<Shared::CharacterMaster::Row> OnClickCharaDetail() const;
    Stream<Shared::CharacterMaster::Row> OnClickReceiveMissionReward() const;

    Task<> SetDataAsync(Shared::CharacterMaster::Row character, float fadeDuration) override;
    /// How many rewards wait. The button that receives them is disabled without any.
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
