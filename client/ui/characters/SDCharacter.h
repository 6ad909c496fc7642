#pragma once
#include "client/Namespace.h"
#include "engine/animation/Animation.h"
#include "engine/ui/Image.h"
#include "framework/AutoCancellationTokenSource.h"
#include "shared/player/Card.h"

namespace Zav {

/// A card's character as a small flat figure in the interface.
class SDCharacter final : public Component {
  public:
    /// For callers to remember a pose; the figure neither reads nor changes it.
    Card::SDPose CurrentPose = Card::SDPose::Normal;

    /// The figure is hidden until its sprites have arrived. The newest request wins.
    Task<> LoadAsync(int clothId, Card::SDPose pose, CancellationToken cancelToken = {});
    /// Does nothing before the sprites are loaded.
    void ChangePose(Card::SDPose pose);
    /// From a random point of the clip, so that several figures do not move in step.
    void PlayIdle();
    void PlaySpin() { _animation->Play("Spin"); }

    Vector2 ImageSize() const { return _mapCharacter->rect().Size(); }

    void OnEnable() override { PlayIdle(); }

    FIELDS(_mapCharacter, own(_animation))

  private:
    Ptr<Image> _mapCharacter;
    Ptr<Animation> _animation;

    std::vector<std::shared_ptr<Sprite>> _sprites; ///< by pose
    Zarodor::AutoCancellationTokenSource _loadCanceller{*this};
};

} // namespace Zav
