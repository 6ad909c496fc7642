#pragma once
#include "client/Namespace.h"
#include "engine/animation/Animation.h"
#include "engine/draw/ParticleSystem.h"
#include "shared/player/ClubItem.h"

namespace Zav {

/// A piece of equipment that stands in the club room. Its first child is always seen; each of the others is one of the
/// effects that its owner chooses from.
class ClubItemObject : public Component {
  public:
    std::shared_ptr<ClubItem> Item;
    bool IsAlwaysAnimate = false;    ///< its effect stays on where those of the others are switched off
    bool IsSyncBeat = false;         ///< in a live its animations follow the measures
    bool IsSyncChartTrigger = false; ///< in a live the chart switches its effect

    /// Once, in its place. The effect is on afterwards.
    void Initialize(std::shared_ptr<ClubItem> item);
    void ToggleEffect(bool isOn);
    /// Brings its animations in step with the music, each at about its own speed.
    void SetTime(float measureIndexAndPosition, float measureLength);

    bool HasTransferObjects() const { return !_transferObjects.empty(); }

    void OnDestroy() override;

    FIELDS(IsAlwaysAnimate, _isAlwaysShowEffects, IsSyncBeat, optional(_syncBeatAnimations), IsSyncChartTrigger,
           optional(_syncChartTriggerParticles), optional(_transferObjects))

  private:
    struct SyncChartTriggerParticles {
        std::vector<Ptr<ParticleSystem>> List;

        FIELDS(optional(List))
    };
    /// A part that belongs elsewhere in the room, such as to the frame of the screen. It brings its own effects.
    struct TransferObject {
        std::string ParentPath; ///< from the room
        Ptr<Transform> Object;

        FIELDS(ParentPath, optional(Object))
    };

    void CollectEffects(const Transform& part);

    bool _isAlwaysShowEffects = false;                                 ///< switched off, they only stand still
    std::vector<Ptr<Animation>> _syncBeatAnimations;                   ///< none for all
    std::vector<SyncChartTriggerParticles> _syncChartTriggerParticles; ///< by effect
    std::vector<TransferObject> _transferObjects;

    std::vector<Ptr<Animation>> _animations;
    std::vector<Animation::State> _animationStates; ///< that follow the measures
    std::vector<std::vector<Ptr<GameObject>>> _effects;
};

} // namespace Zav
