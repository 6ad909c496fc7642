#pragma once
#include "engine/model/MotionPlayer.h"
#include "engine/model/Skeleton.h"
#include "engine/model/SkeletonAsset.h"

namespace engine {

/// The shared base of `FigureRenderer` (in the world) and `FigureGraphic` (on a canvas), which show a skeletal figure
/// at their object's position.
class Figure {
  public:
    virtual ~Figure() = default;

    /// Shows a figure in its rest pose and first skin, with a new player. On an error the previous figure stays.
    void Show(std::shared_ptr<SkeletonAsset> asset);

    /// Empty for the default skin.
    void SetFirstSkin(std::string name) { _firstSkin = std::move(name); }

    /// Null until something is shown.
    const std::shared_ptr<Skeleton>& GetSkeleton() const { return _skeleton; }
    /// Replaces the skeleton with another instance of the same figure, which may have its own skin.
    void SetSkeleton(std::shared_ptr<Skeleton> skeleton);
    /// Null until something is shown.
    const std::shared_ptr<MotionPlayer>& Player() const { return _player; }

    void SetSpeed(float value) { _speed = value; }

  protected:
    /// Advances one frame and publishes the events passed.
    void Move();
    void Fill(Mesh& mesh, Color color) const;
    /// Called after `Show`; null when the figure's texture is missing.
    virtual void TakeMaterial(std::shared_ptr<Material> material) = 0;

    std::string _firstSkin;
    float _speed = 1;
    float _mixSeconds = 0.2f; ///< cross-fade time between motions

  private:
    std::shared_ptr<SkeletonAsset> _asset;
    std::shared_ptr<Skeleton> _skeleton;
    std::shared_ptr<MotionPlayer> _player;
};

} // namespace engine
