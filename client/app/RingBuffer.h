#pragma once
#include "client/Namespace.h"
#include "engine/core/GameObject.h"

namespace Zav {

/// A round-robin pool of copies of one component, for frequent short effects. When all are in use, the oldest is
/// reused.
template <class T> class RingBuffer {
  public:
    /// Copies are siblings of the original unless a parent is given. With `isActiveProcess` each is returned inactive,
    /// so that activating it restarts it.
    explicit RingBuffer(Ptr<T> baseObject, int size = 8, Ptr<Transform> parent = nullptr, bool isActiveProcess = true)
        : _baseObject(baseObject), _parent(parent ? parent : Ptr<Transform>(baseObject->transform().Parent())),
          _objects(size_t(size)), _isActiveProcess(isActiveProcess) {}

    T& Get() {
        _index = (_index + 1) % _objects.size();
        Ptr<T>& object = _objects[_index];
        if (!object)
            object = Copy(*_baseObject, _parent.Get());
        if (_isActiveProcess)
            object->gameObject().SetActive(false);
        return *object;
    }

    /// Creates all copies now instead of on demand.
    void Fill() {
        for (size_t i = 0; i < _objects.size(); ++i)
            Get().gameObject().SetActive(false);
    }

    /// Copies not created yet are empty.
    std::span<const Ptr<T>> Buffers() const { return _objects; }

    void Dispose() {
        for (Ptr<T>& object : _objects)
            if (object)
                object->gameObject().Destroy();
        _objects.assign(_objects.size(), nullptr);
        _baseObject = nullptr;
    }

  private:
    Ptr<T> _baseObject;
    Ptr<Transform> _parent;
    std::vector<Ptr<T>> _objects;
    size_t _index = size_t(-1); ///< the copy used last
    bool _isActiveProcess;
};

} // namespace Zav
