#pragma once
#include "engine/core/Component.h"

#include <vector>

namespace engine {

class Scene;

/// Which position an object keeps when it gets another parent.
enum class Keep {
    Local, ///< its position relative to the parent
    World, ///< its position in the world
};

/// An object's position, rotation and scale, and its node in the tree.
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
    bool IsChildOf(const Transform& other) const; ///< true for itself

    /// The index among the parent's children, or among the scene's roots.
    int SiblingIndex() const;
    void SetSiblingIndex(int index); ///< clamped
    void SetAsFirstSibling() { SetSiblingIndex(0); }
    void SetAsLastSibling() { SetSiblingIndex(INT32_MAX); }

    /// Finds a descendant by a slash-separated path, such as "Header/Title", including inactive ones. Null if not
    /// found.
    Transform* Find(std::string_view path) const;

    bool IsRect() const { return _isRect; }

    /// Changes whenever the world position or the size may have changed.
    uint32_t Version() const { return _version; }

    /// Changes whenever an object or component in its tree is added, removed, enabled, disabled or reordered.
    uint32_t TreeVersion() const { return _treeVersion; }
    void MarkTreeChanged();

    void FieldsChanged() override { MarkChanged(); }

    FIELDS(_position, _rotation, _scale)

  protected:
    explicit Transform(bool isRect) : _isRect(isRect) {}

    /// Call after every change of position or size, including direct writes to the fields.
    void MarkChanged();

    /// Updates `_position` and everything else derived from the parent.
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
    // All descendants of a dirty node are dirty, so marking stops at the first dirty node.
    mutable bool _changed = true;
    const bool _isRect;
};

} // namespace engine
