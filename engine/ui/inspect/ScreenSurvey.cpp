/*
 * Works out from the rectangles, alpha and masks of graphics what a player can see, read and tap.
 * The constructor takes one list of graphics, and CoverOf searches it from the front for something
 * that hides an area. IsVisible and WhyUnreadable test alpha, cut the bounds down with ClipOf, and
 * then look for a cover. Touch is decided separately: FindTouchPoint tries points on an object and
 * asks Canvas what is hit there. Describe joins both findings, while DumpTree writes active
 * objects whether or not they can be seen.
 */
#include "engine/ui/inspect/ScreenSurvey.h"

#include "engine/core/Format.h"
#include "engine/core/RectMath.h"
#include "engine/core/Scene.h"
#include "engine/core/Text.h"
#include "engine/draw/Screen.h"
#include "engine/ui/BackdropBlur.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Cover.h"
#include "engine/ui/Mask.h"
#include "engine/ui/RawImage.h"
#include "engine/ui/RectMask.h"
#include "engine/ui/controls/Button.h"

namespace engine {
namespace {

constexpr float FaintestAlpha = 0.05f, CoveringAlpha = 0.5f;

bool IsEmpty(const Rect& area) { return area.width < 1 || area.height < 1; }

// One pixel may be missing in each direction, so a cover 1919 wide still encloses a screen of
// 1920.
bool Encloses(const Rect& outer, const Rect& inner) {
    const Rect common = Intersection(outer, inner);
    return common.width >= inner.width - 1 && common.height >= inner.height - 1;
}

/// The opacity at the centre, which distinguishes a panel from a frame. Reading a texture is slow, so the results are
/// cached.
float AlphaInMiddle(const std::shared_ptr<Texture>& texture, Rect uv) {
    if (dynamic_cast<const RenderTexture*>(texture.get()))
        return 0; // its content changes
    using Known = std::map<std::pair<int, int>, float>;
    // Weak keys do not keep a texture alive, and comparing by owner keeps a new texture apart from
    // a dead one that had the same address.
    static std::map<std::weak_ptr<Texture>, Known, std::owner_less<>> cache;
    std::erase_if(cache, [](const auto& entry) { return entry.first.expired(); });
    // The clamp keeps the index inside the texture when the UV rectangle reaches beyond it: with a
    // width of 256, a centre of 0.5 gives 127 and one of 1.5 gives 255.
    const int x = int(Clamp01(uv.Center().x) * float(texture->Width() - 1));
    const int y = int(Clamp01(uv.Center().y) * float(texture->Height() - 1));
    const auto [entry, isNew] = cache[texture].try_emplace({x, y});
    if (isNew) {
        const Bitmap pixels = texture->Read();
        entry->second = pixels.IsEmpty() ? 0 : float(pixels.At(x, y).a) / 255;
    }
    return entry->second;
}

/// Whether a graphic hides text behind it, or dims it so much that a player would not read it.
bool IsOpaque(const Graphic& graphic) {
    const float alpha = ScreenSurvey::AlphaOf(graphic);
    if (alpha < CoveringAlpha)
        return false;
    // This comes before the material test, so a blur that has a material still counts as opaque.
    if (dynamic_cast<const BackdropBlur*>(&graphic))
        return true;
    if (graphic.Material() || dynamic_cast<const Cover*>(&graphic))
        return false;
    if (const auto* image = dynamic_cast<const Image*>(&graphic)) {
        const auto& sprite = image->Sprite();
        // Without a sprite, the alpha alone decides. With one, 0.8 times a middle of 0.6 gives
        // 0.48, too little to cover.
        return image->FillAmount() >= 1 &&
               (!sprite || alpha * AlphaInMiddle(sprite->GetTexture(), sprite->Uv()) >= CoveringAlpha);
    }
    const auto* raw = dynamic_cast<const RawImage*>(&graphic);
    return raw && (!raw->Texture() || alpha * AlphaInMiddle(raw->Texture(), raw->UvRect()) >= CoveringAlpha);
}

const RectTransform* RectOf(const GameObject& object) {
    return dynamic_cast<const RectTransform*>(&object.transform());
}

// Tests only the first hit at the point. It counts if it shares the object's nearest control, such
// as a label within a button, or if it lies below the object. A Button is denied the second way,
// so another control nested in it does not pass for the button.
bool Reaches(Vector2 point, const GameObject& object) {
    if (!Rect{0, 0, Screen::Size().x, Screen::Size().y}.Contains(point))
        return false;
    const auto& hits = Canvas::HitsAt(point);
    if (hits.empty())
        return false;
    const GameObject& hit = hits.front()->gameObject();
    const auto control = object.GetComponentInParent<Selectable>();
    if (control && hit.GetComponentInParent<Selectable>() == control)
        return true;
    return !object.GetComponent<Button>() && hit.transform().IsChildOf(object.transform());
}

void Dump(const GameObject& object, int depth, std::string& text) {
    if (!object.IsActiveInScene())
        return;
    text += std::string(size_t(depth) * 2, ' ') + object.Name();
    if (const auto* rect = RectOf(object); rect && Canvas::Of(*rect)) {
        const Rect area = ScreenSurvey::BoundsOf(*rect, rect->Rect());
        // Pixels per canvas unit: a screen of 3840 by 2160 gives 2. Screen y grows upwards, so an
        // upper edge at 2060 becomes top=50.
        const float unit = std::min(Screen::Size().x / 1920, Screen::Size().y / 1080);
        text += Format("  left={0:0} top={1:0} size={2:0}x{3:0}", area.x / unit,
                       (Screen::Size().y - area.Max().y) / unit, area.width / unit, area.height / unit);
    }
    for (const Component* component : object.Components())
        if (component != &object.transform())
            text += " @" + std::string(component->Class().ShortName());
    if (const auto label = object.GetComponent<Label>())
        text += " \"" + ScreenSurvey::TextOf(*label) + '"';
    text += '\n';
    for (const Transform* child : object.transform().Children())
        Dump(child->gameObject(), depth + 1, text);
}

} // namespace

ScreenSurvey::ScreenSurvey() : _graphics(Canvas::AllGraphics()) {}

Rect ScreenSurvey::BoundsOf(const Transform& object, Rect area) {
    std::optional<Rect> bounds;
    // A rotated object can have its extremes at any corner. The bounds start at the first one, as
    // an empty rectangle would stretch them to the screen's origin.
    for (Vector2 corner : {area.Min(), {area.x, area.Max().y}, area.Max(), {area.Max().x, area.y}}) {
        const Vector2 point = Canvas::ToScreen(object, corner);
        bounds = Union(bounds.value_or(Rect{point.x, point.y}), {point.x, point.y});
    }
    return *bounds;
}

// Climbs to the root and narrows the clip at each enabled mask of a parent; a mask on the object
// itself is not applied. A rotated mask contributes its upright bounds, which are larger than its
// real shape.
Rect ScreenSurvey::ClipOf(const GameObject& object) {
    Rect clip{0, 0, Screen::Size().x, Screen::Size().y};
    for (const Transform* node = &object.transform(); node->Parent(); node = node->Parent()) {
        // Masks above a canvas that is painted separately do not count, so the climb must end
        // before its parent is examined.
        if (const auto canvas = node->GetComponent<Canvas>(); canvas && canvas->IsPaintedSeparately())
            break;
        const GameObject& parent = node->Parent()->gameObject();
        if (const auto mask = parent.GetComponent<RectMask>(); mask && mask->IsEnabled())
            clip = Intersection(clip, BoundsOf(parent.transform(), mask->Area()));
        if (const auto mask = parent.GetComponent<Mask>(); mask && mask->IsEnabled() && RectOf(parent))
            clip = Intersection(clip, BoundsOf(parent.transform(), parent.rect().Rect()));
    }
    return clip;
}

float ScreenSurvey::AlphaOf(const Graphic& graphic) {
    if (const auto mask = graphic.GetComponent<Mask>(); mask && mask->IsEnabled() && !mask->ShowsGraphic())
        return 0;
    // Compares the exact type, because a cast would match every subclass too.
    if (typeid(graphic) == typeid(Graphic))
        return 0;
    return graphic.Alpha() * graphic.Tint().a * CanvasGroup::On(graphic.gameObject()).alpha;
}

std::string ScreenSurvey::TextOf(const Label& label) {
    std::string text;
    int left = label.VisibleCharacters();
    // The count falls by one per character, even for those without a line: with 2, the third
    // character ends the loop. A negative count does not meet 0, so the whole text is taken.
    for (const auto& character : label.Layout().Characters()) {
        if (left-- == 0)
            break;
        if (character.line >= 0)
            AppendCharacter(text, character.code == '\n' ? ' ' : character.code);
    }
    return text;
}

std::vector<Rect> ScreenSurvey::LinesOf(const Label& label) {
    // Ascent and descent include the font's line gap; glyphs cover about the middle of that height.
    constexpr float InkShare = 0.56f;
    const TextLayout& layout = label.Layout();
    const Vector2 corner = label.rect().Rect().Min();
    // Sorted by line number, so the result begins with the first line that has a glyph;
    // WhyUnreadable relies on that.
    std::map<int, Rect> lines;
    for (int i = 0; i < layout.CharacterCount(); ++i) {
        const auto& character = layout.Characters()[size_t(i)];
        if (character.line < 0 || character.code <= ' ' || character.code == U'\u3000')
            continue;
        const Rect place = layout.BoundsOf(i);
        // For a place 50 high, the ink is 28 high and starts 11 above its bottom.
        const Rect ink{corner.x + place.x, corner.y + place.y + place.height * (1 - InkShare) / 2, place.width,
                       place.height * InkShare};
        Rect& line = lines.try_emplace(character.line, ink).first->second;
        line = Union(line, ink);
    }
    std::vector<Rect> result;
    for (const auto& [number, line] : lines)
        result.push_back(line);
    return result;
}

Rect ScreenSurvey::TextBoundsOf(const Label& label) {
    const auto lines = LinesOf(label);
    if (lines.empty())
        return {};
    Rect all = lines.front();
    for (const Rect& line : lines)
        all = Union(all, line);
    return BoundsOf(label.transform(), all);
}

// Stops at the given graphic, so nothing behind it is considered. A single graphic must enclose
// the area; two that each hide half do not count. The bounds are compared first because IsOpaque
// may have to read a texture.
const Graphic* ScreenSurvey::CoverOf(const Graphic& graphic, Rect area) const {
    for (auto other = _graphics.rbegin(); other != _graphics.rend() && *other != &graphic; ++other)
        if (Encloses(BoundsOf(**other), area) && IsOpaque(**other) && Encloses(ClipOf((*other)->gameObject()), area))
            return *other;
    return nullptr;
}

bool ScreenSurvey::HidesWorld() const {
    return std::ranges::any_of(_graphics, [](const Graphic* graphic) {
        return Encloses(BoundsOf(*graphic), {0, 0, Screen::Size().x, Screen::Size().y}) && IsOpaque(*graphic);
    });
}

bool ScreenSurvey::IsVisible(const Graphic& graphic) const {
    // Labels are judged by the ink of their text, not by their rectangle, which may be much
    // larger.
    if (const auto* label = dynamic_cast<const Label*>(&graphic))
        return WhyUnreadable(*label).empty();
    if (AlphaOf(graphic) < FaintestAlpha)
        return false;
    const Rect area = Intersection(BoundsOf(graphic), ClipOf(graphic.gameObject()));
    // An area under one pixel is rejected first, because Encloses would accept nearly anything as
    // its cover.
    return !IsEmpty(area) && !CoverOf(graphic, area);
}

std::string ScreenSurvey::WhyUnreadable(const Label& label) const {
    if (AlphaOf(label) < FaintestAlpha)
        return "it is transparent";
    const Rect whole = TextBoundsOf(label);
    if (IsEmpty(whole))
        return "it is empty or has no size";
    if (IsEmpty(Intersection(whole, {0, 0, Screen::Size().x, Screen::Size().y})))
        return "it is off the screen";
    // A long text is readable while a part of it is shown, but not if that is only a sliver of one line.
    const Rect area = Intersection(whole, ClipOf(label.gameObject()));
    // The bounds were not empty, so there is at least one line. A line of 200 by 28 must show 14
    // in both directions; a single letter 10 wide needs only 5 of its width.
    const Rect line = BoundsOf(label.transform(), LinesOf(label).front());
    if (area.height < line.height / 2 || area.width < std::min(line.width, line.height) / 2)
        return "it is clipped";
    if (const Graphic* cover = CoverOf(label, area))
        return "it is covered by " + cover->gameObject().FullPath();
    return {};
}

std::vector<Label*> ScreenSurvey::ReadableLabels() const {
    std::vector<Label*> labels;
    for (Graphic* graphic : _graphics)
        if (auto* label = dynamic_cast<Label*>(graphic); label && WhyUnreadable(*label).empty())
            labels.push_back(label);
    return labels;
}

std::optional<Vector2> ScreenSurvey::FindTouchPoint(const GameObject& object) {
    std::vector<Rect> areas;
    if (const auto* rect = RectOf(object))
        areas.push_back(BoundsOf(*rect, rect->Rect()));
    // Children may lie outside the object's rectangle, so their areas are tried as well, after its
    // own.
    for (const auto& graphic : object.GetComponentsInChildren<Graphic>())
        if (graphic->IsHitTarget() && &graphic->gameObject() != &object)
            areas.push_back(BoundsOf(*graphic));
    const Rect clip = ClipOf(object);
    for (const Rect& whole : areas) {
        const Rect area = Intersection(whole, clip);
        if (IsEmpty(area))
            continue;
        // Tries up to 25 points in each area, beginning with the centre: for 100 by 40 pixels at
        // the origin, first (50, 20), then (25, 20). The outer ones find a control whose middle is
        // covered.
        for (float y : {0.5f, 0.75f, 0.25f, 0.95f, 0.05f})
            for (float x : {0.5f, 0.25f, 0.75f, 0.05f, 0.95f})
                if (const Vector2 point = area.Min() + area.Size() * Vector2(x, y); Reaches(point, object))
                    return point;
    }
    return std::nullopt;
}

std::string ScreenSurvey::Describe() const {
    std::string text;
    for (const Label* label : ReadableLabels())
        text += "  text    \"" + TextOf(*label) + "\"  " + label->gameObject().FullPath() + '\n';
    for (const auto& control : Scenes::FindAll<Selectable>())
        if (control->CanReact() && FindTouchPoint(control->gameObject()))
            text += "  control " + control->gameObject().FullPath() + '\n';
    return text;
}

std::string ScreenSurvey::DumpTree(const GameObject* root) {
    std::string text;
    if (root)
        Dump(*root, 0, text);
    else
        Scenes::VisitRoots([&](const GameObject& object) {
            Dump(object, 0, text);
            return true;
        });
    return text;
}

} // namespace engine
