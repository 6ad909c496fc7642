#pragma once
#include "client/Namespace.h"
#include "engine/animation/Animation.h"
#include "engine/draw/ParticleSystem.h"
#include "shared/player/ClubItem.h"

namespace Zav {

/// A club item that is an object in the club. Its first child is always visible; each of the others is an effect from
/// which its owner chooses.
class ClubItemObject : public Component {
  public:
    std::shared_ptr<ClubItem> Item;
    bool IsAlwaysAnimate = false;    ///< its effect stays on when the effects of others are disabled
    bool IsSyncBeat = false;         ///< in a live its animations are synchronized with the measures
    bool IsSyncChartTrigger = false; ///< in a live its effect is controlled by the chart

    /// Call once, when the item is in its position. Its effect is then on.
    void Initialize(std::shared_ptr<ClubItem> item);
    void ToggleEffect(bool isOn);
    /// Synchronizes its animations with the music, each at approximately its own speed.
    void SetTime(float measureIndexAndPosition, float measureLength);

    bool HasTransferObjects() const { return !_transferObjects.empty(); }

    /// Shows another effect when the player has switched it.
    void Update() override;
    void OnDestroy() override;

    FIELDS(IsAlwaysAnimate, _isAlwaysShowEffects, IsSyncBeat, optional(_syncBeatAnimations), IsSyncChartTrigger,
           optional(_syncChartTriggerParticles), optional(_transferObjects))

  private:
    struct SyncChartTriggerParticles {
        std::vector<Ptr<ParticleSystem>> List;

        FIELDS(optional(List))
    };
    /// A part that is moved to another parent in the club, for example the frame of the screen. It has its own effects.
    struct TransferObject {
        std::string ParentPath; ///< relative to the club
        Ptr<Transform> Object;

        FIELDS(ParentPath, optional(Object))
    };

    void CollectEffects(const Transform& part);

    bool _isAlwaysShowEffects = false; ///< whether the effect stays visible, but not animated, while it is disabled
    std::vector<Ptr<Animation>> _syncBeatAnimations;                   ///< empty for all
    std::vector<SyncChartTriggerParticles> _syncChartTriggerParticles; ///< by effect
    std::vector<TransferObject> _transferObjects;

    std::vector<Ptr<Animation>> _animations;
    std::vector<Animation::State> _animationStates; ///< the states synchronized with the measures
    std::vector<std::vector<Ptr<GameObject>>> _effects;
    bool _isEffectOn = false;
    int _shownEffect = 0;
};

} // namespace Zav
