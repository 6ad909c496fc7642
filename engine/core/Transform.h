#pragma once
#include "engine/core/Component.h"

#include <vector>

namespace engine {

class Scene;

/// What an object keeps when it gets another parent.
enum class Keep {
    Local, ///< its place relative to the parent
    World, ///< where it is seen
};

/// The place of an object, and its node in the tree.
class Transform : public Component {
  public:
    Transform() : Transform(false) {}

    // Relative to the parent.
    Vector3 LocalPosition() const;
    Quaternion LocalRotation() const { return _rotation; }
    Vector3 LocalEulerAngles() const { return _rotation.ToEuler(); }
    Vector3 LocalScale() const { return _scale; }
    void SetLocalPosition(Vector3 value);
    void SetLocalRotation(Quaternion value);
    void SetLocalEulerAngles(Vector3 degrees) { SetLocalRotation(Quaternion::FromEuler(degrees)); }
    void SetLocalScale(Vector3 value);

    // In the world.
    Vector3 Position() const { return LocalToWorld().Translation(); }
    Quaternion Rotation() const;
    Vector3 EulerAngles() const { return Rotation().ToEuler(); }
    void SetPosition(Vector3 value);
    void SetRotation(Quaternion value);
    void SetEulerAngles(Vector3 degrees) { SetRotation(Quaternion::FromEuler(degrees)); }

    const Matrix& LocalToWorld() const;
    Matrix WorldToLocal() const { return LocalToWorld().Inverse(); }

    // The tree.
    Transform* Parent() const { return _parent; }
    /// Null makes the object a root of the scene that it is in.
    void SetParent(Transform* parent, Keep keep = Keep::World);
    const std::vector<Transform*>& Children() const { return _children; }
    int ChildCount() const { return int(_children.size()); }
    Transform& Child(int index) const { return *_children.at(size_t(index)); }
    bool IsChildOf(const Transform& other) const; ///< counts itself

    /// The place among the children of the parent, or among the roots of the scene.
    int SiblingIndex() const;
    void SetSiblingIndex(int index); ///< clamped
    void SetAsFirstSibling() { SetSiblingIndex(0); }
    void SetAsLastSibling() { SetSiblingIndex(INT32_MAX); }

    /// A descendant by the names on the way, separated by slashes: "Header/Title". Inactive ones count. Null when none.
    Transform* Find(std::string_view path) const;

    bool IsRect() const { return _isRect; }

    /// Changes whenever the place in the world or the size may have changed.
    uint32_t Version() const { return _version; }

    /// Changes whenever an object or a component in its tree comes, goes, is switched on or off, or changes its order.
    uint32_t TreeVersion() const { return _treeVersion; }
    void MarkTreeChanged();

    void FieldsChanged() override { MarkChanged(); }

    FIELDS(_position, _rotation, _scale)

  protected:
    explicit Transform(bool isRect) : _isRect(isRect) {}

    /// To be called after every change of the place or size, also of the fields.
    void MarkChanged();

    /// Brings `_position` up to date, and whatever else follows from the parent.
    virtual void Resolve() const {}
    void EnsureResolved() const;

    mutable Vector3 _position;
    Quaternion _rotation;
    Vector3 _scale{1, 1, 1};

  private:
    friend class GameObject;
    friend struct Copier;

    std::vector<Transform*>* Siblings() const; ///< null for the root of an unplaced tree
    void Link(Transform* parent, Scene* scene);

    Transform* _parent = nullptr;
    std::vector<Transform*> _children;
    mutable Matrix _toWorld;
    uint32_t _version = 1, _treeVersion = 1;
    // A changed node has only changed descendants, so marking stops at the first that is marked.
    mutable bool _changed = true;
    const bool _isRect;
};

} // namespace engine
