#pragma once
#include "client/ui/characters/UnitLive2DSelectSceneBase.h"
#include "shared/outgame/Missions.h"

namespace Zav {

class CharacterNameView;
extern template class UnitLive2DSelectSceneBase<CharacterNameView>;

/// The screen with the characters of a unit. A tap on a character opens their own screen. The rewards of their missions
/// can be collected here, for one character or the whole unit.
class CharacterSelectPresenter : public UnitLive2DSelectSceneBase<CharacterNameView> {
  public:
    using UnitLive2DSelectSceneBase::InitializeAsync;
    Task<> InitializeAsync(std::shared_ptr<Context> context) override;

  protected:
    std::optional<BGMAttribute> Music() const override { return BGMAttribute(JukeboxPlaceType::Unit); }
    Task<> SetCharacterInformationViewAsync(CharacterNameView& infoView, CharacterMaster::Row master) override;
    void SetBackgroundView(const UnitMaster& unit, int unrewardedMissionCount) override;

  private:
    static Task<UnitListView::MissionCounts> LoadBadgesAsync();
    int CountOf(const CharacterMaster& character) const;

    /// Collects the rewards of one character.
    Task<> SetInfoViews(Ptr<CharacterNameView> view, CharacterMaster::Row master);
    static Task<> ReceiveRewardPerCharacterAsync(CharacterMaster::Row master);
    /// Collects the rewards of the displayed unit.
    Task<> ExecuteAllMissionRewardReceiveAsync();
    /// Yields nothing after an error that was already shown to the player.
    static Task<std::optional<CharacterMissionRewardResponse>> ReceiveAllCharacterMissionRewardPerUnitAsync(int unitId);
    static Task<> ShowRisenRanksAsync(std::vector<CharacterMaster::Row> members,
                                      CharacterMissionRewardResponse response);
    Task<> UpdateDetailsView(std::vector<CharacterMaster::Row> characterMasters);

    UnitListView::MissionCounts _missionBadges; ///< the number of collectable rewards, by character
    bool _isReceiving = false;
};

} // namespace Zav
