/*
 * Keeps the enabled canvases, fits them to the screen or a camera, and paints them in order.
 * InOrder sorts the separately painted ones afresh at each call, and painting, hit tests and
 * AllGraphics walk its result. Each canvas leaves its graphics to its own PaintList, calling Begin
 * before Paint and Update before asking it for hits or graphics. Nested canvases take their space
 * and camera from the outermost one. RayAt and ToLocal bring screen points into a tree, and
 * ToScreen leads back.
 */
#include "engine/ui/Canvas.h"

#include "engine/core/Scene.h"
#include "engine/draw/Camera.h"
#include "engine/draw/Renderer.h"
#include "engine/draw/Screen.h"
#include "engine/ui/Graphic.h"

COMPONENT(engine::Canvas)

namespace engine {
namespace {

std::vector<Canvas*> canvases; // the active ones

int DepthOf(const Transform& node) { return node.Parent() ? DepthOf(*node.Parent()) + 1 : 0; }

/// Whether one object is painted before another, by its position in the tree.
bool IsBefore(const Transform& a, const Transform& b) {
    const Scene *sceneA = a.gameObject().GetScene(), *sceneB = b.gameObject().GetScene();
    if (sceneA != sceneB) {
        // The home scene, which is not among the others, is painted last.
        auto& scenes = Scenes::All();
        return std::ranges::find(scenes, sceneA) < std::ranges::find(scenes, sceneB);
    }
    // Finds the closest common ancestor.
    const int deeper = DepthOf(a) - DepthOf(b);
    // Both are first brought to the same depth; only then can they climb in step and meet.
    const Transform *nodeA = &a, *nodeB = &b;
    for (int i = 0; i < deeper; ++i)
        nodeA = nodeA->Parent();
    for (int i = 0; i < -deeper; ++i)
        nodeB = nodeB->Parent();
    // One contains the other, and the outer one goes first. For one and the same object this is
    // false, as sorting requires.
    if (nodeA == nodeB)
        return deeper < 0;
    // Stops at two siblings. Two roots of a scene stop it as well, since neither has a parent.
    for (; nodeA->Parent() != nodeB->Parent(); nodeA = nodeA->Parent())
        nodeB = nodeB->Parent();
    return nodeA->SiblingIndex() < nodeB->SiblingIndex();
}

} // namespace

void Canvas::OnEnable() {
    Visible::OnEnable();
    canvases.push_back(this);
    Fit();
}

void Canvas::OnDisable() {
    Visible::OnDisable();
    std::erase(canvases, this);
}

void Canvas::FieldsChanged() {
    transform().MarkTreeChanged();
    Fit();
}

void Canvas::SetSpace(CanvasSpace value) {
    _space = value;
    Fit();
}

void Canvas::SetCamera(Ptr<engine::Camera> value, float distance) {
    _camera = value;
    _distance = distance;
    Fit();
}

void Canvas::SetSortingOrder(int value) {
    _sortingOrder = value;
    // The first call takes a nested canvas out of the outer one's painting, which changes the
    // tree. Later calls change only a number that InOrder reads each time.
    if (!std::exchange(_hasOwnOrder, true))
        transform().MarkTreeChanged();
}

void Canvas::SetReferenceSize(Vector2 value) {
    _referenceSize = value;
    Fit();
}

void Canvas::SetMatchesHeight(bool value) {
    _matchesHeight = value;
    Fit();
}

Ptr<engine::Camera> Canvas::Camera() const { return _camera ? _camera : engine::Camera::Main(); }

Ptr<Canvas> Canvas::Of(const Transform& object) { return object.gameObject().GetComponentInParent<Canvas>(); }

Ptr<Canvas> Canvas::Above() const {
    const Transform* parent = transform().Parent();
    return parent ? Of(*parent) : nullptr;
}

Canvas& Canvas::Root() const {
    Ptr<Canvas> above = Above();
    return above ? above->Root() : const_cast<Canvas&>(*this);
}

Ptr<engine::Camera> Canvas::RenderingCamera() const {
    const Canvas& root = Root();
    return root._space == CanvasSpace::Screen ? nullptr : root.Camera();
}

Matrix Canvas::WorldToTarget() const {
    const Ptr<engine::Camera> eye = RenderingCamera();
    return eye ? eye->WorldToTarget() : Renderer::Flat();
}

int Canvas::SortingOrder() const {
    // Climbs to the nearest canvas with its own order, or else to the outermost one.
    Ptr<Canvas> above = _hasOwnOrder ? nullptr : Above();
    return above ? above->SortingOrder() : _sortingOrder;
}

bool Canvas::IsPaintedSeparately() const { return _hasOwnOrder || !Above(); }

void Canvas::Fit() {
    const Ptr<engine::Camera> camera = _space == CanvasSpace::Camera ? Camera() : nullptr;
    // World canvases keep their own transform, and nested ones are left to the outer canvas.
    if ((_space != CanvasSpace::Screen && !camera) || Above())
        return;
    const Vector2 screen = camera && camera->Target() ? camera->Target()->Size() : Screen::Size();
    const float byWidth = screen.x / _referenceSize.x, byHeight = screen.y / _referenceSize.y;
    // A screen of 1080 by 1920 with the default reference gives 0.5625 by width and 1.78 by
    // height. The smaller keeps all 1920 units of width in view; matching the height leaves 607.5
    // of them.
    const float pixels = _matchesHeight ? byHeight : std::min(byWidth, byHeight); // the number of pixels per unit
    Vector3 center = screen / 2;
    Quaternion rotation;
    float scale = pixels;
    if (camera) {
        center = camera->ScreenToWorld({screen / 2, _distance});
        rotation = camera->transform().Rotation();
        // Multiplies by the world units per pixel at that distance: if the upper 540 pixels span
        // 54 units, that is 0.1.
        scale *= (camera->ScreenToWorld({screen.x / 2, screen.y, _distance}) - center).Length() / (screen.y / 2);
    }
    RectTransform& rect = gameObject().rect();
    rect.SetAnchors({0, 0}, {0, 0});
    rect.SetPivot({0.5f, 0.5f});
    // Divided here and multiplied again by the scale, so the canvas fills the screen while its
    // layout counts in units.
    rect.SetSizeDelta(screen / pixels);
    rect.SetPosition(center);
    rect.SetRotation(rotation);
    rect.SetLocalScale({scale, scale, scale});
}

void Canvas::FitAll() {
    for (Canvas* canvas : canvases)
        canvas->Fit();
}

const std::vector<Canvas*>& Canvas::InOrder() {
    struct Place {
        bool isOnScreen;
        int order;
        Canvas* canvas;
        // Screen canvases come last, which PaintAll relies on. Among the rest of the keys the
        // lower order goes first, and equal orders follow the tree.
        bool operator<(const Place& other) const {
            if (isOnScreen != other.isOnScreen || order != other.order)
                return std::tie(isOnScreen, order) < std::tie(other.isOnScreen, other.order);
            return IsBefore(canvas->transform(), other.canvas->transform());
        }
    };
    // Both are reused, so the next call overwrites the list that this one returns.
    static std::vector<Place> places;
    static std::vector<Canvas*> order;
    places.clear();
    for (Canvas* canvas : canvases)
        if (canvas->IsPaintedSeparately())
            places.push_back({canvas->Root()._space == CanvasSpace::Screen, canvas->SortingOrder(), canvas});
    std::ranges::sort(places, std::less());
    order.clear();
    for (const Place& place : places)
        order.push_back(place.canvas);
    return order;
}

void Canvas::PaintAll() {
    auto& order = InOrder();
    // Goes from the front backwards until a list reports that it covers the rest, then paints
    // forwards from there. With orders 0, 5 and 9, where 5 covers, only 5 and 9 are begun and
    // painted.
    size_t first = order.size();
    while (first > 0 && order[first - 1]->Root()._space == CanvasSpace::Screen)
        if (order[--first]->_list.Begin(*order[first], Renderer::Flat()))
            break; // everything further back is covered
    for (; first < order.size(); ++first)
        order[first]->_list.Paint();
}

bool Canvas::IsSeenBy(const engine::Camera& camera) const {
    // The outer canvas paints it already, so a camera must not paint it a second time.
    if (!IsPaintedSeparately())
        return false;
    switch (Root()._space) {
    case CanvasSpace::Screen:
        return false;
    case CanvasSpace::Camera:
        return RenderingCamera().Get() == &camera;
    case CanvasSpace::World:
        return Visible::IsSeenBy(camera);
    }
}

void Canvas::Draw(const Matrix& worldToTarget) {
    _list.Begin(*this, worldToTarget);
    _list.Paint();
}

const std::vector<Ptr<Graphic>>& Canvas::HitsAt(Vector2 screenPoint) {
    static std::vector<Ptr<Graphic>> hits;
    hits.clear();
    auto& order = InOrder();
    // Runs from the front backwards, so that hits on the topmost canvas come first.
    for (size_t i = order.size(); i-- > 0;) {
        order[i]->_list.Update(*order[i]);
        order[i]->_list.AddHits(order[i]->RayAt(screenPoint), hits);
    }
    return hits;
}

std::vector<Graphic*> Canvas::AllGraphics() {
    std::vector<Graphic*> graphics;
    for (Canvas* canvas : InOrder()) {
        // A camera with a target of its own renders there and not to the screen.
        if (const auto eye = canvas->RenderingCamera(); eye && eye->Target())
            continue;
        canvas->_list.Update(*canvas);
        canvas->_list.AddGraphics(graphics);
    }
    return graphics;
}

Ray Canvas::RayAt(Vector2 screenPoint) const {
    const Ptr<engine::Camera> eye = RenderingCamera();
    // World units are pixels here, so the ray goes straight in along z.
    if (!eye)
        return {screenPoint, {0, 0, 1}};
    // Two depths under the same point give the line of sight. Its length is left as it is, since
    // ToLocal works with any.
    const Vector3 near = eye->ScreenToWorld({screenPoint, 1}), far = eye->ScreenToWorld({screenPoint, 2});
    return {near, far - near};
}

std::optional<Vector2> Canvas::ToLocal(Vector2 screenPoint, const Transform& rect) {
    const Ptr<Canvas> canvas = Of(rect);
    return ToLocal(canvas ? canvas->RayAt(screenPoint) : Ray{screenPoint, {0, 0, 1}}, rect);
}

std::optional<Vector2> Canvas::ToLocal(const Ray& sight, const Transform& rect) {
    const Matrix toLocal = rect.WorldToLocal();
    const Vector3 origin = toLocal.Point(sight.origin), direction = toLocal.Direction(sight.direction);
    if (direction.z == 0)
        return std::nullopt;
    // Follows the ray to local z 0. From z -10 with a direction of z 2 the quotient is -5, so five
    // directions are added.
    return (origin - direction * (origin.z / direction.z)).XY();
}

Vector2 Canvas::ToScreen(const Transform& object, Vector3 localPoint) {
    const Vector3 place = object.LocalToWorld().Point(localPoint);
    const Ptr<Canvas> canvas = Of(object);
    const Ptr<engine::Camera> eye = canvas ? canvas->RenderingCamera() : nullptr;
    return eye ? eye->WorldToScreen(place).XY() : place.XY();
}

} // namespace engine
