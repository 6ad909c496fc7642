#pragma once
#include "engine/core/DateTime.h"
#include "engine/core/Enum.h"
#include "engine/core/Error.h"
#include "engine/core/Math.h"
#include "engine/core/Object.h"

#include <array>
#include <deque>
#include <map>
#include <memory>
#include <optional>
#include <set>
#include <string>
#include <string_view>
#include <tuple>
#include <typeinfo>
#include <unordered_map>
#include <unordered_set>
#include <variant>
#include <vector>

// Run-time descriptions of the types used in FIELDS. Scene files, cloning, animation, JSON and MessagePack all walk
// them, so a class costs one small table instead of a codec for each.

namespace engine {

struct ComponentClass;
struct Fields;
struct Type;

enum class Kind : uint8_t {
    Bool,
    Int,       ///< integers of 1 to 8 bytes
    Enum,      ///< an integer with names
    Float,     ///< 4 bytes
    Double,    ///< 8 bytes
    Text,      ///< std::string
    Bytes,     ///< std::vector<uint8_t>
    Numbers,   ///< a fixed group of floats: Vector2, Color, Rect ...
    Ticks,     ///< DateTime and TimeSpan: one 64-bit count
    List,      ///< vectors, arrays, sets
    Map,       ///< keeps the order of its entries where the container does
    Nullable,  ///< std::optional, std::shared_ptr: one value or none
    Union,     ///< std::variant: one of several, by a tag
    Record,    ///< a class with FIELDS, a pair, a tuple
    Property,  ///< a value with a setter that notifies observers
    Reference, ///< Ptr to a component or an object
    Asset,     ///< std::shared_ptr to something that is loaded by path
    Opaque,    ///< can only be copied
};

struct Type {
    Kind kind;
    uint32_t size;
    /// Copies a value; null for what cannot be copied.
    void (*copy)(void* to, const void* from);
    const std::type_info& id;
};

struct IntType : Type {
    bool isSigned;
    /// Calls back with a zero of the underlying C++ type.
    template <class F> decltype(auto) WithNumber(F call) const {
        switch (size) {
        case 1:
            return isSigned ? call(int8_t()) : call(uint8_t());
        case 2:
            return isSigned ? call(int16_t()) : call(uint16_t());
        case 4:
            return isSigned ? call(int32_t()) : call(uint32_t());
        default:
            return isSigned ? call(int64_t()) : call(uint64_t());
        }
    }
    int64_t Get(const void* value) const;
    void Set(void* value, int64_t number) const;
    /// Whether the number fits the type.
    bool Fits(int64_t number) const;
};

struct EnumType : IntType {
    const EnumNames& (*names)(); ///< null when the enumeration has none
};

struct NumbersType : Type {
    int count;
    std::array<const char*, 4> names;
};

struct TicksType : Type {
    bool isDate; ///< a DateTime; otherwise a TimeSpan
    int64_t (*get)(const void* value);
    void (*set)(void* value, int64_t ticks);
};

/// Called for each element or entry; `context` is the caller's.
using EachElement = void (*)(void* context, const void* element);
using EachEntry = void (*)(void* context, const void* key, const void* value);
/// Fills a new element in place.
using FillElement = void (*)(void* context, void* element);

struct ListType : Type {
    const Type& (*element)();
    bool isFixed; ///< an array: its length is part of the type
    size_t (*length)(const void* list);
    /// For contiguous lists: resizes and returns the first element. Null for the others.
    void* (*resize)(void* list, size_t length);
    void (*clear)(void* list);
    void (*add)(void* list, void* context, FillElement fill);
    void (*each)(const void* list, void* context, EachElement call);

    /// Overloads that take any callable.
    template <class F> void Add(void* list, F fill) const {
        add(list, &fill, [](void* call, void* element) { (*static_cast<F*>(call))(element); });
    }
    template <class F> void Each(const void* list, F call) const {
        each(list, &call, [](void* call, const void* element) { (*static_cast<F*>(call))(element); });
    }
};

struct MapType : Type {
    const Type& (*key)();
    const Type& (*value)();
    size_t (*length)(const void* map);
    void (*clear)(void* map);
    void (*reserve)(void* map, size_t length);
    /// `key` and then `value` fill a new entry, which replaces one with the same key.
    void (*add)(void* map, void* context, FillElement key, FillElement value);
    void (*each)(const void* map, void* context, EachEntry call);

