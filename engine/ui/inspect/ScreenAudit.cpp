/*
 * Looks for layout problems on the current screen and returns them as lines of an object's path
 * and a problem. An Auditor is made for each run; it compares labels with their boxes and with
 * each other, then tests controls, lists, pictures and generated objects. ScreenSurvey supplies
 * bounds, clips and visibility, while the free functions recognize cases that are fine as they
 * are. Every check ends in Report, which drops repeated lines.
 */
#include "engine/ui/inspect/ScreenAudit.h"

#include "engine/core/Format.h"
#include "engine/core/RectMath.h"
#include "engine/core/Scene.h"
#include "engine/core/Text.h"
#include "engine/draw/Screen.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Image.h"
#include "engine/ui/RawImage.h"
#include "engine/ui/RectMask.h"
#include "engine/ui/controls/InputField.h"
#include "engine/ui/inspect/Marks.h"
#include "engine/ui/inspect/ScreenSurvey.h"
#include "engine/ui/scroll/ScrollView.h"

COMPONENT(engine::FloatingWindow)
COMPONENT(engine::IntendedOverlap)

namespace engine {
namespace {

using Survey = ScreenSurvey;

constexpr float Tolerance = 2; ///< canvas units, or pixels

bool IsIntended(const Component& component) { return bool(component.GetComponentInParent<IntendedOverlap>()); }

/// How far `inner` reaches out of `outer`, along each axis.
Vector2 Excess(const Rect& inner, const Rect& outer) {
    // The sides of an axis are not added up; the larger one counts. If the outer rectangle spans 0
    // to 100 and the inner one -3 to 105, the excess is 5.
    return {std::max({0.f, outer.x - inner.x, inner.Max().x - outer.Max().x}),
            std::max({0.f, outer.y - inner.y, inner.Max().y - outer.Max().y})};
}

bool Exceeds(const Rect& inner, const Rect& outer) {
    const Vector2 excess = Excess(inner, outer);
    // An excess of exactly 2 still passes.
    return std::max(excess.x, excess.y) > Tolerance;
}

/// The nearest object above that a finger can scroll; null if there is none.
const GameObject* ScrollerOf(const Component& component) {
    // The search starts at the parent, so a control that handles drags itself, such as a slider,
    // is not its own scroller.
    for (const Transform* node = component.transform().Parent(); node; node = node->Parent())
        if (node->GetComponent<DragHandler>())
            return &node->gameObject();
    return nullptr;
}

/// Whether the text is expected to move behind a mask, as in text fields and marquees.
bool IsRunningText(const Label& label) {
    // A soft mask counts only as the direct parent of the label. Text deeper inside a softly
    // masked list is still checked.
    const auto mask = label.GetComponentInParent<RectMask>();
    return label.GetComponentInParent<InputField>() ||
           (mask && mask->IsSoft() && &mask->transform() == label.transform().Parent());
}

/// Whether a layer blocks the touches behind it on purpose: a popup's scrim, or a layer that takes every tap. An
/// invisible layer that only swallows taps is a mistake.
bool IsModalLayer(const Graphic& graphic) {
    constexpr float LeastShare = 0.7f;
    // Only the part on the screen counts, so an oversized graphic gains nothing from what lies
    // outside. On a screen of 1000x2000, a layer of full width must be at least 1400 high.
    const Rect area = Intersection(Survey::BoundsOf(graphic), {0, 0, Screen::Size().x, Screen::Size().y});
    return area.width * area.height >= LeastShare * Screen::Size().x * Screen::Size().y &&
           (Survey::AlphaOf(graphic) > 0 || graphic.GetComponentInParent<ClickHandler>() ||
            graphic.GetComponentInParent<PressHandler>());
}

/// Whether the height follows from that of the screen, so that no height suits all screens.
bool GrowsWithScreen(const RectTransform& rect) {
    const RectTransform* node = &rect;
    // Climbs as long as each height is stretched by anchors or flexible. A fixed height on the way
    // ends the climb below the canvas, and so does a parent without a rectangle; both give false.
    while (node && !node->GetComponent<Canvas>() &&
           (node->AnchorMin().y != node->AnchorMax().y || Layout::Measure(*node, Axis::Vertical).flexible > 0))
        node = dynamic_cast<const RectTransform*>(node->Parent());
    return node && node->GetComponent<Canvas>();
}

/// A toggle that takes no touches and only shows the state of the button around it.
bool IsIndicator(const Selectable& control) {
    const Transform* parent = control.transform().Parent();
    // The search starts at the parent, because the control would otherwise find itself. A control
    // without graphics also passes the second test.
    return parent && parent->GetComponentInParent<Selectable>() &&
           std::ranges::none_of(control.GetComponentsInChildren<Graphic>(),
                                [](const auto& graphic) { return graphic->IsHitTarget(); });
}

std::string Quote(const Label& label) {
    constexpr size_t Longest = 40;
    const std::string text = Survey::TextOf(label);
    return '"' + Substring(text, 0, Longest) + (CountCharacters(text) > Longest ? "...\"" : "\"");
}

std::string PictureOf(const Sprite& sprite) {
    // A sprite without a path of its own is named after its texture, which must exist then.
    return sprite.Path().empty() ? sprite.GetTexture()->Path() : sprite.Path();
}

/// The asset path of the picture that a graphic shows; empty if it has none.
std::string PictureOf(const Graphic& graphic) {
    if (const auto* image = dynamic_cast<const Image*>(&graphic); image && image->Sprite())
        return PictureOf(*image->Sprite());
    const auto* raw = dynamic_cast<const RawImage*>(&graphic);
    return raw && raw->Texture() ? raw->Texture()->Path() : "";
}

// Does one run of the audit. It holds the settings by reference, so they must outlive it.
class Auditor {
  public:
    explicit Auditor(const ScreenAudit& audit) : _audit(audit) {}

