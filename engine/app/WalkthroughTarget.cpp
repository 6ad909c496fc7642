/*
 * Turns a written description into objects of the scene and into a point where a finger can touch
 * them. The constructor splits the description into a path, a text and an ordinal, and `FindAll`
 * then searches by name or by readable text. The other queries build on `FindAll`. No result is
 * kept, so a target can be asked repeatedly while objects come and go. A failed search throws an
 * `Error` with the reason, which only `IsVisible` turns into a plain no.
 */
#include "engine/app/WalkthroughTarget.h"

#include "engine/core/FrameCost.h"
#include "engine/core/RectMath.h"
#include "engine/core/Scene.h"
#include "engine/core/Text.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/controls/Selectable.h"
#include "engine/ui/inspect/ScreenSurvey.h"
#include "engine/ui/pointer/Pointers.h"

namespace engine {
namespace {

/// Whether the names of the path occur in this order on the way from the root to the object.
bool IsOnPath(const GameObject& object, const std::vector<std::string>& path) {
    // Matches the names from the last to the first while climbing to the root, and skips objects
    // in between: `Footer/Music` fits Screen/Footer/Row/Music. An empty path fits everything,
    // which a text without a path relies on.
    size_t left = path.size();
    for (const Transform* node = &object.transform(); node && left > 0; node = node->Parent())
        if (node->gameObject().Name() == path[left - 1])
            --left;
    return left == 0;
}

bool Shows(const ScreenSurvey& survey, const GameObject& object) {
    return std::ranges::any_of(object.GetComponentsInChildren<Graphic>(),
                               [&](const auto& graphic) { return graphic->IsEnabled() && survey.IsVisible(*graphic); });
}

/// Whether a tap on `hit` reaches the caption's control. A caption may be a part of its control, or a sibling on top of
/// it.
bool TakesTapFor(const Graphic& hit, const GameObject& caption) {
    // The nearest handler above the hit takes the tap. Its parent is compared, so that in a row
    // with a button and a caption side by side, the caption counts as belonging to the button.
    for (const Transform* node = &hit.transform(); node; node = node->Parent())
        if (node->GetComponent<ClickHandler>() || node->GetComponent<PressHandler>() ||
            node->GetComponent<DragHandler>())
            return caption.transform().IsChildOf(node->Parent() ? *node->Parent() : *node);
    return false;
}

} // namespace

WalkthroughTarget::WalkthroughTarget(std::string description) {
    // The ordinal is cut off first, since it follows the closing quote in `"OK"#2`. A number sign
    // inside the quotes is not taken for one, because the text then ends with a quote and not a
    // digit.
    if (const size_t mark = description.find_last_not_of("0123456789");
        mark != description.npos && description[mark] == '#' && mark + 1 < description.size()) {
        _ordinal = std::strtoul(description.c_str() + mark + 1, nullptr, 10);
        description.resize(mark);
    }
    // In `Popup/"OK"` the quote is at 6 of 10 characters, so the text has 10 - 6 - 2 = 2, and
    // `Popup/` remains as the path.
    if (const size_t quote = description.find('"'); quote + 1 < description.size() && description.ends_with('"')) {
        _text = description.substr(quote + 1, description.size() - quote - 2);
        description.resize(quote);
    }
    _path = Split(description, "/");
    // The slash before a quoted text leaves an empty name, which no object should have to match.
    std::erase(_path, "");
    if (_path.empty() && !_text)
        throw Error("name an object, or a text in quotes");
}

std::vector<GameObject*> WalkthroughTarget::FindObjects() const {
    std::vector<GameObject*> found;
    bool isHidden = false;
    Scenes::VisitRoots([&](GameObject& root) {
        return root.VisitTree(true, [&](const GameObject& object) {
            // `back` is valid because the constructor demands a path when there is no text.
            // Comparing the name first saves most climbs to the root.
            if (object.Name() != _path.back() || !IsOnPath(object, _path))
                return true;
            if (object.IsActiveInScene())
                found.push_back(const_cast<GameObject*>(&object));
            else
                isHidden = true;
            return true;
        });
    });
    if (found.empty())
        throw Error(isHidden ? "it is hidden" : "there is no such object");
    return found;
}

std::vector<GameObject*> WalkthroughTarget::FindLabels() const {
    const ScreenSurvey survey;
    std::vector<GameObject*> exact, partial;
    std::string reason;
    for (Graphic* graphic : survey.Graphics()) {
        const auto* label = dynamic_cast<const Label*>(graphic);
        if (!label || !IsOnPath(label->gameObject(), _path))
            continue;
        const std::string text = ScreenSurvey::TextOf(*label);
        if (!Contains(text, *_text))
            continue;
        // An unreadable match is not returned, but it explains the failure if no readable one
        // turns up.
        if (const std::string why = survey.WhyUnreadable(*label); !why.empty())
            reason = ": " + label->gameObject().FullPath() + " has it, but " + why;
        else
            (Trim(text) == *_text ? exact : partial).push_back(&label->gameObject());
    }
    if (exact.empty() && partial.empty())
        throw Error("no such text is shown" + reason);
    return exact.empty() ? partial : exact;
}

std::vector<GameObject*> WalkthroughTarget::FindAll() const {
    auto found = _text ? FindLabels() : FindObjects();
    // Without an ordinal, objects that are active but not seen are included.
    if (_ordinal == 0)
        return found;
    const ScreenSurvey survey;
    std::erase_if(found, [&](const GameObject* object) { return !Shows(survey, *object); });
    if (found.size() < _ordinal)
        throw Error("only " + std::to_string(found.size()) + " of them are shown");
    // Reading order is from top to bottom, then from left to right; y grows upwards, hence the
    // minus. Rounding keeps a row together: middles at (300, 500.2) and (100, 499.9) both have y
    // 500, so the one at 100 comes first.
    std::ranges::stable_sort(found, {}, [](const GameObject* object) {
        const Vector2 middle = ScreenSurvey::BoundsOf(*object).Center();
        return std::pair(-std::lround(middle.y), middle.x);
    });
    return {found[_ordinal - 1]};
}

bool WalkthroughTarget::IsVisible() const {
    const FrameCost::Aside aside;
    try {
        const ScreenSurvey survey;
        return std::ranges::any_of(FindAll(), [&](const GameObject* object) { return Shows(survey, *object); });
    } catch (const Error&) {
        return false;
    }
}

Selectable& WalkthroughTarget::Control() const {
    const auto found = FindAll();
    const ScreenSurvey survey;
    // A single match need not be visible. Among several, only one that is shown can decide.
    for (const GameObject* object : found)
        if (const auto control = object->GetComponentInParent<Selectable>();
            control && (found.size() == 1 || Shows(survey, *object)))
            return *control;
    throw Error("it is not a control");
}

Vector2 WalkthroughTarget::Reach(const GameObject& object) const {
    const Rect bounds =
        _text ? ScreenSurvey::TextBoundsOf(*object.GetComponent<Label>()) : ScreenSurvey::BoundsOf(object);
    const Rect area = Intersection(bounds, ScreenSurvey::ClipOf(object));
    // For an object, the survey looks for a point that it can be touched at. For a text, the
    // middle of its unclipped part is tried.
    std::optional<Vector2> point = _text ? std::nullopt : ScreenSurvey::FindTouchPoint(object);
    if (!point && (area.width <= 0 || area.height <= 0))
        throw Error("it is clipped or off the screen");
    const auto& hits = Canvas::HitsAt(point.value_or(area.Center()));
    if (hits.empty())
        throw Error("nothing takes touches there");
    const Graphic& hit = *hits.front();
    // An object without a touch point always fails here, and the hit only serves to say why. A
    // text passes if the frontmost graphic takes the tap for it.
    if (!point && !(_text && TakesTapFor(hit, object)))
        throw Error(&hit.gameObject() == &object ? "it is not a control"
                                                 : "it is covered by " + hit.gameObject().FullPath());
    // A caption can lie beside its control, so for a text the search starts at what was hit.
    const auto control = (_text ? hit.gameObject() : object).GetComponentInParent<Selectable>();
    if (control && !control->CanReact())
        throw Error("it is switched off");
    if (!Pointers::MayTap(point.value_or(area.Center())))
        throw Error("it has only just opened");
    return point.value_or(area.Center());
}

Vector2 WalkthroughTarget::Reach() const {
    // The first match that can be touched wins; if none can, the error of the last one is thrown.
    // `FindAll` never returns an empty list, so the loop needs no other end.
    const auto found = FindAll();
    for (size_t i = 0;; ++i)
        try {
            return Reach(*found[i]);
        } catch (const Error&) {
            if (i + 1 == found.size())
                throw;
        }
}

} // namespace engine
