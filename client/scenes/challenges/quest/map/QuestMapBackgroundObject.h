#pragma once
#include "client/Namespace.h"
#include "engine/animation/Animation.h"

namespace Zav {

/// The scenery behind a tour, which moves along with its blocks. It is in the tour's bundle template, whose clip has
/// one frame for each block.
class QuestMapBackgroundObject : public Component {
  public:
    static constexpr int LowestFrameRate = 30;

    /// The block in the centre of the screen, with a fraction between two blocks.
    void SetBlock(float blockPosition);

    void Awake() override;

    FIELDS(own(_backgroundAnimation), _animationFrameRate)

  private:
    Ptr<Animation> _backgroundAnimation;
    int _animationFrameRate = LowestFrameRate;
    Animation::State _state;
};

} // namespace Zav