    // Callable only on a temporary, because it moves the collected problems out at the end.
    std::vector<std::string> Run() && {
        auto labels = _survey.ReadableLabels();
        // Removed before the pairs are formed, so that neither side of a crossing can be an
        // intended or moving label.
        std::erase_if(labels, [&](const Label* label) { return IsIntended(*label) || IsMoving(*label); });
        for (size_t i = 0; i < labels.size(); ++i) {
            CheckBox(*labels[i]);
            // Starting at i + 1 compares each pair once, with the earlier label as the back one.
            for (size_t j = i + 1; j < labels.size(); ++j)
                CheckCrossing(*labels[i], *labels[j]);
        }
        for (const auto& control : Scenes::FindAll<Selectable>())
            CheckReach(*control);
        for (const auto& view : Scenes::FindAll<ScrollView>())
            CheckEnds(*view);
        // The callback is optional; without it, no picture counts as made up.
        const auto isMadeUp = [&](const std::string& picture) {
            return !picture.empty() && _audit.isPlaceholder && _audit.isPlaceholder(picture);
        };
        for (const Graphic* graphic : _survey.Graphics()) {
            CheckGenerated(*graphic);
            if (isMadeUp(PictureOf(*graphic)) && _survey.IsVisible(*graphic))
                Report(graphic->gameObject(), "shows the made-up picture " + PictureOf(*graphic));
        }
        // Sprites in the world are not among the survey's graphics, so their visibility is tested
        // here: enabled, not transparent, and not hidden behind the interface.
        for (const auto& renderer : Scenes::FindAll<SpriteRenderer>())
            if (const auto& sprite = renderer->GetSprite(); sprite && renderer->IsEnabled() &&
                                                            renderer->GetColor().a > 0 &&
                                                            isMadeUp(PictureOf(*sprite)) && !_survey.HidesWorld())
                Report(renderer->gameObject(), "shows the made-up picture " + PictureOf(*sprite));
        return std::move(_problems);
    }

  private:
    bool IsMoving(const Component& component) const {
        return _audit.isMoving && _audit.isMoving(component.gameObject());
    }

    void Report(const GameObject& object, const std::string& problem) {
        std::string line = object.FullPath() + ": " + problem;
        // Several graphics can lead to the same line, as when they share a generated ancestor. The
        // linear search keeps the lines in the order of discovery.
        if (std::ranges::find(_problems, line) == _problems.end())
            _problems.push_back(std::move(line));
    }

    void CheckBox(const Label& label) {
        if (IsRunningText(label))
            return;
        const Rect box = label.rect().Rect();
        // The first line that sticks out ends the whole check, so a label that overflows its box
        // is not also reported as cut off.
        for (const Rect& line : Survey::LinesOf(label))
            if (Exceeds(line, box)) {
                const Vector2 needed = label.PreferredSize();
                return Report(label.gameObject(), Format("{0} overflows its box of {1:0}x{2:0}; it needs {3:0}x{4:0}",
                                                         Quote(label), box.width, box.height, needed.x, needed.y));
            }
        // Inside a scroller, text beyond the clip can be scrolled into view.
        if (!ScrollerOf(label) && Exceeds(Survey::TextBoundsOf(label), Survey::ClipOf(label.gameObject())))
            Report(label.gameObject(), Quote(label) + " is cut off by a mask or the edge of the screen");
    }

    // Returns the label's lines as far as its clip shows them. They are computed once, since a
    // label is compared with many others. The reference stays valid while further labels are
    // added, because a std::map does not move its elements; CheckCrossing relies on this when it
    // loops over two results at once.
    const std::vector<Rect>& ShownLines(const Label& label) {
        const auto [entry, isNew] = _lines.try_emplace(&label);
        if (isNew) {
            const Rect clip = Survey::ClipOf(label.gameObject());
            for (const Rect& line : Survey::LinesOf(label))
                entry->second.push_back(Intersection(Survey::BoundsOf(label.transform(), line), clip));
        }
        return entry->second;
    }

    void CheckCrossing(const Label& back, const Label& front) {
        // Lines are compared instead of boxes, so the empty parts of two boxes may overlap.
        for (const Rect& one : ShownLines(back))
            for (const Rect& other : ShownLines(front)) {
                const Rect common = Intersection(one, other);
                // The overlap must exceed the tolerance on both axes: 30x1.5 is ignored, 30x3 is
                // not. One report per pair is enough.
                if (common.width > Tolerance && common.height > Tolerance && !_survey.CoverOf(back, common))
                    return Report(back.gameObject(),
                                  Quote(back) + " crosses " + Quote(front) + " of " + front.gameObject().FullPath());
            }
    }

