#pragma once
#include "framework/skeletal/SpineInitializer.h"

namespace Zarodor::Spine {

/// Shows and plays a skeletal model through the figure component on the same object.
class SpineControllerBase : public Component {
  public:
    using AssetLoader = std::shared_ptr<AssetManagement::IAssetLoader>;

    /// `SpineInitializer` describes the file names of a model.
    Task<> InitializeAsync(AssetLoader loader, std::string spineName, std::vector<std::string> motionListFileNames,
                           float scale);
    /// Initializes a base model that wears parts of others. Its own skin is `defaultSkinName`.
    Task<> InitializeWithPartsAsync(AssetLoader loader, std::string spineName, std::string defaultSkinName,
                                    std::vector<std::string> motionListFileNames, float scale,
                                    std::vector<std::string> partsName);

    // These require an initialised model. An unknown name throws `UnknownNameError`.

    /// Replaces the track's current animation.
    void SetAnimation(std::string_view animationName, int trackNumber, bool isLoop);
    /// Queues an animation to start `delay` seconds after the track's current one ends.
    void AddAnimation(std::string_view animationName, int trackNumber, bool isLoop, float delay);
    /// Waits until an animation on any track ends or completes a loop.
    Task<> WaitUntilPlayAnimationAsync();

    FIELDS(_defaultSkinName, _defaultScale)

  protected:
    virtual Ptr<Figure> GetFigure() const = 0;
    /// Throws before a model is loaded.
    Skeleton& GetSkeleton() const;

  private:
    MotionPlayer& AnimationState() const;

    std::string _defaultSkinName;
    float _defaultScale = 1;
    std::shared_ptr<MotionPlayer> _animationState;
};

} // namespace Zarodor::Spine
