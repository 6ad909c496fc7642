#include "engine/ui/Canvas.h"

#include "engine/core/Scene.h"
#include "engine/draw/Renderer.h"
#include "engine/draw/Screen.h"
#include "engine/ui/Graphic.h"

COMPONENT(engine::Canvas)

namespace engine {
namespace {

std::vector<Canvas*> canvases; // the active ones

/// Whether one object comes before another in the order in which trees are painted.
bool IsBefore(const Transform& a, const Transform& b) {
    auto pathOf = [](const Transform* node) {
        std::vector<int> path;
        for (; node; node = node->Parent())
            path.push_back(node->SiblingIndex());
        std::ranges::reverse(path);
        return path;
    };
    const Scene *sceneA = a.gameObject().GetScene(), *sceneB = b.gameObject().GetScene();
    if (sceneA == sceneB)
        return pathOf(&a) < pathOf(&b);
    // The home scene, which is not among the others, is painted last.
    auto& scenes = Scenes::All();
    return std::ranges::find(scenes, sceneA) < std::ranges::find(scenes, sceneB);
}

} // namespace

void Canvas::OnEnable() {
    canvases.push_back(this);
    FitToScreen();
}

void Canvas::OnDisable() { std::erase(canvases, this); }

void Canvas::FieldsChanged() {
    transform().MarkTreeChanged();
    _fittedTo = {};
    FitToScreen();
}

void Canvas::SetSpace(CanvasSpace value) {
    _space = value;
    FieldsChanged();
}

void Canvas::SetSortingOrder(int value) {
    _sortingOrder = value;
    if (!_hasOwnOrder && transform().Parent())
        transform().Parent()->MarkTreeChanged();
    _hasOwnOrder = true;
}

void Canvas::SetReferenceSize(Vector2 value) {
    _referenceSize = value;
    FieldsChanged();
}

void Canvas::SetMatchesHeight(bool value) {
    _matchesHeight = value;
    FieldsChanged();
}

Ptr<Canvas> Canvas::Of(const Transform& place) { return place.gameObject().GetComponentInParent<Canvas>(); }

Ptr<Canvas> Canvas::Above() const {
    const Transform* parent = transform().Parent();
    return parent ? Of(*parent) : nullptr;
}

Canvas& Canvas::Root() {
    Ptr<Canvas> above = Above();
    return above ? above->Root() : *this;
}

int Canvas::SortingOrder() const {
    Ptr<Canvas> above = _hasOwnOrder ? nullptr : Above();
    return above ? above->SortingOrder() : _sortingOrder;
}

bool Canvas::IsPaintedApart() const { return _hasOwnOrder || !Above(); }

void Canvas::FitToScreen() {
    const Vector2 screen = Screen::Size();
    if (_space != CanvasSpace::Screen || screen == _fittedTo || Above())
        return;
    _fittedTo = screen;
    const float byWidth = screen.x / _referenceSize.x, byHeight = screen.y / _referenceSize.y;
    const float scale = _matchesHeight ? byHeight : std::min(byWidth, byHeight);
    RectTransform& rect = gameObject().rect();
    rect.SetAnchors({0, 0}, {0, 0});
    rect.SetPivot({0.5f, 0.5f});
    rect.SetSizeDelta(screen / scale);
    rect.SetLocalPosition(screen / 2);
    rect.SetLocalRotation({});
    rect.SetLocalScale({scale, scale, scale});
}

const std::vector<Canvas*>& Canvas::InOrder() {
    static std::vector<std::pair<int, Canvas*>> keys;
    static std::vector<Canvas*> order;
    keys.clear();
    for (Canvas* canvas : canvases)
        if (canvas->IsPaintedApart())
            keys.emplace_back(canvas->SortingOrder(), canvas);
    std::ranges::sort(keys, [](auto& a, auto& b) {
        return a.first != b.first ? a.first < b.first : IsBefore(a.second->transform(), b.second->transform());
    });
    order.clear();
    for (auto& [key, canvas] : keys)
        order.push_back(canvas);
    return order;
}

void Canvas::PaintAll() {
    for (Canvas* canvas : InOrder()) {
        if (canvas->Root()._space != CanvasSpace::Screen)
            continue;
        canvas->FitToScreen();
        canvas->_list.Update(*canvas);
        canvas->_list.Paint(Renderer::Flat());
    }
}

std::vector<Ptr<Graphic>> Canvas::HitsAt(Vector2 screenPoint) {
    std::vector<Ptr<Graphic>> hits;
    auto& order = InOrder();
    for (size_t i = order.size(); i-- > 0;) {
        order[i]->_list.Update(*order[i]);
        order[i]->_list.AddHits(order[i]->SightAt(screenPoint), hits);
    }
    return hits;
}

Ray Canvas::SightAt(Vector2 screenPoint) { return {screenPoint, {0, 0, 1}}; }

std::optional<Vector2> Canvas::ToLocal(Vector2 screenPoint, const Transform& rect) {
    Ptr<Canvas> canvas = Of(rect);
    return ToLocal(canvas ? canvas->SightAt(screenPoint) : Ray{screenPoint, {0, 0, 1}}, rect);
}

std::optional<Vector2> Canvas::ToLocal(const Ray& sight, const Transform& rect) {
    const Matrix toLocal = rect.WorldToLocal();
    const Vector3 origin = toLocal.Point(sight.origin), direction = toLocal.Direction(sight.direction);
    if (direction.z == 0)
        return std::nullopt;
    return (origin - direction * (origin.z / direction.z)).XY();
}

Vector2 Canvas::ToScreen(const Transform& object, Vector3 localPoint) {
    return object.LocalToWorld().Point(localPoint).XY();
}

} // namespace engine
