#pragma once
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

/// Sets up and cues everything beside and behind the lanes, according to the options: the club or a picture, the crowd
/// and the cut-ins. Nothing here affects the score.
class LiveStageDirector : public Component {
  public:
    /// Loads all that the song will show. `members` are those whose skills act; without clothes for the club's people,
    /// these are the live's deck. The presenter knows by now whether a movie plays.
    Task<> InitializeAsync(LiveSkillModel::List members, std::vector<int> backgroundClothIds);
    /// Before the music: an opponent comes on.
    Task<> BeginAsync();
    /// For playing again.
    void Reset();
    /// After the music: the club is seen, with its lights up.
    void End();

    /// Replaces the times at which the club items' effects turn on and off.
    void SetClubItemTriggers(std::deque<float> triggers);
    /// Once a frame while the song plays.
    void UpdateClubItems();

    void Update() override;

    FIELDS(link(_presenter), link(_soundManager), link(_skillManager), link(_cutinManager), link(_characterManager),
           link(_audienceManager), link(_backgroundManager), _dim, optional(_diskRenderers))

  private:
    /// Not while a movie or a picture stands in its place.
    bool IsClubShown() const;
    Task<> SetUpClubAsync(std::vector<int> clothIds);
    Task<> SetUpBackgroundAsync();
    void Freeze(ClubBackgroundModule& club);
    Task<> BringOnOpponentAsync(bool isSkipAnimation);
    void OnSkill(const LiveSkillModel& skill);

    Ptr<LiveMainPresenter> _presenter;
    Ptr<SoundManager> _soundManager;
    Ptr<SkillManager> _skillManager;
    Ptr<CutinManagerSwitcher> _cutinManager;
    Ptr<LiveCharacterManager> _characterManager;
    Ptr<AudienceManager> _audienceManager;
    Ptr<LiveBackgroundManager> _backgroundManager;
    Ptr<Graphic> _dim;                               ///< over the club and the crowd
    std::vector<Ptr<SpriteRenderer>> _diskRenderers; ///< of the left turntable and the right one

    std::shared_ptr<const LiveStartInfo> _startInfo;
    std::vector<int> _memberCardIds;
    Ptr<ClubBackgroundModule> _club;
    std::deque<float> _clubItemTriggers;
    std::optional<LiveClubItemManager> _clubItemManager;
};

} // namespace Zav
