#pragma once
#include "client/Namespace.h"
#include "engine/animation/Animation.h"

namespace Zav {

class RaidBossCharacter;

/// A shot at an opponent. It flies in a curve, fast at first, and the opponent flinches when it arrives.
class RaidBossAttackEffect : public Component {
  public:
    static constexpr float AnimationSeconds = 0.7f;

    /// Call it before the song, so that no shot allocates memory.
    void Prepare() { bulletAnimation->Prepare(); }
    void Play();

    void Update() override;

    FIELDS(own(bulletAnimation), link(_target), _beginPosition, _defaultEndPosition, _endPositionBlur,
           _controlPointBlur, _controlPoint, _endPosition)

  private:
    Ptr<Animation> bulletAnimation;
    Ptr<RaidBossCharacter> _target;
    Vector3 _beginPosition, _defaultEndPosition;
    float _endPositionBlur = 0, _controlPointBlur = 0; ///< how far the points of a flight are from the usual ones
    Vector3 _controlPoint, _endPosition;               ///< of the present flight
    double _beginTime = 0;
    bool isHit = false;
};

} // namespace Zav
