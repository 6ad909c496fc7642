#pragma once
#include "engine/model/MotionPlayer.h"
#include "engine/model/Skeleton.h"
#include "engine/model/SkeletonAsset.h"

namespace engine {

/// What the components that show a skeletal figure have in common: `FigureRenderer` in the world and `FigureGraphic` on
/// a canvas. The place of their object is the place of the figure.
class Figure {
  public:
    virtual ~Figure() = default;

    /// Shows a figure at rest, in its first skin and with a player of its own. After an error the one before stays.
    void Show(std::shared_ptr<SkeletonAsset> asset);

    /// Empty for the default skin.
    void SetFirstSkin(std::string name) { _firstSkin = std::move(name); }

    /// Null until something is shown.
    const std::shared_ptr<Skeleton>& GetSkeleton() const { return _skeleton; }
    /// Another one of the figure that is shown, which may wear what no other wears.
    void SetSkeleton(std::shared_ptr<Skeleton> skeleton);
    /// Null until something is shown.
    const std::shared_ptr<MotionPlayer>& Player() const { return _player; }

    void SetSpeed(float value) { _speed = value; }

  protected:
    /// One frame: moves on, and tells what was passed.
    void Move();
    void Fill(Mesh& mesh, Color color) const;
    /// After `Show`. Null when the picture of the figure is missing.
    virtual void TakeMaterial(std::shared_ptr<Material> material) = 0;

    std::string _firstSkin;
    float _speed = 1;
    float _mixSeconds = 0.2f; ///< from one motion to the next

  private:
    std::shared_ptr<SkeletonAsset> _asset;
    std::shared_ptr<Skeleton> _skeleton;
    std::shared_ptr<MotionPlayer> _player;
};

} // namespace engine
