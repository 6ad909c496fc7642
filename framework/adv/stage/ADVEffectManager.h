#pragma once
#include "engine/core/GameObject.h"
#include "engine/ui/Image.h"
#include "framework/Namespace.h"

#include <string>
#include <vector>

namespace Zarodor::ADV {

enum class ADVEffectType { Shader, Animation, Particle };

/// Covers the stage with a material.
class ADVViewShaderEffect : public Component {
  public:
    Task<> ShowAsync(std::string effectName);
    void Hide() { gameObject().SetActive(false); }

    FIELDS(_effect)

  private:
    Ptr<Image> _effect;
};

/// Plays templates that have an `Animation` at their root.
class ADVViewAnimationEffect : public Component {
  public:
    /// Waits for the animation, unless it loops or the story is being skipped.
    Task<> ShowAsync(std::string effectName);
    /// Removes all effects.
    void Hide();

  private:
    std::vector<Ptr<GameObject>> _effects;
};

/// Screen effects. A missing one fails its command.
class ADVEffectManager : public Component {
  public:
    /// `Particle` shows nothing.
    Task<> ShowAsync(ADVEffectType effectType, std::string effectName);
    void Hide();

    FIELDS(_shaderEffect, _animationEffect)

  private:
    Ptr<ADVViewShaderEffect> _shaderEffect;
    Ptr<ADVViewAnimationEffect> _animationEffect;
};

} // namespace Zarodor::ADV
