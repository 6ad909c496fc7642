#pragma once
#include "engine/core/Tween.h"

namespace engine {

class CanvasGroup;
class Graphic;
class Image;
class Label;

// Tweens of graphics; they stop when their graphic is destroyed.

Tween FadeTo(Graphic& graphic, float alpha, float duration);
Tween FadeTo(CanvasGroup& group, float alpha, float duration);
Tween ColorTo(Graphic& graphic, Color end, float duration);
Tween FillTo(Image& image, float amount, float duration);
/// Reveals the rest of the text character by character.
Tween TypeOut(Label& label, float duration);

} // namespace engine
