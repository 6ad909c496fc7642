/*
 * Stores each object's local pose and derives its world matrix only when somebody reads it.
 * Setters mark the node and everything below it as changed; a read such as `LocalToWorld` then
 * resolves the changed ancestors from the top down and caches the results. A rectangle goes the
 * same way, but its x, y and size come from its anchors and its parent, so writes to its position
 * become an anchored position.
 */
#include "engine/core/Transform.h"

#include "engine/core/RectTransform.h"
#include "engine/core/Scene.h"

#include <algorithm>

COMPONENT(engine::Transform)
COMPONENT(engine::RectTransform)

namespace engine {

Vector3 Transform::LocalPosition() const {
    EnsureResolved();
    return _position;
}

// A rectangle's x and y are results that `Resolve` computes anew, so they go through `SetLocalXY`.
// Writing `_position` below still matters for z, which `Resolve` keeps.
void Transform::SetLocalPosition(Vector3 value) {
    if (_isRect)
        static_cast<RectTransform*>(this)->SetLocalXY(value.XY());
    if (value == _position)
        return;
    _position = value;
    MarkChanged();
}

void Transform::SetLocalRotation(Quaternion value) {
    if (value == _rotation)
        return;
    _rotation = value;
    MarkChanged();
}

void Transform::SetLocalScale(Vector3 value) {
    if (value == _scale)
        return;
    _scale = value;
    MarkChanged();
}

Quaternion Transform::Rotation() const { return _parent ? _parent->Rotation() * _rotation : _rotation; }

void Transform::SetPosition(Vector3 value) { SetLocalPosition(_parent ? _parent->WorldToLocal().Point(value) : value); }

void Transform::SetRotation(Quaternion value) {
    SetLocalRotation(_parent ? _parent->Rotation().Inverse() * value : value);
}

const Matrix& Transform::LocalToWorld() const {
    EnsureResolved();
    return _toWorld;
}

void Transform::MarkChanged() {
    if (_changed)
        return;
    _changed = true;
    ++_version;
    for (Transform* child : _children)
        child->MarkChanged();
}

void Transform::MarkTreeChanged() {
    for (Transform* node = this; node; node = node->_parent)
        ++node->_treeVersion;
}

// The parent comes first, because `Resolve` and the matrix below read its fields directly.
// Stopping at a clean node is enough: its ancestors are clean too, or marking would have reached
// it.
void Transform::EnsureResolved() const {
    if (!_changed)
        return;
    if (_parent)
        _parent->EnsureResolved();
    Resolve();
    Matrix local = Matrix::FromTransform(_position, _rotation, _scale);
    _toWorld = _parent ? _parent->_toWorld * local : local;
    _changed = false;
}

std::vector<Transform*>* Transform::Siblings() const {
    if (_parent)
        return &_parent->_children;
    Scene* scene = gameObject().GetScene();
    return scene ? &scene->_roots : nullptr;
}

void Transform::SetParent(Transform* parent, Keep keep) {
    if (parent == _parent)
        return;
    if (parent && parent->IsChildOf(*this))
        throw Error("an object cannot be its own parent: " + gameObject().FullPath());

    Scene* scene = parent ? parent->gameObject().GetScene() : gameObject().GetScene();
    if (keep == Keep::Local)
        Link(parent, scene);
    else {
        auto scaleOf = [](const Matrix& m) {
            return Vector3(m.Direction({1, 0, 0}).Length(), m.Direction({0, 1, 0}).Length(),
                           m.Direction({0, 0, 1}).Length());
        };
        // The world pose has to be read before `Link` changes what it is relative to.
        Vector3 position = Position(), scale = scaleOf(LocalToWorld());
        Quaternion rotation = Rotation();
        Link(parent, scene);
        Vector3 above = parent ? scaleOf(parent->LocalToWorld()) : Vector3(1, 1, 1);
        auto divide = [](float a, float b) { return b == 0 ? 0 : a / b; };
        SetPosition(position);
        SetRotation(rotation);
        // Lengths carry no sign, so each axis keeps the sign of its old local scale: a world scale
        // of 6 under a parent of 2, with a local scale of -1 so far, gives -3.
        SetLocalScale({std::copysign(divide(scale.x, above.x), _scale.x),
                       std::copysign(divide(scale.y, above.y), _scale.y),
                       std::copysign(divide(scale.z, above.z), _scale.z)});
    }
    gameObject().Refresh(scene);
}

// Puts the node last among its new siblings. The old list and the old ancestors must be dealt with
// while `_parent` still leads to them. The marking at the end is also needed because the new
// parent may itself be changed, and nothing below a changed node may be clean.
void Transform::Link(Transform* parent, Scene* scene) {
    if (auto* siblings = Siblings())
        std::erase(*siblings, this);
    MarkTreeChanged();
    _parent = parent;
    if (parent)
        parent->_children.push_back(this);
    else if (scene)
        scene->_roots.push_back(this);
    MarkTreeChanged();
    _changed = false; // so that marking reaches everything below
    MarkChanged();
}

bool Transform::IsChildOf(const Transform& other) const {
    for (const Transform* node = this; node; node = node->_parent)
        if (node == &other)
            return true;
    return false;
}

int Transform::SiblingIndex() const {
    auto* siblings = Siblings();
    return siblings ? int(std::find(siblings->begin(), siblings->end(), this) - siblings->begin()) : 0;
}

void Transform::SetSiblingIndex(int index) {
    auto* siblings = Siblings();
    if (!siblings)
        return;
    // Rotating keeps the order of the others: moving from 0 to 2 turns A B C D into B C A D.
    int from = SiblingIndex(), to = std::clamp(index, 0, int(siblings->size()) - 1);
    auto begin = siblings->begin();
    if (from < to)
        std::rotate(begin + from, begin + from + 1, begin + to + 1);
    else if (to < from)
        std::rotate(begin + to, begin + from, begin + from + 1);
    MarkTreeChanged();
}

// Takes the first child of each name and does not go back to try a namesake. An empty path gives
// the node itself.
Transform* Transform::Find(std::string_view path) const {
    const Transform* node = this;
    while (!path.empty()) {
        std::string_view name = path.substr(0, path.find('/'));
        path.remove_prefix(std::min(name.size() + 1, path.size()));
        auto found = std::find_if(node->_children.begin(), node->_children.end(),
                                  [&](Transform* child) { return child->gameObject().Name() == name; });
        if (found == node->_children.end())
            return nullptr;
        node = *found;
    }
    return const_cast<Transform*>(node);
}

// In a parent 200 wide with pivot 0.5, anchors 0 and 1 span -100 to 100. A size delta of -20 then
// leaves a width of 180, and with an own pivot of 0.5 an anchored x of 5 gives x = 5.
void RectTransform::Resolve() const {
    Vector2 parentSize, parentMin;
    if (Parent() && Parent()->IsRect()) {
        auto& parent = static_cast<const RectTransform&>(*Parent());
        parentSize = parent._size;
        parentMin = -(parent._pivot * parent._size);
    }
    Vector2 min = parentMin + _anchorMin * parentSize, max = parentMin + _anchorMax * parentSize;
    _size = max - min + _sizeDelta;
    _reference = min + (max - min) * _pivot;
    _position = {_reference + _anchoredPosition, _position.z};
}

void RectTransform::SetLocalXY(Vector2 value) {
    EnsureResolved();
    SetAnchoredPosition(value - _reference);
}

void RectTransform::SetSize(Vector2 value) { SetSizeDelta(_sizeDelta + value - Size()); }

engine::Rect RectTransform::Rect() const {
    Vector2 size = Size();
    return {-_pivot.x * size.x, -_pivot.y * size.y, size.x, size.y};
}

// Both arguments are distances inwards from the anchors. Insets of 10 and 30 with pivot 0.5 give a
// delta of -40 and an anchored position of 10 - 20 = -10. The delta is set first, as the second
// line reads it.
void RectTransform::SetOffsets(Vector2 leftBottom, Vector2 rightTop) {
    SetSizeDelta(-(leftBottom + rightTop));
    SetAnchoredPosition(leftBottom + _sizeDelta * _pivot);
}

} // namespace engine
