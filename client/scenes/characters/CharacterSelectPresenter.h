#pragma once
#include "client/ui/characters/UnitLive2DSelectSceneBase.h"
#include "shared/outgame/Missions.h"

namespace Zav {

class CharacterNameView;
extern template class UnitLive2DSelectSceneBase<CharacterNameView>;

/// The characters of a unit, each of whom leads to their own screen. The rewards of their missions can be received
/// here, for one of them or for the whole unit.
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

    /// Receives the rewards of one character.
    Task<> SetInfoViews(Ptr<CharacterNameView> view, CharacterMaster::Row master);
    static Task<> ReceiveRewardPerCharacterAsync(CharacterMaster::Row master);
    /// Receives those of the unit that is shown.
    Task<> ExecuteAllMissionRewardReceiveAsync();
    /// Nothing after an error that the player has been told of.
    static Task<std::optional<CharacterMissionRewardResponse>> ReceiveAllCharacterMissionRewardPerUnitAsync(int unitId);
    static Task<> ShowRisenRanksAsync(std::vector<CharacterMaster::Row> members,
                                      CharacterMissionRewardResponse response);
    Task<> UpdateDetailsView(std::vector<CharacterMaster::Row> characterMasters);

    UnitListView::MissionCounts _missionBadges; ///< the rewards that wait, by character
    bool _isReceiving = false;
};

} // namespace Zav