    /// Overloads that take any callables.
    template <class K, class V> void Add(void* map, K fillKey, V fillValue) const {
        using Fills = std::pair<K&, V&>;
        Fills fills(fillKey, fillValue);
        add(
            map, &fills, [](void* calls, void* key) { static_cast<Fills*>(calls)->first(key); },
            [](void* calls, void* value) { static_cast<Fills*>(calls)->second(value); });
    }
    template <class F> void Each(const void* map, F call) const {
        each(map, &call, [](void* call, const void* key, const void* value) { (*static_cast<F*>(call))(key, value); });
    }
};

struct NullableType : Type {
    const Type& (*value)();
    bool isShared;                            ///< copies refer to the same value
    const void* (*get)(const void* nullable); ///< null when there is none
    void* (*make)(void* nullable);            ///< a fresh default value
    void (*reset)(void* nullable);
};

struct UnionType : Type {
    int (*tag)(const void* value);
    struct Choice {
        const Type* type; ///< null for an unknown tag
        void* value;
    };
    /// Makes the value the default of the choice with this tag.
    Choice (*choose)(void* value, int tag);
    Choice (*get)(const void* value);
};

struct RecordType : Type {
    Fields (*fields)(const void* record);
    // The class's serialization hooks for JSON and MessagePack; null where it has none.
    void (*beforeWriting)(const void* record);
    void (*afterReading)(void* record);
};

struct PropertyType : Type {
    const Type& (*value)();
    const void* (*get)(const void* property);
    void (*set)(void* property, const void* value);
    /// Changes a copy of the value and sets that.
    void (*edit)(void* property, void* context, FillElement change);

    template <class F> void Edit(void* property, F change) const {
        edit(property, &change, [](void* change, void* value) { (*static_cast<F*>(change))(value); });
    }
};

struct ReferenceType : Type {
    const ComponentClass* target; ///< null for a Ptr<GameObject>
    Object* (*get)(const void* reference);
    /// False when the object is not of the target's type.
    bool (*set)(void* reference, Object* object);
};

/// Base of what is loaded once and shared: sprites, materials, clips. It keeps the path that it was loaded from.
class Asset {
  public:
    virtual ~Asset() = default;
    const std::string& Path() const { return _path; }
    void SetPath(std::string path) { _path = std::move(path); }

