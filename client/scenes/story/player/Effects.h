#pragma once
#include "client/scenes/story/player/StoryNames.h"
#include "engine/ui/Image.h"
#include "framework/AutoCancellationTokenSource.h"
#include "framework/adv/objects/ADVViewObjectBase.h"

namespace Zav {

ENUM(ADVEffectLayer, BeforeCharacter, BehindCharacter)

/// The root of a screen effect's template.
class ADVEffectController : public ADVViewObjectBase {
  public:
    virtual Task<> ShowAsync(float fadeTime);
    virtual Task<> HideAsync(float fadeTime);

  private:
    Zarodor::AutoCancellationTokenSource _requests{*this};
};

/// The screen effects of a story by path. Each is loaded once, and kept while it is hidden.
class ADVEffectManagerZav final : public Component {
  public:
    Task<> ShowEffectAsync(std::string effectName, int layer, float fadeTime);
    /// Also cancels a show that is still loading.
    Task<> HideEffectAsync(std::string effectName, float fadeTime);

    FIELDS(_layers)

  private:
    struct Effect {
        Ptr<ADVEffectController> controller;
        int requests = 0;
    };

    std::vector<Ptr<Transform>> _layers; ///< by `ADVEffectLayer`
    std::map<std::string, Effect> _effectDic;
};

/// The black or white overlay on the stage. A fade-in brings the overlay in, which hides the stage.
class ADVFadeManager final : public Component {
  public:
    /// A colour other than "黒" and "白" keeps the overlay's current colour.
    Task<> FadeAsync(FadeType fadeType, std::string transitionColor, float duration);
    /// Resets the overlay.
    Task<> FadeOutAsync();

    FIELDS(own(_sceneTransition))

  private:
    static constexpr float FadeTime = 0.2f;

    Ptr<Image> _sceneTransition;
    Tween _fade;
};

} // namespace Zav