    void CheckReach(const Selectable& control) {
        const GameObject& object = control.gameObject();
        const auto group = CanvasGroup::On(object);
        // Controls that are not meant to be touched now, or that have a touch point, are done
        // here. What follows only finds out the reason why no point was found.
        if (!control.CanReact() || group.alpha <= 0 || !group.blocksHits || IsIntended(control) ||
            !Canvas::Of(object.transform()) || IsIndicator(control) || IsBehindModalLayer(object) ||
            Survey::FindTouchPoint(object) || IsMoving(control))
            return;
        const Rect whole = Survey::BoundsOf(object);
        const GameObject* scroller = ScrollerOf(control);
        const Rect clip = Survey::ClipOf(object);
        // Scrolling may bring a control that is partly clipped into full view.
        if (scroller && Exceeds(whole, clip))
            return;
        if (!clip.Contains(whole.Center()))
            return Report(object, "no finger can reach this control: it is clipped or off the screen");
        const auto& hits = Canvas::HitsAt(whole.Center());
        // This also covers an empty list of hits, for which none_of is true, so `hits.front()`
        // below is valid.
        if (std::ranges::none_of(hits, [&](auto& hit) { return hit->transform().IsChildOf(object.transform()); }))
            return Report(object, "no finger can reach this control: none of its graphics takes touches");
        const Graphic& top = *hits.front();
        // A floating window excuses only what lies outside it; a control in the same window is
        // still reported.
        if (const auto window = top.GetComponentInParent<FloatingWindow>();
            window && !object.transform().IsChildOf(window->transform()))
            return;
        // A list may scroll beneath a header.
        if (!IsIntended(top) && !IsMoving(top) && (!scroller || top.transform().IsChildOf(scroller->transform())))
            Report(object, "no finger can reach this control: it is covered by " + top.gameObject().FullPath());
    }

    /// A list that is a little shorter than its rows cuts the last one, and nobody sees that it scrolls. A list in a
    /// list takes all drags, so what the outer one hides stays hidden.
    void CheckEnds(const ScrollView& view) {
        // Less than 4 hidden units are ignored, and from 4 to 16 they count as a sliver. A list
        // that hides 10 is reported unless its height grows with the screen; one that hides 40
        // visibly scrolls.
        constexpr float Visible = 4, Sliver = 16;
        const GameObject& object = view.gameObject();
        const float hidden = view.HiddenLength(Axis::Vertical);
        if (hidden < Visible || CanvasGroup::On(object).alpha <= 0 || IsMoving(view) || IsIntended(view) ||
            IsBehindModalLayer(object))
            return;
        if (hidden <= Sliver && !GrowsWithScreen(view.Viewport()))
            Report(object, Format("cuts off only {0:0} units of its content; make it longer", hidden));
        const GameObject* around = ScrollerOf(view);
        const auto outer = around ? around->GetComponent<ScrollView>() : nullptr;
        // The early return above ensures that this list hides something itself. The nearest
        // scroller may be something other than a ScrollView, which then counts as hiding 0.
        if (const float more = outer ? outer->HiddenLength(Axis::Vertical) : 0; more >= Visible)
            Report(object, Format("lies in a list that hides {0:0} units, and takes its drags; make it shorter", more));
    }

    // Finds the object's last graphic from the end of the list and tests only those after it. With
    // a button, its label and a scrim in this order, the label is the button's last graphic, so
    // just the scrim is tested. An object without graphics is never behind a layer.
    bool IsBehindModalLayer(const GameObject& object) const {
        const auto& graphics = _survey.Graphics();
        const auto last = std::find_if(graphics.rbegin(), graphics.rend(), [&](const Graphic* graphic) {
            return graphic->transform().IsChildOf(object.transform());
        });
        return last != graphics.rend() && std::any_of(graphics.rbegin(), last, [](const Graphic* graphic) {
                   return graphic->IsHitTarget() && IsModalLayer(*graphic) &&
                          CanvasGroup::On(graphic->gameObject()).blocksHits;
               });
    }

    void CheckGenerated(const Graphic& graphic) {
        const GameObject* outermost = nullptr;
        // The climb goes on to the root instead of stopping at the first tag, so all graphics of a
        // generated tree are reported as one object.
        for (const Transform* node = &graphic.transform(); node; node = node->Parent())
            if (node->gameObject().Tag() == GeneratedTag)
                outermost = &node->gameObject();
        if (outermost && _survey.IsVisible(graphic))
            Report(*outermost, "was generated from fields; write it in a template");
    }

    const ScreenAudit& _audit;
    Survey _survey;
    // The result of ShownLines for each label, also when it is empty.
    std::map<const Label*, std::vector<Rect>> _lines;
    std::vector<std::string> _problems;
};

} // namespace

std::vector<std::string> ScreenAudit::Run() const { return Auditor(*this).Run(); }

} // namespace engine
