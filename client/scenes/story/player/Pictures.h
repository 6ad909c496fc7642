#pragma once
#include "client/scenes/story/player/StoryNames.h"
#include "engine/ui/layout/AspectRatioFitter.h"
#include "framework/adv/objects/ADVSpriteCache.h"
#include "framework/adv/stage/ADVViewBackground.h"
#include "shared/player/Card.h"

// The images that the game adds to the story stage: transparent layers, the slide background and card backgrounds.
namespace Zav {

/// A full-screen image with transparent parts. A new animation first completes the running one.
class ADVTransparentLayer : public Component {
  public:
    static constexpr float SlideMoveHorizontal = 2600, SlideMoveVertical = 2000;

    /// Shows an image without an animation.
    void UpdateSprite(std::shared_ptr<Sprite> sprite);
    Task<> FadeAsync(float duration, float from, float to);
    /// Types 3 to 6 slide in from the left, right, top and bottom; 7 to 10 slide out to those sides.
    Task<> SlideAsync(float duration, int type);
    /// Types 11 to 18.
    Task<> ZoomAsync(float duration, int type);
    /// Jumps to the end of the running animation.
    void DoCancelCommand() { _animation.Complete(); }

    FIELDS(own(_layerImage), own(_fitter))

  private:
    struct Pose {
        Vector2 position = {}, scale = {1, 1};
        float alpha = 1;
    };

    void Apply(const Pose& pose);
    Task<> AnimateAsync(float duration, Pose from, Pose to);

    Ptr<Image> _layerImage;
    Ptr<AspectRatioFitter> _fitter;
    Tween _animation;
};

class ADVTransparentTextLayer final : public ADVTransparentLayer {};

/// One set of transparent layers.
class TransparentLayerSet : public Component {
  public:
    /// Shows an image on a layer, and completes when the transition `type` has finished.
    Task<> ShowImageAsync(std::string imgPath, int layer, float duration, int type);
    void DoCancelCommand();
    /// The name of this set in scripts and in the log.
    virtual std::string_view Keyword() const = 0;

    FIELDS(_layers)

  private:
    std::vector<Ptr<ADVTransparentLayer>> _layers;
    std::shared_ptr<ADVSpriteCache> _spriteCache = std::make_shared<ADVSpriteCache>();
};

class ADVTransparentLayerManager final : public TransparentLayerSet {
  public:
    std::string_view Keyword() const override { return "透過レイヤー"; }
};

class ADVTransparentTextLayerManager final : public TransparentLayerSet {
  public:
    std::string_view Keyword() const override { return "透過文字レイヤー"; }
};

/// A background that is larger than the stage and glides across it. Positions run from -1 (its left or bottom edge is
/// in view) to 1.
class ADVViewSlideBackground : public ADVViewObjectBase {
  public:
    Task<> ShowImageAsync(std::shared_ptr<Sprite> sprite, Vector2 position, float scale);
    /// Replaces a running slide. `speed` is in units per second; for 0 or less it jumps.
    Task<> SlideBackgroundAsync(Vector2 targetPosition, float speed, Ease ease);
    void HideImage();
    /// The view stays for the next image.
    void Hide() override;
    Vector2 ConvertAnchorPosition(Vector2 position) const;
    void Refresh();
    void Simple(std::shared_ptr<Sprite> sprite) { UpdateSprite(*_background, std::move(sprite)); }
    virtual void UpdateSprite(Image& image, std::shared_ptr<Sprite> sprite);

    MORE_FIELDS(ADVViewObjectBase, _background)

  private:
    Ptr<Image> _background;
    Tween _slideTween;
};

class ADVSlideBackgroundImageManager final : public Component {
  public:
    Ptr<ADVViewSlideBackground> BackgroundView() const { return _background; }
    Task<> ShowImageAsync(std::string bgImgPath, Vector2 position, float scale);

    FIELDS(_background)

  private:
    Ptr<ADVViewSlideBackground> _background;
    std::shared_ptr<ADVSpriteCache> _spriteCache = std::make_shared<ADVSpriteCache>();
};

/// A background that adapts to its image's aspect ratio, and keeps the head of a card's illustration in view.
class ADVViewBackgroundZav final : public ADVViewBackground {
  public:
    /// The card whose illustration will be shown next, if any.
    std::optional<Shared::Card> Card;

    MORE_FIELDS(ADVViewBackground, _fitter)

  protected:
    void UpdateSprite(Image& bgImage, std::shared_ptr<Sprite> sprite) override;

  private:
    Ptr<AspectRatioFitter> _fitter;
};

} // namespace Zav