  private:
    std::string _path;
};

struct AssetType : Type {
    const Asset* (*get)(const void* asset);
    /// False when the asset is of another type.
    bool (*set)(void* asset, const std::shared_ptr<Asset>& value);
    /// The description of the asset's class: a record when it has FIELDS.
    const Type& (*value)();
    /// A fresh default one, as an asset and as its `value`. Null when its class has none.
    std::pair<std::shared_ptr<Asset>, void*> (*make)();
};

template <class T> const Type& TypeOf();

// ---- descriptions of C++ types

namespace detail {

template <class T> constexpr auto CopyOf() -> void (*)(void*, const void*) {
    if constexpr (std::is_copy_assignable_v<T>)
        return [](void* to, const void* from) { *static_cast<T*>(to) = *static_cast<const T*>(from); };
    else
        return nullptr;
}

template <class T> Type Base(Kind kind) { return {kind, sizeof(T), CopyOf<T>(), typeid(T)}; }

template <class T> T& As(void* value) { return *static_cast<T*>(value); }
template <class T> const T& As(const void* value) { return *static_cast<const T*>(value); }

template <class T> struct Describe {
    static Type Make() { return Base<T>(Kind::Opaque); }
};

template <> struct Describe<bool> {
    static Type Make() { return Base<bool>(Kind::Bool); }
};
template <> struct Describe<float> {
    static Type Make() { return Base<float>(Kind::Float); }
};
template <> struct Describe<double> {
    static Type Make() { return Base<double>(Kind::Double); }
};
template <> struct Describe<std::string> {
    static Type Make() { return Base<std::string>(Kind::Text); }
};
template <> struct Describe<std::vector<uint8_t>> {
    static Type Make() { return Base<std::vector<uint8_t>>(Kind::Bytes); }
};

template <class T>
requires std::is_integral_v<T>
struct Describe<T> {
    static IntType Make() { return {Base<T>(Kind::Int), std::is_signed_v<T>}; }
};

template <class T>
requires std::is_same_v<T, DateTime> || std::is_same_v<T, TimeSpan>
struct Describe<T> {
    static TicksType Make() {
        return {Base<T>(Kind::Ticks), std::is_same_v<T, DateTime>,
                [](const void* value) { return As<T>(value).Ticks(); },
                [](void* value, int64_t ticks) { As<T>(value) = T(ticks); }};
    }
};

template <class T>
requires std::is_enum_v<T>
struct Describe<T> {
    static EnumType Make() {
        const EnumNames& (*names)() = nullptr;
        if constexpr (NamedEnum<T>)
            names = []() -> const EnumNames& { return NamesOf(T()); };
        return {{Base<T>(Kind::Enum), std::is_signed_v<std::underlying_type_t<T>>}, names};
    }
};

#define ENGINE_NUMBERS(T, count, ...)                                                                                  \
    template <> struct Describe<T> {                                                                                   \
        static_assert(sizeof(T) == (count) * sizeof(float));                                                           \
        static NumbersType Make() { return {Base<T>(Kind::Numbers), count, {__VA_ARGS__}}; }                           \
    };
ENGINE_NUMBERS(Vector2, 2, "x", "y")
ENGINE_NUMBERS(Vector3, 3, "x", "y", "z")
ENGINE_NUMBERS(Vector4, 4, "x", "y", "z", "w")
ENGINE_NUMBERS(Quaternion, 4, "x", "y", "z", "w")
ENGINE_NUMBERS(Color, 4, "r", "g", "b", "a")
ENGINE_NUMBERS(Rect, 4, "x", "y", "width", "height")
#undef ENGINE_NUMBERS

// Lists

template <class L, class E> ListType MakeList() {
    ListType type{Base<L>(Kind::List), &TypeOf<E>, false,
                  [](const void* list) -> size_t { return As<L>(list).size(); }};
    type.clear = [](void* list) { As<L>(list).clear(); };
    type.each = [](const void* list, void* context, EachElement call) {
        for (const E& element : As<L>(list))
            call(context, &element);
    };
    if constexpr (requires(L list) { list.emplace_back(); })
        type.add = [](void* list, void* context, FillElement fill) { fill(context, &As<L>(list).emplace_back()); };
    else
        type.add = [](void* list, void* context, FillElement fill) {
            E element{};
            fill(context, &element);
            As<L>(list).insert(std::move(element));
        };
    if constexpr (requires(L list) { list.resize(1), list.data(); })
        type.resize = [](void* list, size_t length) -> void* {
            As<L>(list).resize(length);
            return As<L>(list).data();
        };
    return type;
}

template <class E> struct Describe<std::vector<E>> {
    static_assert(!std::is_same_v<E, bool>, "use std::deque<bool>: the elements of std::vector<bool> have no address");
    static ListType Make() { return MakeList<std::vector<E>, E>(); }
};
template <class E> struct Describe<std::deque<E>> {
    static ListType Make() { return MakeList<std::deque<E>, E>(); }
};
template <class E> struct Describe<std::set<E>> {
    static ListType Make() { return MakeList<std::set<E>, E>(); }
};
template <class E, class H> struct Describe<std::unordered_set<E, H>> {
    static ListType Make() { return MakeList<std::unordered_set<E, H>, E>(); }
};
template <class E, size_t N> struct Describe<std::array<E, N>> {
    using L = std::array<E, N>;
    static ListType Make() {
        return {Base<L>(Kind::List),
                &TypeOf<E>,
                true,
                [](const void*) { return N; },
                [](void* list, size_t) -> void* { return As<L>(list).data(); },
                [](void* list) { As<L>(list) = {}; },
                nullptr,
                [](const void* list, void* context, EachElement call) {
                    for (const E& element : As<L>(list))
                        call(context, &element);
                }};
    }
};

// Maps

template <class M>
concept MapLike = requires {
    typename M::key_type;
    typename M::mapped_type;
};

template <MapLike M> struct Describe<M> {
    using K = typename M::key_type;
    using V = typename M::mapped_type;
    static MapType Make() {
        return {Base<M>(Kind::Map),
                &TypeOf<K>,
                &TypeOf<V>,
                [](const void* map) -> size_t { return As<M>(map).size(); },
                [](void* map) { As<M>(map).clear(); },
                [](void* map, size_t length) {
                    if constexpr (requires(M map) { map.reserve(1); })
                        As<M>(map).reserve(length);
                },
                [](void* map, void* context, FillElement fillKey, FillElement fillValue) {
                    K key{};
                    fillKey(context, &key);
                    size_t length = As<M>(map).size();
                    V& value = As<M>(map)[std::move(key)];
                    if (As<M>(map).size() == length)
                        value = V();
                    fillValue(context, &value);
                },
                [](const void* map, void* context, EachEntry call) {
                    for (const auto& [key, value] : As<M>(map))
                        call(context, &key, &value);
                }};
    }
};

// Optional values

template <class T> struct Describe<std::optional<T>> {
    using N = std::optional<T>;
    static NullableType Make() {
        return {Base<N>(Kind::Nullable),
                &TypeOf<T>,
                false,
                [](const void* value) -> const void* { return As<N>(value) ? &*As<N>(value) : nullptr; },
                [](void* value) -> void* { return &As<N>(value).emplace(); },
                [](void* value) { As<N>(value).reset(); }};
    }
};
template <class T> struct Describe<std::shared_ptr<T>> {
    using P = std::shared_ptr<T>;
    static auto Make() {
        if constexpr (std::is_base_of_v<Asset, T>) {
            AssetType type{Base<P>(Kind::Asset), [](const void* value) -> const Asset* { return As<P>(value).get(); },
                           [](void* value, const std::shared_ptr<Asset>& asset) {
                               As<P>(value) = std::dynamic_pointer_cast<T>(asset);
                               return !asset || As<P>(value);
                           },
                           &TypeOf<T>};
            if constexpr (std::is_default_constructible_v<T>)
                type.make = []() -> std::pair<std::shared_ptr<Asset>, void*> {
                    auto made = std::make_shared<T>();
                    return {made, made.get()};
                };
            return type;
        } else
            return NullableType{Base<P>(Kind::Nullable),
                                &TypeOf<T>,
                                true,
                                [](const void* value) -> const void* { return As<P>(value).get(); },
                                [](void* value) -> void* { return (As<P>(value) = std::make_shared<T>()).get(); },
                                [](void* value) { As<P>(value).reset(); }};
    }
};

// Variants. The tag is the class's `UnionTag`, or else its index in the variant, not counting a leading std::monostate,
// whose tag is -1.
template <class... T> struct Describe<std::variant<T...>> {
    using V = std::variant<T...>;

    template <class C> static constexpr int TagAt(int place) {
        if constexpr (requires { C::UnionTag; })
            return int(C::UnionTag);
        else
            return place - std::is_same_v<std::variant_alternative_t<0, V>, std::monostate>;
    }
    template <size_t... I> static constexpr std::array<int, sizeof...(T)> Tags(std::index_sequence<I...>) {
        return {TagAt<T>(int(I))...};
    }
    static constexpr auto tags = Tags(std::index_sequence_for<T...>());

    template <size_t... I> static UnionType::Choice Choose(void* value, int tag, std::index_sequence<I...>) {
        UnionType::Choice choice{};
        ((tag == tags[I] ? void(choice = {&TypeOf<T>(), &As<V>(value).template emplace<I>()}) : void()), ...);
        return choice;
    }
    static UnionType Make() {
        return {Base<V>(Kind::Union), [](const void* value) { return tags.at(As<V>(value).index()); },
                [](void* value, int tag) { return Choose(value, tag, std::index_sequence_for<T...>()); },
                [](const void* value) {
                    return std::visit(
                        [](const auto& chosen) -> UnionType::Choice {
                            return {&TypeOf<std::remove_cvref_t<decltype(chosen)>>(),
                                    const_cast<void*>(static_cast<const void*>(&chosen))};
                        },
                        As<V>(value));
                }};
    }
};

// References. The target may be incomplete here: its class is known once it is registered.

template <class T> struct ClassSlot;

template <class T> struct Describe<Ptr<T>> {
    static ReferenceType Make();
};

} // namespace detail

template <class T> const Type& TypeOf() {
    static const auto type = detail::Describe<T>::Make();
    return type;
}

/// Downcasts a type description to the struct for its kind.
template <class T> const T& Cast(const Type& type) { return static_cast<const T&>(type); }

} // namespace engine
