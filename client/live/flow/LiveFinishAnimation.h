#pragma once
#include "client/Namespace.h"
#include "engine/core/GameObject.h"
#include "shared/live/Enums.h"

namespace Zav {

class CutinManagerSwitcher;
class LiveModel;
struct LiveStartInfo;

/// How a live ends on the stage.
class LiveFinishAnimation : public Component {
  public:
    /// The templates in assets/live/finish have these names.
    NESTED_ENUM(Type, Clear, ClearRaid, MissionSuccess, LiveFinish, Dead, DeadRaid, MissionFailed)

    /// Completes when the animation is over. The score decides how loudly the audience cheers.
    Task<> PlayAsync(std::shared_ptr<const LiveStartInfo> startInfo, std::shared_ptr<const LiveModel> model, Type type);
    /// The object is hidden when the animation starts.
    void RegisterHideObject(Ptr<GameObject> object) { _hideObjects.push_back(std::move(object)); }

    FIELDS(link(_cutinManager), optional(_camera), optional(_hideObjects), _container, _waitMilliseconds, _seOffsets)

  private:
    void PlaySounds(Type type, ScoreRank scoreRank) const;

    Ptr<CutinManagerSwitcher> _cutinManager;
    Ptr<Transform> _camera;
    std::vector<Ptr<GameObject>> _hideObjects;
    Ptr<Transform> _container;
    std::array<int, 2> _waitMilliseconds{}; ///< before the animation appears, and for as long as it is shown
    std::array<int, 6> _seOffsets{};        ///< from the quietest cheer, by score rank
};

} // namespace Zav
