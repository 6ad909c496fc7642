#pragma once
#include "framework/adv/objects/ADVSpriteCache.h"
#include "framework/adv/stage/ADVViewBackground.h"

#include <memory>
#include <string>
#include <string_view>

namespace Zarodor::ADV {

/// Loads images for the background view. Of two requests, the newer wins regardless of which load ends first.
class ADVBackgroundImageManager : public Component {
  public:
    /// The transition "ルール画像=name" wipes with the greyscale rule image of that name.
    static constexpr std::string_view RuleImageKeyword = "ルール画像", RuleImageSplitter = "=";

    /// A missing image is logged and leaves the stage unchanged.
    Task<> ShowImageAsync(std::string bgImgPath, float duration, std::string transitionType);
    Task<> ShowColorAsync(Color color, float duration);

    /// Empty for a transition without a rule image.
    static std::string GetRuleImagePath(const std::string& transitionType);

    Ptr<ADVViewBackground> BackgroundView() const { return _background; }
    float GetWidth() const { return _rectTransform->Size().x; }

    void OnDestroy() override { _spriteCache->ClearAll(); }

    FIELDS(_background, own(_rectTransform))

  private:
    Ptr<ADVViewBackground> _background;
    Ptr<RectTransform> _rectTransform;
    std::shared_ptr<ADVSpriteCache> _spriteCache = std::make_shared<ADVSpriteCache>();
    AutoCancellationTokenSource _requestCanceller{*this};
};

} // namespace Zarodor::ADV
