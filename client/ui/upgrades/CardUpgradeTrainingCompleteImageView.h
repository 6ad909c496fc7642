#pragma once
#include "client/Namespace.h"
#include "engine/animation/Animation.h"
#include "engine/core/Tween.h"
#include "engine/ui/Graphic.h"

namespace Zav {

/// The texts after an upgrade: first that it is complete, then that a level was gained. Lines fly across them.
///
/// Cancellation jumps to the end of an animation. The lines are not reset, so each of the two plays only once.
class CardUpgradeTrainingCompleteImageView : public Component {
  public:
    Task<> PlayTrainingCompleteAnime(CancellationToken token = {});
    /// Replaces the first text.
    Task<> PlayLevelUpAnime(CancellationToken token = {});
    /// The movements of the eight lines.
    static Sequence GetLineAnimations(const std::vector<Ptr<RectTransform>>& lineTransforms);

    FIELDS(_completeTextImage, _completeLineTransforms, _completeLinesRoot, _levelUpTextImage, _levelUpLineTransforms,
           _levelUpLinesRoot, _levelUpParticle)

  private:
    Ptr<Graphic> _completeTextImage;
    std::vector<Ptr<RectTransform>> _completeLineTransforms;
    Ptr<GameObject> _completeLinesRoot;
    Ptr<Graphic> _levelUpTextImage;
    std::vector<Ptr<RectTransform>> _levelUpLineTransforms;
    Ptr<GameObject> _levelUpLinesRoot;
    Ptr<Animation> _levelUpParticle; ///< the particles at the end of the animation
};

} // namespace Zav
