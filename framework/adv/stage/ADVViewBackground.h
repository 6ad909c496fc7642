#pragma once
#include "engine/draw/Material.h"
#include "engine/ui/Image.h"
#include "framework/AutoCancellationTokenSource.h"
#include "framework/adv/objects/ADVViewObjectBase.h"

#include <memory>
#include <string>

namespace Zarodor::ADV {

/// The background image or colour, with its transitions and filters. It is transparent until the first one is set. A
/// new request stops the running transition, which then leaves the images unchanged.
class ADVViewBackground : public ADVViewObjectBase {
  public:
    static constexpr const char* SHADER_FILTER = "Zarodor/ADV/BackgroundFilter";
    static constexpr const char* SHADER_TRANSITION = "Zarodor/ADV/Transition";
    static constexpr const char* SHADER_SEPIA_KEYWORD = "_USE_SEPIA";

    /// `transitionType` is a name in the transition table; an unknown one cuts.
    Task<> ShowImageAsync(std::shared_ptr<Sprite> sprite, float duration, std::string transitionType,
                          std::shared_ptr<Sprite> ruleImage);
    Task<> ShowBackgroundColorAsync(Color color, float duration) { return CrossFadeAsync(nullptr, color, duration); }
    /// Fades to sepia or to a tint. A tint ends with its image; sepia stays until a tint replaces it.
    void ApplyFilter(const std::string& filterName, const std::string& hexColor, float duration, float darkness);

    void Awake() override;
    /// Clears the stage. The view stays for the next background.
    void Hide() override;

    MORE_FIELDS(ADVViewObjectBase, _background, _subBackground)

  protected:
    /// Without a sprite the image returns to the size of the stage.
    virtual void UpdateSprite(Image& bgImage, std::shared_ptr<Sprite> sprite);

  private:
    Task<> CrossFadeAsync(std::shared_ptr<Sprite> sprite, Color color, float duration);
    Task<> TransitionColorAsync(std::shared_ptr<Sprite> sprite, float duration, Color color);
    Task<> TransitionAsync(std::shared_ptr<Sprite> sprite, float duration, std::shared_ptr<Sprite> ruleImage);
    /// Stops the running transition and takes the tint off. The token is cancelled by the next request.
    CancellationToken Refresh();
    void ShowMain(std::shared_ptr<Sprite> sprite, Color color = Color::White);
    void ShowSub(std::shared_ptr<Sprite> sprite, Color color, std::shared_ptr<Material> material);
    void HideSub();
    void FadeSepia(float weight, float darkness, float duration);

    Ptr<Image> _background, _subBackground;
    Vector2 _backgroundSize;
    AutoCancellationTokenSource _fadeCanceller{*this};
    std::shared_ptr<Material> _filterMaterial;
    Tween _transition, _sepiaFade, _tintFade;
};

} // namespace Zarodor::ADV
