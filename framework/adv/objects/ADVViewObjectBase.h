#pragma once
#include "engine/core/GameObject.h"
#include "engine/core/Tween.h"
#include "engine/ui/CanvasGroup.h"
#include "framework/Namespace.h"

#include <functional>
#include <string>

namespace Zarodor::ADV {

ENUM(FadeType, None, FadeIn, FadeOut)

/// Waits for a tween. One without a duration reaches its end at once, not in the next frame.
inline Task<> RunTweenAsync(Tween tween, float duration) {
    if (duration <= 0)
        tween.Complete();
    return tween.Wait();
}

/// Something on the stage that a script addresses by name. Times are seconds; a new move, fade or zoom replaces the
/// one that is running.
class ADVViewObjectBase : public Component {
  public:
    /// Called by `Hide`, just before it destroys the object.
    std::function<void()> OnHide = [] {};
    /// Called with the start and end x after each move.
    std::function<void(float, float)> OnMoved = [](float, float) {};

    /// The rectangle that moves and jumps: the object's own unless the template names another.
    RectTransform& rect() const { return _rectTransform ? *_rectTransform : gameObject().rect(); }
    /// The rectangle that zooms and shakes: the object's own unless the template names another.
    RectTransform& Body() const { return _body ? *_body : gameObject().rect(); }
    void SetAnchoredPosition(Vector2 value) { rect().SetAnchoredPosition(value); }

    void Show() { gameObject().SetActive(true); }
    /// Destroys the object, unless the story has only one of its kind.
    virtual void Hide();

    /// Shows the object and moves it sideways. A `from` of 0 means its current x.
    Task<> MoveAsync(float from, float to, Ease easeType, float duration);
    Task<> MoveAsync(float to) { return MoveAsync(0, to, Ease::Unset, 0); }
    /// Anything but `FadeIn` fades out. Does nothing without a canvas group.
    virtual Task<> FadeAsync(FadeType fadeType, float duration);
    /// Leaves the object as visible as it is in the middle of a fade.
    void StopFade() { _fade.Stop(); }
    /// Zooms the body, and back again unless `isFix` is set.
    virtual Task<> ChangeScaleToBodyAsync(float scale, float duration, bool isFix);
    /// Only characters can shake in a loop.
    virtual Task<> ShakeAsync(float power, float duration, bool loop);
    Task<> JumpAsync(float power, int count, float duration);

    FIELDS(optional(_rectTransform), optional(_body), optional(_canvasGroup))

  protected:
    /// Ends a running shake at its rest position, then starts a new one.
    Tween StartShake(float power, float duration);

  private:
    Ptr<RectTransform> _rectTransform, _body;
    Ptr<CanvasGroup> _canvasGroup;
    Tween _move, _fade, _zoom, _shake, _jump;
};

/// A view object that the story template places in advance, under a fixed name.
class ADVViewObjectPlain : public ADVViewObjectBase {
  public:
    const std::string& ObjectName() const { return _objectName; }

    MORE_FIELDS(ADVViewObjectBase, _objectName)

  private:
    std::string _objectName;
};

} // namespace Zarodor::ADV
