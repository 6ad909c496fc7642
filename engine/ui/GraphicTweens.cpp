/*
 * Builds tweens that animate a property of a graphic or canvas group through its public getter and
 * setter, so that each step has the same side effects as a normal change, such as requesting a
 * rebuild.
 */
#include "engine/ui/GraphicTweens.h"

#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"

namespace engine {
namespace {

// `C` is deduced from the component and both member pointers, so the accessors must be declared in
// that class itself, not inherited.
template <class T, class C> Tween Change(C& component, T (C::*get)() const, void (C::*set)(T), T end, float duration) {
    Ptr<C> target = component;
    return Tween::To<T>([target, get] { return (target.Get()->*get)(); },
                        [target, set](T value) { (target.Get()->*set)(value); }, end, duration)
        .TieTo(component);
}

} // namespace

Tween FadeTo(Graphic& graphic, float alpha, float duration) {
    return Change(graphic, &Graphic::Alpha, &Graphic::SetAlpha, alpha, duration);
}
Tween FadeTo(CanvasGroup& group, float alpha, float duration) {
    return Change(group, &CanvasGroup::Alpha, &CanvasGroup::SetAlpha, alpha, duration);
}
Tween ColorTo(Graphic& graphic, Color end, float duration) {
    return Change(graphic, &Graphic::Color, &Graphic::SetColor, end, duration);
}
Tween FillTo(Image& image, float amount, float duration) {
    return Change(image, &Image::FillAmount, &Image::SetFillAmount, amount, duration);
}

Tween TypeOut(Label& label, float duration) {
    // A label that shows everything has -1, and so starts from 0. The end is the count at this
    // moment; text set later does not extend it.
    const int first = std::max(0, label.VisibleCharacters()), last = label.CharacterCount();
    Ptr<Label> target = label;
    return Tween::Between<int>(first, last, duration, [target](int value) { target->SetVisibleCharacters(value); })
        .TieTo(label);
}

} // namespace engine
