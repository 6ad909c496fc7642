/*
 * Small helpers that change one part of a transform, graphic or sprite and keep the rest, plus
 * functions that work on a whole object tree. The vector setters share one pattern: read the
 * current value, replace or add to the named components, and write the whole value back through
 * the object's own setter. Macros generate this for the properties with three axes, and those of
 * RectTransform with two are written out by hand.
 */
#pragma once
#include "engine/core/GameObject.h"
#include "engine/draw/WorldRenderer.h"
#include "engine/ui/Graphic.h"
#include "framework/Namespace.h"

#include <vector>

namespace Zarodor::Extensions {

// Per-axis setters: SetPositionX, AddLocalScaleXY, SetLocalEulerAnglesYZ and so on. Set replaces the named components
// and Add adds to them; the others are unchanged.

#define ZARODOR_AXES(Verb, Op, Property)                                                                               \
    inline void Verb##Property##X(Transform& self, float x) {                                                          \
        auto v = self.Property();                                                                                      \
        v.x Op x;                                                                                                      \
        self.Set##Property(v);                                                                                         \
    }                                                                                                                  \
    inline void Verb##Property##Y(Transform& self, float y) {                                                          \
        auto v = self.Property();                                                                                      \
        v.y Op y;                                                                                                      \
        self.Set##Property(v);                                                                                         \
    }                                                                                                                  \
    inline void Verb##Property##Z(Transform& self, float z) {                                                          \
        auto v = self.Property();                                                                                      \
        v.z Op z;                                                                                                      \
        self.Set##Property(v);                                                                                         \
    }                                                                                                                  \
    inline void Verb##Property##XY(Transform& self, float x, float y) {                                                \
        auto v = self.Property();                                                                                      \
        v.x Op x, v.y Op y;                                                                                            \
        self.Set##Property(v);                                                                                         \
    }                                                                                                                  \
    inline void Verb##Property##YZ(Transform& self, float y, float z) {                                                \
        auto v = self.Property();                                                                                      \
        v.y Op y, v.z Op z;                                                                                            \
        self.Set##Property(v);                                                                                         \
    }                                                                                                                  \
    inline void Verb##Property##XZ(Transform& self, float x, float z) {                                                \
        auto v = self.Property();                                                                                      \
        v.x Op x, v.z Op z;                                                                                            \
        self.Set##Property(v);                                                                                         \
    }
// Op becomes the operator between component and argument, so one body serves both verbs.
// AddPositionX(t, 2) reads t.Position(), does v.x += 2 and calls t.SetPosition(v), which takes an
// x of 5 to 7. The forms for two axes change both components before a single write, so the setter
// runs once.
#define ZARODOR_SET_AND_ADD(Property) ZARODOR_AXES(Set, =, Property) ZARODOR_AXES(Add, +=, Property)
// Each use defines twelve inline functions: six axis combinations for Set and six for Add.
// Transform needs a getter of exactly this name and a setter with the prefix Set. The macros are
// undefined after the last use, so they do not reach the files that include this header.
ZARODOR_SET_AND_ADD(Position)
ZARODOR_SET_AND_ADD(LocalPosition)
ZARODOR_SET_AND_ADD(LocalScale)
ZARODOR_SET_AND_ADD(EulerAngles)
ZARODOR_SET_AND_ADD(LocalEulerAngles)
#undef ZARODOR_SET_AND_ADD
#undef ZARODOR_AXES

inline void SetAnchoredPositionX(RectTransform& self, float x) {
    // The vector is rebuilt from the new x and the current y, so a y set just before this call
    // survives.
    self.SetAnchoredPosition({x, self.AnchoredPosition().y});
}
inline void SetAnchoredPositionY(RectTransform& self, float y) {
    self.SetAnchoredPosition({self.AnchoredPosition().x, y});
}
inline void AddAnchoredPositionX(RectTransform& self, float x) {
    self.SetAnchoredPosition(self.AnchoredPosition() + Vector2(x, 0));
}
inline void AddAnchoredPositionY(RectTransform& self, float y) {
    self.SetAnchoredPosition(self.AnchoredPosition() + Vector2(0, y));
}
// With a size delta of (100, 40), SetSizeDeltaX(rect, 60) writes (60, 40) and AddSizeDeltaX(rect,
// 60) writes (160, 40).
inline void SetSizeDeltaX(RectTransform& self, float x) { self.SetSizeDelta({x, self.SizeDelta().y}); }
inline void SetSizeDeltaY(RectTransform& self, float y) { self.SetSizeDelta({self.SizeDelta().x, y}); }
inline void AddSizeDeltaX(RectTransform& self, float x) { self.SetSizeDelta(self.SizeDelta() + Vector2(x, 0)); }
inline void AddSizeDeltaY(RectTransform& self, float y) { self.SetSizeDelta(self.SizeDelta() + Vector2(0, y)); }

/// All descendants, depth first.
std::vector<Transform*> GetChildren(const Transform& self, bool includeSelf = false);

// The recursive setters also change the object itself, which GetChildren leaves out by default.
void SetTagRecursively(GameObject& self, const std::string& tag);
void SetLayerRecursively(GameObject& self, int layer);
/// Sets the layer by name; see `LayerNamed`.
void SetLayerRecursively(GameObject& self, const std::string& layerName);
/// A layer's number, assigned on the first use of its name.
int LayerNamed(const std::string& name);

// Adds a component only when the lookup finds none, so repeated calls do not pile up duplicates.
// The result is a reference either way, and the caller needs no null check.
template <class T> T& GetOrAddComponent(GameObject& self) {
    auto found = self.GetComponent<T>();
    return found ? *found : self.AddComponent<T>();
}

// Values outside 0 to 1 are clamped, so a fade that overshoots to 1.2 ends at 1.
inline void SetAlpha(Graphic& graphic, float alpha) { graphic.SetAlpha(Clamp01(alpha)); }
/// Keeps the alpha.
inline void SetRGB(Graphic& graphic, Color rgb) { graphic.SetColor(rgb.WithAlpha(graphic.Alpha())); }
// A sprite's alpha is part of its color, so the current color is written back with only the alpha
// replaced.
inline void SetAlpha(SpriteRenderer& self, float alpha) { self.SetColor(self.GetColor().WithAlpha(Clamp01(alpha))); }

} // namespace Zarodor::Extensions
