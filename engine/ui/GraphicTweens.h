#pragma once
#include "engine/core/Tween.h"

namespace engine {

class CanvasGroup;
class Graphic;
class Image;
class Label;

// Tweens of what graphics show; they end with their graphic.

Tween FadeTo(Graphic& graphic, float alpha, float duration);
Tween FadeTo(CanvasGroup& group, float alpha, float duration);
Tween ColorTo(Graphic& graphic, Color end, float duration);
Tween FillTo(Image& image, float amount, float duration);
/// Types the text, from the characters that are visible to all of them.
Tween TypeOut(Label& label, float duration);

} // namespace engine
