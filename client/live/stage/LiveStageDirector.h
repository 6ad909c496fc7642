#pragma once
#include "client/data/live/LiveRules.h"
#include "client/live/score/LiveSkillModel.h"
#include "client/live/stage/background/LiveClubItemManager.h"

namespace engine {
class Graphic;
class SpriteRenderer;
} // namespace engine

namespace Zav {

class AudienceManager;
class CutinManagerSwitcher;
class LiveBackgroundManager;
class LiveCharacterManager;
class LiveMainPresenter;
class SkillManager;
class SoundManager;
struct LiveStartInfo;

/// Sets up and controls everything beside and behind the lanes, according to the options: the club or an image, the
/// audience and the cut-ins. It does not affect the score.
class LiveStageDirector : public Component {
  public:
    /// Loads everything that is shown during the song. `members` are the cards whose skills are used. Without
    /// `backgroundClothIds` the club shows the live's deck. Call it after the presenter has decided whether a movie
    /// plays.
    Task<> InitializeAsync(LiveSkillModel::List members, std::vector<int> backgroundClothIds);
    /// Brings on the opponent before the music starts.
    Task<> BeginAsync();
    /// Resets the stage for a restart.
    void Reset();
    /// Shows the fully lit club after the music.
    void End();

    /// Replaces the times at which the club items' effects turn on and off.
    void SetClubItemTriggers(std::deque<float> triggers);
    /// Call once per frame during the song.
    void UpdateClubItems();

    void Update() override;

    FIELDS(link(_presenter), link(_soundManager), link(_skillManager), link(_cutinManager), link(_characterManager),
           link(_audienceManager), link(_backgroundManager), _dim, optional(_diskRenderers))

  private:
    /// False while a movie or an image is shown instead.
    bool IsClubShown() const;
    Task<> SetUpClubAsync(std::vector<int> clothIds);
    Task<> SetUpBackgroundAsync();
    void Freeze(ClubBackgroundModule& club);
    Task<> ShowOpponentAsync(LiveStageState state);
    void OnSkill(const LiveSkillModel& skill);

    Ptr<LiveMainPresenter> _presenter;
    Ptr<SoundManager> _soundManager;
    Ptr<SkillManager> _skillManager;
    Ptr<CutinManagerSwitcher> _cutinManager;
    Ptr<LiveCharacterManager> _characterManager;
    Ptr<AudienceManager> _audienceManager;
    Ptr<LiveBackgroundManager> _backgroundManager;
    Ptr<Graphic> _dim;                               ///< darkens the club and the audience
    std::vector<Ptr<SpriteRenderer>> _diskRenderers; ///< the left and the right turntable

    std::shared_ptr<const LiveStartInfo> _startInfo;
    std::vector<int> _memberCardIds;
    Ptr<ClubBackgroundModule> _club;
    std::shared_ptr<const Shared::Club> _frozenClub; ///< null while the club itself is shown
    std::deque<float> _clubItemTriggers;
    std::optional<LiveClubItemManager> _clubItemManager;
};

} // namespace Zav
