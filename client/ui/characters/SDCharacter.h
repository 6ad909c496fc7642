#pragma once
#include "client/Namespace.h"
#include "engine/animation/Animation.h"
#include "engine/ui/Image.h"
#include "framework/AutoCancellationTokenSource.h"
#include "shared/player/Card.h"

namespace Zav {

/// A small flat figure of a card's character in the UI.
class SDCharacter final : public Component {
  public:
    /// Stored for callers; the figure does not use it.
    Card::SDPose CurrentPose = Card::SDPose::Normal;

    /// The figure is hidden until its sprites are loaded. The newest request wins.
    Task<> LoadAsync(int clothId, Card::SDPose pose, CancellationToken cancelToken = {});
    /// Does nothing before the sprites are loaded.
    void ChangePose(Card::SDPose pose);
    /// Starts at a random point of the clip, so that several figures do not move synchronously.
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
