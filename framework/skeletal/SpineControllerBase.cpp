/*
 * Loads a skeletal model into a figure that the derived class supplies, then passes animation
 * requests to that figure's player. One of the two initializations must finish first, because it
 * is what stores the player. The playing methods and GetSkeleton go through AnimationState, which
 * throws while no player is stored.
 */
#include "framework/skeletal/SpineControllerBase.h"

#include "framework/skeletal/AttachableSpineInitializer.h"

COMPONENT(Zarodor::Spine::SpineControllerBase)

namespace Zarodor::Spine {

Task<> SpineControllerBase::InitializeAsync(AssetLoader loader, std::string spineName,
                                            std::vector<std::string> motionListFileNames, float scale) {
    // The scales multiply: a scale of 0.5 with a _defaultScale of 2 loads the model at 1. The
    // local pointer keeps the initializer alive while its task is awaited.
    auto initializer =
        std::make_shared<SpineInitializer>(std::move(loader), GetFigure(), _defaultSkinName, scale * _defaultScale);
    co_await initializer->InitializeAsync(std::move(spineName), std::move(motionListFileNames));
    // Comes last, so a load that throws leaves _animationState as it was.
    _animationState = GetFigure()->Player();
}

Task<> SpineControllerBase::InitializeWithPartsAsync(AssetLoader loader, std::string spineName,
                                                     std::string defaultSkinName,
                                                     std::vector<std::string> motionListFileNames, float scale,
                                                     std::vector<std::string> partsName) {
    // The field's skin name goes to the constructor, while the parameter names the base model's
    // own skin.
    auto initializer = std::make_shared<AttachableSpineInitializer>(std::move(loader), GetFigure(), _defaultSkinName,
                                                                    scale * _defaultScale);
    auto skeleton = co_await initializer->InitializeWithPartsAsync(
        std::move(spineName), std::move(defaultSkinName), std::move(motionListFileNames), std::move(partsName));
    GetFigure()->SetSkeleton(skeleton);
    skeleton->ResetSlots();
    _animationState = GetFigure()->Player();
}

void SpineControllerBase::SetAnimation(std::string_view animationName, int trackNumber, bool isLoop) {
    AnimationState().Play(animationName, trackNumber, isLoop);
}

void SpineControllerBase::AddAnimation(std::string_view animationName, int trackNumber, bool isLoop, float delay) {
    AnimationState().Queue(animationName, trackNumber, isLoop, delay);
}

Task<> SpineControllerBase::WaitUntilPlayAnimationAsync() { co_await AnimationState().OnEnd().First(DestroyToken()); }

Skeleton& SpineControllerBase::GetSkeleton() const {
    // Called only for its check, which throws before the figure's skeleton is dereferenced.
    AnimationState();
    return *GetFigure()->GetSkeleton();
}

MotionPlayer& SpineControllerBase::AnimationState() const {
    if (!_animationState)
        throw Error("the skeletal model of " + Name() + " is not initialised");
    return *_animationState;
}

} // namespace Zarodor::Spine
