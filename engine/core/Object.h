#pragma once
#include "engine/core/Error.h"

#include <cstdint>
#include <memory>
#include <type_traits>
#include <utility>

namespace engine {

template <class T> class Ptr;

/// Base of everything that the game can destroy while others still refer to it.
///
/// `Destroy` invalidates every `Ptr` immediately. The memory is freed at the end of the frame, and not before all of
/// the object's coroutines have ended: they hold a `Pin`. Objects belong to the main thread.
class Object {
  public:
    Object();
    Object(const Object&) = delete;
    Object& operator=(const Object&) = delete;
    virtual ~Object();

    bool IsAlive() const { return slots[_slot].generation == _generation; }

    /// Does nothing on an object that is already destroyed.
    void Destroy();

    /// Frees destroyed objects that are not pinned. Only the frame loop calls it, with no game code on the stack.
    static void FreeDestroyed();

    /// How many objects exist, destroyed ones that are not freed yet included.
    static size_t Count();

  protected:
    /// Runs once, while the object still counts as alive.
    virtual void OnDestroying() {}

  private:
    template <class T> friend class Ptr;
    friend class Pin;

    // A handle is valid while its generation matches the slot's. The table is never freed, because handles are checked
    // until the process exits.
    struct Slot {
        Object* object;
        uint32_t generation;
    };
    static Slot* slots;

    uint32_t _slot;
    uint32_t _generation;
    uint32_t _pins = 0;
    bool _destroying = false;
};

/// A checked, non-owning handle: false once the object is destroyed, and dereferencing it then throws. `T` may be
/// incomplete where a `Ptr<T>` is only stored.
template <class T> class Ptr {
  public:
    using Element = T;

    Ptr() = default;
    Ptr(std::nullptr_t) {}
    Ptr(T* object) : _object(object) {
        if (object) {
            const Object& base = *object;
            _slot = base._slot;
            _generation = base._generation;
        }
    }
    Ptr(T& object) : Ptr(&object) {}
    /// For a `T` that is an interface: `object` is the object that implements it.
    Ptr(T* interface, const Object& object)
        : _object(interface), _slot(object._slot), _generation(object._generation) {}
    template <class U>
    requires std::is_convertible_v<U*, T*>
    Ptr(const Ptr<U>& other) : _object(other._object), _slot(other._slot), _generation(other._generation) {}

    explicit operator bool() const { return _object && Object::slots[_slot].generation == _generation; }

    /// The object, or null when there is none or it was destroyed.
    T* Get() const { return *this ? _object : nullptr; }

    /// Like `Get`, for an incomplete `T`.
    Object* GetObject() const { return *this ? Object::slots[_slot].object : nullptr; }

    T* operator->() const { return &**this; }
    T& operator*() const {
        if (!*this) [[unlikely]]
            throw DestroyedError();
        return *_object;
    }

    friend bool operator==(const Ptr& a, const Ptr& b) { return a.Get() == b.Get(); }
    friend bool operator==(const Ptr& a, std::nullptr_t) { return !a; }

  private:
    template <class U> friend class Ptr;

    T* _object = nullptr;
    uint32_t _slot = 0;
    uint32_t _generation = 0;
};

/// Keeps an object's memory allocated, even after it is destroyed.
class Pin {
  public:
    Pin() = default;
    explicit Pin(const Object* object) : _object(const_cast<Object*>(object)) {
        if (_object)
            ++_object->_pins;
    }
    Pin(Pin&& other) noexcept : _object(std::exchange(other._object, nullptr)) {}
    Pin& operator=(Pin&&) = delete;
    ~Pin() {
        if (_object)
            --_object->_pins;
    }

  private:
    Object* _object = nullptr;
};

/// Base of plain classes with coroutine members. Create them with `std::make_shared`; a running coroutine keeps its
/// object alive.
class Retained : public std::enable_shared_from_this<Retained> {
  public:
    virtual ~Retained() = default;
};

} // namespace engine
