#pragma once
#include "client/data/live/LiveRules.h"
#include "engine/core/GameObject.h"
#include "shared/live/Enums.h"

namespace Zav {

class CutinManagerSwitcher;
class LiveModel;
struct LiveStartInfo;

/// The animation at the end of a live.
class LiveFinishAnimation : public Component {
  public:
    using Type = LiveFinishType; ///< each names a template in assets/live/finish

    /// Completes when the animation has ended. The score determines how loudly the audience cheers.
    Task<> PlayAsync(std::shared_ptr<const LiveStartInfo> startInfo, std::shared_ptr<const LiveModel> model, Type type);
    /// Hides the object when the animation starts.
    void RegisterHideObject(Ptr<GameObject> object) { _hideObjects.push_back(std::move(object)); }

    FIELDS(link(_cutinManager), optional(_camera), optional(_hideObjects), _container, _waitMilliseconds, _seOffsets)

  private:
    void PlaySounds(Type type, ScoreRank scoreRank) const;

    Ptr<CutinManagerSwitcher> _cutinManager;
    Ptr<Transform> _camera;
    std::vector<Ptr<GameObject>> _hideObjects;
    Ptr<Transform> _container;
    std::array<int, 2> _waitMilliseconds{}; ///< before the animation appears, and while it is shown
    std::array<int, 6> _seOffsets{};        ///< offsets from the quietest cheer, by score rank
};

} // namespace Zav
