/*
 * Finds changed layouts and lays out their trees again. An update compares the fingerprint of each
 * enabled controller with the one stored at its last layout, and climbs from a changed one to the
 * highest object that the change can affect. The rebuild settles the horizontal axis before the
 * vertical one: on each, objects fit themselves from the leaves up, then arrange their children
 * from the root down. Groups reuse their measurements within such a pass, which they recognise by
 * its number.
 */
#include "engine/ui/layout/Layout.h"

#include "engine/core/GameObject.h"
#include "engine/ui/ActiveList.h"
#include "engine/ui/Graphic.h"
#include "engine/ui/layout/LayoutElement.h"
#include "engine/ui/layout/LayoutGroup.h"

#include <algorithm>
#include <bit>
#include <vector>

COMPONENT(engine::LayoutElement)

namespace engine {
namespace {

ActiveList<LayoutController> controllers; // parents before their children

template <class F> void ForEachController(const Transform& object, F call) {
    for (Component* component : object.gameObject().Components())
        if (component->IsEnabled())
            if (auto* controller = dynamic_cast<LayoutController*>(component))
                call(*controller);
}

bool HasController(const Transform& object) {
    bool has = false;
    ForEachController(object, [&](LayoutController&) { has = true; });
    return has;
}

/// Collects the controllers of a tree, parents first. Inactive objects below the root are ignored.
void Collect(const Transform& object, std::vector<LayoutController*>& found) {
    // An object's own controllers must go in before those of its children, because Rebuild walks
    // the list forwards to arrange and backwards to fit.
    ForEachController(object, [&](LayoutController& controller) { found.push_back(&controller); });
    for (Transform* child : object.Children())
        if (child->IsRect() && child->gameObject().IsActive())
            Collect(*child, found);
}

/// Lays out a tree. If its requested size changes, its parent is laid out too.
void Refresh(const Transform& root) {
    const auto measure = [&rect = static_cast<const RectTransform&>(root)] {
        return std::pair(Layout::Measure(rect, Axis::Horizontal), Layout::Measure(rect, Axis::Vertical));
    };
    // No pass is running here, so groups measure afresh instead of returning a cached extent, and
    // the comparison sees real differences.
    const auto before = measure();
    Layout::Rebuild(root);
    // The parent is only marked, not laid out at once; Update handles it when it next reaches its
    // controllers.
    if (root.Parent() && measure() != before)
        ForEachController(*root.Parent(), [](LayoutController& controller) { controller.MarkChanged(); });
}

} // namespace

void LayoutController::OnEnable() {
    gameObject().rect(); // fails early if the object has no RectTransform, instead of in every frame
    _isChanged = true;
    controllers.Add(*this);
}

void LayoutController::OnDisable() { controllers.Remove(*this); }

// Hashes the object's own size, then the address and size of each active child in order. Adding,
// removing, reordering or resizing children therefore shows up, but merely moving one does not.
uint64_t LayoutController::Fingerprint() const {
    uint64_t result = 0;
    auto mix = [&](uint64_t value) { result = (result ^ value) * 0x9E3779B97F4A7C15 + (result >> 29); };
    auto mixSize = [&](const Transform& object) {
        Vector2 size = static_cast<const RectTransform&>(object).Size();
        // Compiles only while Vector2 has exactly 64 bits.
        mix(std::bit_cast<uint64_t>(size));
    };
    mixSize(transform());
    for (Transform* child : transform().Children())
        if (child->IsRect() && child->gameObject().IsActive()) {
            mix(reinterpret_cast<uintptr_t>(child));
            mixSize(*child);
        }
    return result;
}

void Layout::Rebuild(const Transform& root) {
    // Shared by all calls to save allocations, so no FitSelf or Arrange may call Rebuild: that
    // would clear the list being walked.
    static std::vector<LayoutController*> found;
    found.clear();
    Collect(root, found);
    for (LayoutController* controller : found)
        controller->_isChanged = false; // a controller that needs another pass sets it again
    static uint32_t passes;
    for (Axis axis : {Axis::Horizontal, Axis::Vertical}) {
        // A new number for each axis makes the extents that groups cached in earlier passes
        // invalid.
        _pass = ++passes;
        // Backwards means children first, as a parent that fits its content needs their final
        // sizes.
        for (auto controller = found.rbegin(); controller != found.rend(); ++controller)
            (*controller)->FitSelf(axis);
        for (LayoutController* controller : found)
            controller->Arrange(axis);
        // Keeps what each object requested, so that HasUnchangedExtent can later tell whether a
        // change stays inside it.
        for (LayoutController* controller : found)
            controller->_wanted[size_t(axis)] = Measure(controller->rect(), axis);
    }
    _pass = 0;
    // Taken after both axes, because arranging may resize children; an earlier fingerprint would
    // make the layout's own results look like a new change.
    for (LayoutController* controller : found)
        controller->_fingerprint = controller->Fingerprint();
}

// Takes the largest request among the enabled graphics and groups. The element's overrides come
// after the loop, so the order of the components does not matter, and an overridden minimum of 50
// still lifts a preferred 30 to 50.
Extent Layout::Measure(const RectTransform& rect, Axis axis) {
    Extent wanted;
    const LayoutElement* element = nullptr;
    for (Component* component : rect.gameObject().Components()) {
        if (!component->IsEnabled())
            continue;
        if (auto* graphic = dynamic_cast<Graphic*>(component))
            wanted.preferred = std::max(wanted.preferred, Along(axis, graphic->PreferredSize()));
        else if (auto* group = dynamic_cast<LayoutGroup*>(component)) {
            Extent content = group->Measure(axis);
            wanted.min = std::max(wanted.min, content.min);
            wanted.preferred = std::max(wanted.preferred, content.preferred);
            wanted.flexible = std::max(wanted.flexible, content.flexible);
        } else if (auto* found = dynamic_cast<LayoutElement*>(component))
            element = found;
    }
    if (element)
        element->Apply(axis, wanted);
    wanted.preferred = std::max(wanted.preferred, wanted.min);
    return wanted;
}

void Layout::MarkChanged(const Transform& object) {
    ForEachController(object, [](LayoutController& controller) { controller.MarkChanged(); });
    // The parent's controllers may size or place this object by its request, so they need a new
    // layout too.
    if (object.Parent())
        ForEachController(*object.Parent(), [](LayoutController& controller) { controller.MarkChanged(); });
}

/// The highest object that a change in this one can affect.
const Transform& Layout::RootOf(const Transform& object) {
    const Transform* root = &object;
    // Climbing stops where the object requests the same as at its last layout, since the parent's
    // arrangement then still holds, or where the parent has no enabled controller.
    while (root->Parent() && HasController(*root->Parent()) && !HasUnchangedExtent(*root))
        root = root->Parent();
    return *root;
}

bool Layout::HasUnchangedExtent(const Transform& object) {
    const auto& rect = static_cast<const RectTransform&>(object);
    bool wants = true;
    ForEachController(object, [&](LayoutController& controller) {
        for (Axis axis : {Axis::Horizontal, Axis::Vertical})
            wants = wants && controller._wanted[size_t(axis)] == Measure(rect, axis);
    });
    return wants;
}

void Layout::Update() {
    // Updating a tree may have resized others below it. Layouts that keep changing each other continue in the next
    // frame.
    constexpr int Rounds = 4;
    bool isChanged = true;
    for (int round = 0; isChanged && round < Rounds; ++round) {
        isChanged = false;
        controllers.ForEach([&](LayoutController& controller) {
            // The flag reports changes that leave the sizes alone, the fingerprint those that
            // nobody reported.
            if (!controller._isChanged && controller._fingerprint == controller.Fingerprint())
                return;
            // The rebuild also clears the flags and renews the fingerprints of the other
            // controllers in that tree, so the walk skips them unless something changes them
            // again.
            Refresh(RootOf(controller.transform()));
            isChanged = true;
        });
    }
}

} // namespace engine
