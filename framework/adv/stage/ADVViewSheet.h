#pragma once
#include "engine/core/GameObject.h"
#include "engine/core/Tween.h"
#include "engine/ui/CanvasGroup.h"
#include "framework/Namespace.h"

namespace Zarodor::ADV {

/// A sheet over the whole stage, whose opacity fades.
class ADVViewSheet : public Component {
  public:
    /// Stops the running fade, whose wait then ends.
    Task<> FadeAsync(float from, float to, float duration);

    FIELDS(own(_canvasGroup))

  private:
    Ptr<CanvasGroup> _canvasGroup;
    Tween _fade;
};

/// In front of the characters.
class ADVViewForeground : public ADVViewSheet {};
/// Between the background and the characters.
class ADVViewMiddleground : public ADVViewSheet {};

class ADVForegroundImageManager : public Component {
  public:
    Task<> FadeAsync(float from, float to, float duration) { return _foreground->FadeAsync(from, to, duration); }

    FIELDS(_foreground)

  private:
    Ptr<ADVViewForeground> _foreground;
};

class ADVMiddlegroundImageManager : public Component {
  public:
    Task<> FadeAsync(float from, float to, float duration) { return _middleground->FadeAsync(from, to, duration); }

    FIELDS(_middleground)

  private:
    Ptr<ADVViewMiddleground> _middleground;
};

} // namespace Zarodor::ADV
