#pragma once
#include "client/Namespace.h"
#include "engine/animation/Animation.h"
#include "engine/core/Tween.h"
#include "engine/ui/Graphic.h"

namespace Zav {

/// The lettering of an upgrade: that it is complete, and then that a level was gained. Lines shoot across it.
///
/// Cancelling finishes an animation at once. The lines are not reset, so each of the two plays once.
class CardUpgradeTrainingCompleteImageView : public Component {
  public:
    Task<> PlayTrainingCompleteAnime(CancellationToken token = {});
    /// Replaces the first lettering.
    Task<> PlayLevelUpAnime(CancellationToken token = {});
    /// The flight of eight lines.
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
    Ptr<Animation> _levelUpParticle; ///< the burst of sparks at its end
};

} // namespace Zav
