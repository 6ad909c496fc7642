/*
 * Flattens a canvas's tree into items, its graphics in paint order, and layers, the groups and
 * masks around them. Begin refreshes both lists, resolves the layers for this frame and finds the
 * first item worth painting, so it has to run before Paint. Upright masks with hard edges only
 * narrow the clip rectangle. Other masks are soft: their content goes into a temporary texture,
 * and a stack of open masks remembers which target to return to. Hit tests use the same lists but
 * none of the values of a frame.
 */
#include "engine/ui/PaintList.h"

#include "engine/core/GameObject.h"
#include "engine/core/RectMath.h"
#include "engine/core/Scheduler.h"
#include "engine/draw/Renderer.h"
#include "engine/ui/BackdropBlur.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Image.h"
#include "engine/ui/Mask.h"
#include "engine/ui/RectMask.h"

namespace engine {
namespace {

/// The pixels that a rectangle covers, or everything if a part of it is behind the viewer.
Rect BoundsOf(const Rect& area, const Matrix& toTarget) {
    Vector2 min{INFINITY, INFINITY}, max{-INFINITY, -INFINITY};
    for (Vector2 corner : {area.Min(), {area.x, area.Max().y}, area.Max(), {area.Max().x, area.y}}) {
        Vector3 place = toTarget.Point(corner);
        // A depth of zero or less has no meaningful pixel. Intersecting with this huge rectangle
        // leaves the parent's bounds as they are.
        if (place.z <= 0)
            return {-1e6f, -1e6f, 2e6f, 2e6f};
        Vector2 pixel = place.XY() / place.z;
        min = {std::min(min.x, pixel.x), std::min(min.y, pixel.y)};
        max = {std::max(max.x, pixel.x), std::max(max.y, pixel.y)};
    }
    return Rect::FromCorners(min, max);
}

// Then the depth is the same all over a flat area and its edges stay parallel to the target's, so
// a clip rectangle can stand for it exactly.
bool IsUpright(const Matrix& m) { return m.m[0][1] == 0 && m.m[1][0] == 0 && m.m[2][0] == 0 && m.m[2][1] == 0; }

/// Moves positions that are already in pixels, regardless of depth.
constexpr Matrix Shift(Vector2 offset) { return {{{1, 0, offset.x, 0}, {0, 1, offset.y, 0}, {0, 0, 1, 0}}}; }

/// Casts to a component of a final class, which is much cheaper than a cast to a base class.
template <class T> const T* Exactly(const Component* component) {
    // Comparing classes for equality would miss derived ones, which a final class cannot have.
    static_assert(std::is_final_v<T>);
    return &component->Class() == &ClassOf<T>() ? static_cast<const T*>(component) : nullptr;
}

struct Counts {
    size_t graphics = 0, layers = 0;
};

/// Counts what a tree may paint, including what is hidden now.
Counts CountAll(const Transform& node) {
    Counts counts;
    for (const Component* component : node.gameObject().Components())
        if (Exactly<CanvasGroup>(component) || Exactly<RectMask>(component) || Exactly<Mask>(component))
            ++counts.layers;
        else
            counts.graphics += dynamic_cast<const Graphic*>(component) != nullptr;
    for (const Transform* child : node.Children()) {
        const Counts below = CountAll(*child);
        counts.graphics += below.graphics;
        counts.layers += below.layers;
    }
    return counts;
}

} // namespace

void PaintList::Update(const Canvas& canvas) {
    if (_treeVersion == canvas.transform().TreeVersion())
        return;
    _treeVersion = canvas.transform().TreeVersion();
    // Clearing keeps the capacity, so a difference after Gather means that a list had to grow.
    // Only then is the whole tree counted, and room is reserved for its hidden parts too.
    const size_t roomBefore = _items.capacity() + _layers.capacity();
    _items.clear();
    _layers.clear();
    // Layer 0 stands for what surrounds the canvas: its place is the canvas's parent, so groups
    // above the canvas still affect the alpha.
    _layers.push_back({-1, canvas.transform().Parent()});
    Gather(canvas.transform(), 0, true);
    if (_items.capacity() + _layers.capacity() == roomBefore)
        return;
    const Counts all = CountAll(canvas.transform()); // hidden objects may appear during a song
    _items.reserve(all.graphics);
    _layers.reserve(1 + all.layers);
}

// Visits the tree depth first, each object before its children, which gives the paint order. A
// layer is added after its parent, so a parent's index is always the lower one; ResolveLayers and
// MoveTo rely on that.
void PaintList::Gather(const Transform& node, int layer, bool isRoot) {
    const GameObject& object = node.gameObject();
    if (!object.IsActiveInScene())
        return;
    Graphic* graphic = nullptr;
    const CanvasGroup* group = nullptr;
    const RectMask* rectMask = nullptr;
    const Mask* mask = nullptr;
    const auto& components = object.Components();
    for (size_t i = 1; i < components.size(); ++i) { // the first is the transform
        Component* component = components[i];
        if (!component->IsEnabled())
            continue;
        if (auto* found = Exactly<CanvasGroup>(component))
            group = found;
        else if (auto* found = Exactly<RectMask>(component))
            rectMask = found;
        else if (auto* found = Exactly<Mask>(component))
            mask = found;
        else if (auto* found = Exactly<Canvas>(component)) {
            // A nested canvas that is painted separately is left out with its whole subtree; the
            // root is exempt, as this list is its own.
            if (!isRoot && found->IsPaintedSeparately())
                return;
        } else if (auto* found = dynamic_cast<Graphic*>(component))
            graphic = found;
    }

    // The order of these three steps decides what applies to what. The group comes before the
    // graphic and so fades it too, while the masks come after it and affect only the children.
    if (group) {
        _layers.push_back({layer, &node, group});
        layer = int(_layers.size()) - 1;
    }
    if (graphic)
        _items.push_back({graphic, mask, layer, Exactly<BackdropBlur>(graphic) != nullptr});
    // A mask without an enabled graphic has no shape, so it adds no layer and its children stay
    // unmasked.
    if (rectMask || (mask && graphic)) {
        _layers.push_back({layer, &node, nullptr, rectMask, mask ? graphic : nullptr});
        layer = int(_layers.size()) - 1;
    }
    for (const Transform* child : node.Children())
        Gather(*child, layer, false);
}

void PaintList::ResolveLayers(const Matrix& worldToTarget) {
    // One pass is enough, since each parent is resolved before its children.
    for (size_t i = 0; i < _layers.size(); ++i) {
        Layer& layer = _layers[i];
        if (i == 0) {
            layer.alpha = layer.place ? CanvasGroup::On(layer.place->gameObject()).alpha : 1;
            layer.visible = {0, 0, Renderer::Target()->Size().x, Renderer::Target()->Size().y};
            continue;
        }
        const Layer& parent = _layers[size_t(layer.parent)];
        layer.alpha = parent.alpha;
        layer.visible = parent.visible;
        layer.soft = parent.soft;
        // Under a parent at 0.5, a group at 0.8 gives 0.4, or 0.8 if it ignores its parents.
        if (layer.group)
            layer.alpha = layer.group->IgnoresParents() ? layer.group->Alpha() : layer.alpha * layer.group->Alpha();
        if (!layer.rectMask && !layer.shape)
            continue;
        const Matrix toTarget = worldToTarget * layer.place->LocalToWorld();
        const Rect area =
            layer.rectMask ? layer.rectMask->Area() : static_cast<const RectTransform*>(layer.place)->Rect();
        layer.visible = Intersection(layer.visible, BoundsOf(area, toTarget));
        // A clip rectangle cannot express a rotated area, a shape with a pattern or outline of its
        // own, or a fading edge. Such a layer needs a texture; any other keeps the soft mask of
        // its parent.
        if (!IsUpright(toTarget) || (layer.shape ? !layer.shape->IsPlainArea() : layer.rectMask->IsSoft()))
            layer.soft = int(i);
    }
}

bool PaintList::Begin(const Canvas& canvas, const Matrix& worldToTarget) {
    Update(canvas);
    _worldToTarget = worldToTarget;
    _origin = {};
    ResolveLayers(worldToTarget);
    // Searches from the top for a backdrop that is opaque, outside all soft masks, unclipped and
    // hides everything behind it. Found at index 3 of 5, it leaves only items 3 and 4 to paint.
    for (_first = _items.size(); _first-- > 0;) {
        const Item& item = _items[_first];
        const Layer& layer = _layers[size_t(item.layer)];
        if (item.isBackdrop && layer.alpha >= 1 && layer.soft < 0 && layer.visible == _layers[0].visible &&
            static_cast<const BackdropBlur*>(item.graphic)
                ->Hides(layer.visible, worldToTarget * item.graphic->transform().LocalToWorld()))
            return true;
    }
    // A search without success has run the unsigned index past zero, so it must be reset.
    _first = 0;
    return false;
}

void PaintList::Paint() {
    int current = -1;
    for (const Item& item : std::span(_items).subspan(_first)) {
        const Layer& layer = _layers[size_t(item.layer)];
        // Skipping comes before MoveTo, so a mask whose content is all invisible never gets a
        // texture.
        if (layer.alpha <= 0 || layer.visible.width <= 0 || layer.visible.height <= 0 ||
            (item.mask && !item.mask->ShowsGraphic()))
            continue;
        // Neighbours in the same layer share one change of target and clip.
        if (std::exchange(current, item.layer) != item.layer) {
            MoveTo(layer.soft);
            ClipTo(layer);
        }
        try {
            item.graphic->Paint(_worldToTarget * item.graphic->transform().LocalToWorld(), layer.alpha);
        } catch (...) { // an effect of the game may throw; the other graphics are still painted
            Scheduler::ReportUnobserved(std::current_exception());
        }
    }
    // The content of masks that are still open reaches the target only when they are closed.
    MoveTo(-1);
    Renderer::SetClip({});
}

void PaintList::ClipTo(const Layer& layer) const {
    // Layers are measured in pixels of the outermost target. In a texture that begins at x = 100,
    // an edge at 130 is at 30.
    Rect clip = layer.visible;
    clip.x -= _origin.x;
    clip.y -= _origin.y;
    Renderer::SetClip(clip);
}

void PaintList::MoveTo(int soft) {
    // The next soft mask outwards, or -1.
    const auto around = [this](int mask) { return _layers[size_t(_layers[size_t(mask)].parent)].soft; };
    // Closes the masks that do not contain this one. A mask has a higher index than those around it.
    const auto contains = [&](int opened) {
        // Walks outwards from the wanted mask until it meets the opened one or passes it. With 2
        // and 5 open, and 7 wanted inside 2, the walk goes from 7 to 2: mask 5 is closed and 2
        // stays. For -1 nothing matches, so all are closed.
        int mask = soft;
        while (mask > opened)
            mask = around(mask);
        return mask == opened;
    };
    while (!_opened.empty() && !contains(_opened.back().layer))
        Close();
    if (soft >= 0 && (_opened.empty() || _opened.back().layer != soft)) {
        // Opens the surrounding masks first, so that each one's content is later drawn into the
        // texture of the next one outwards.
        MoveTo(around(soft));
        Open(soft);
    }
}

void PaintList::Open(int index) {
    const Rect& visible = _layers[size_t(index)].visible;
    // The texture covers whole pixels: from 10.4 to 20.2 it begins at 10 and is 11 wide.
    const Vector2 corner{std::floor(visible.x), std::floor(visible.y)};
    auto content = RenderTexture::Temporary(int(std::ceil(visible.Max().x) - corner.x),
                                            int(std::ceil(visible.Max().y) - corner.y));
    // Saves the target, matrix and origin before they change; Close restores them.
    _opened.push_back({index, _worldToTarget, _origin, Renderer::Target(), content});
    Renderer::SetTarget(content);
    Renderer::Clear(Color::Clear);
    // Shift multiplies the offset by the depth, which the later division by the depth cancels. All
    // points therefore move by the same number of pixels, even in perspective.
    _worldToTarget = Shift(_origin - corner) * _worldToTarget;
    _origin = corner;
}

void PaintList::Close() {
    Opened opened = std::move(_opened.back());
    _opened.pop_back();
    // The restored origin replaces this one, but both are needed to find the pixels of the
    // content.
    const Vector2 contentOrigin = _origin;
    _worldToTarget = opened.worldToTarget;
    _origin = opened.origin;
    Renderer::SetTarget(opened.below);

    // Draws the mask's shape, filled with the masked content.
    const Layer& layer = _layers[size_t(opened.layer)];
    ClipTo(_layers[size_t(layer.parent)]);
    static Mesh mesh;
    std::shared_ptr<Texture> texture;
    if (layer.shape)
        texture = layer.shape->GetShape(mesh);
    else
        layer.rectMask->GetShape(mesh);
    const Matrix toTarget = _worldToTarget * layer.place->LocalToWorld();
    const Vector2 size = opened.content->Size(), shift = _origin - contentOrigin;
    // Besides its place on the target, each vertex gets the matching place in the content texture.
    // With an outer origin of 0 and a content origin of 100, pixel 130 is 30 pixels into the
    // texture, or 0.5 if that is 60 wide.
    for (Vertex& vertex : mesh.vertices) {
        vertex.position = toTarget.Point(vertex.position);
        const Vector2 pixel = vertex.position.XY() / vertex.position.z + shift;
        vertex.extra = {pixel.x / size.x, pixel.y / size.y};
    }
    static Material& material = *new Material("Hidden/UI/SoftMask");
    material.SetTexture("_ColorTex", opened.content);
    Renderer::Draw(mesh, {}, texture, &material);
    // The material outlives this call, so the temporary texture is taken out of it again.
    material.SetTexture("_ColorTex", nullptr);
}

void PaintList::AddGraphics(std::vector<Graphic*>& graphics) const {
    for (const Item& item : _items)
        graphics.push_back(item.graphic);
}

void PaintList::AddHits(const Ray& sight, std::vector<Ptr<Graphic>>& hits) const {
    // Checks the masks from the innermost outwards; layer 0 has none, so the walk ends there. A
    // ray that gives no point on a mask's plane counts as cut off.
    auto isCutOff = [&](int index) {
        for (; index > 0; index = _layers[size_t(index)].parent) {
            const Layer& layer = _layers[size_t(index)];
            if (!layer.rectMask && !layer.shape)
                continue;
            auto point = Canvas::ToLocal(sight, *layer.place);
            if (!point || (layer.rectMask && !layer.rectMask->Area().Contains(*point)) ||
                (layer.shape && !layer.shape->Hits(*point)))
                return true;
        }
        return false;
    };
    // Runs backwards, because what is painted last is on top.
    for (size_t i = _items.size(); i-- > 0;) {
        Graphic& graphic = *_items[i].graphic;
        if (!graphic.IsHitTarget())
            continue;
        auto point = Canvas::ToLocal(sight, graphic.transform());
        if (point && graphic.Hits(*point) && !isCutOff(_items[i].layer) &&
            CanvasGroup::On(graphic.gameObject()).blocksHits)
            hits.push_back(graphic);
    }
}

} // namespace engine
