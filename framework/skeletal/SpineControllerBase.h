#pragma once
#include "framework/skeletal/SpineInitializer.h"

namespace Zarodor::Spine {

/// Shows and plays a skeletal model on the component beside it.
class SpineControllerBase : public Component {
  public:
    using AssetLoader = std::shared_ptr<AssetManagement::IAssetLoader>;

    /// What the files of a model are called stands above `SpineInitializer`.
    Task<> InitializeAsync(AssetLoader loader, std::string spineName, std::vector<std::string> motionListFileNames,
                           float scale);
    /// The same for a base model that wears parts of others. Its own skin is `defaultSkinName`.
    Task<> InitializeWithPartsAsync(AssetLoader loader, std::string spineName, std::string defaultSkinName,
                                    std::vector<std::string> motionListFileNames, float scale,
                                    std::vector<std::string> partsName);

    // Once it is initialised. A name that the model lacks raises an `UnknownNameError`.

    /// Takes over from what plays on the track.
    void SetAnimation(std::string_view animationName, int trackNumber, bool isLoop);
    /// Waits for the end of what the track plays, and `delay` seconds longer.
    void AddAnimation(std::string_view animationName, int trackNumber, bool isLoop, float delay);
    /// Waits until an animation has come to its end, on whatever track; of one that loops, to the end of a round.
    Task<> WaitUntilPlayAnimationAsync();

    FIELDS(_defaultSkinName, _defaultScale)

  protected:
    virtual Ptr<Figure> GetFigure() const = 0;
    /// Raises an error before there is a model.
    Skeleton& GetSkeleton() const;

  private:
    MotionPlayer& AnimationState() const;

    std::string _defaultSkinName;
    float _defaultScale = 1;
    std::shared_ptr<MotionPlayer> _animationState;
};

} // namespace Zarodor::Spine
