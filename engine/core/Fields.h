#pragma once
#include "engine/core/Type.h"

#include <initializer_list>

namespace engine {

/// How a field is filled when a template leaves it open.
enum class FieldRole : uint8_t {
    Part,     ///< a child object is generated for it
    Link,     ///< wired to the nearest existing match, ancestors first; never generated
    Copied,   ///< generated inactive, as the prototype for copies
    Own,      ///< a component of the same object, added if missing
    Optional, ///< left alone
};

/// The class of a component, or of an interface that components implement.
template <class T> const ComponentClass& ClassOf();

struct Field {
    std::string_view name;
    const Type* type;
    ptrdiff_t offset; ///< from the object that declares the list
    int position;     ///< in a MessagePack array
    FieldRole role;
    int count;                          ///< the number of parts generated for a list
    const ComponentClass& (*carried)(); ///< an extra component for the generated part; or null
};

/// The fields of a class, in the order of their declaration, those of its base first.
struct FieldTable {
    struct Entry;
    FieldTable(const void* object, std::string_view names, std::initializer_list<Entry> entries);
    FieldTable(const void* object, const Fields& base, std::string_view names, std::initializer_list<Entry> entries);
    FieldTable(const FieldTable&) = delete;

    const Field* Find(std::string_view name) const;

    std::vector<Field> fields;
    std::vector<const Field*> byPosition; ///< the MessagePack array, null in its gaps

  private:
    void Add(const void* object, std::string_view names, std::initializer_list<Entry> entries);
};

/// The fields of one object.
struct Fields {
    const FieldTable& table;
    const void* object;

    auto begin() const { return table.fields.begin(); }
    auto end() const { return table.fields.end(); }
    size_t size() const { return table.fields.size(); }
    const void* Value(const Field& field) const { return static_cast<const char*>(object) + field.offset; }
    void* MutableValue(const Field& field) const { return const_cast<void*>(Value(field)); }
};

/// One field as FIELDS lists it.
struct FieldTable::Entry {
    template <class T> Entry(const T& field) : address(&field), type(&TypeOf<T>()) {}

    const void* address;
    const Type* type;
    int position = -1; ///< defaults to the position after the previous field
    FieldRole role = FieldRole::Part;
    int count = 0;
    const ComponentClass& (*carried)() = nullptr;
};

/// Modifiers for a field in FIELDS.
namespace fieldwords {

template <class T> FieldTable::Entry link(const T& field) {
    FieldTable::Entry entry(field);
    entry.role = FieldRole::Link;
    return entry;
}
template <class T> FieldTable::Entry copied(const T& field) {
    FieldTable::Entry entry(field);
    entry.role = FieldRole::Copied;
    return entry;
}
/// Like `copied`, for a field that refers to a plain object or rectangle instead of the cell's component:
/// `copied<FriendCell>(_listItem)`.
template <class Carried, class T> FieldTable::Entry copied(const T& field) {
    FieldTable::Entry entry = copied(field);
    entry.carried = &ClassOf<Carried>;
    return entry;
}
template <class T> FieldTable::Entry own(const T& field) {
    FieldTable::Entry entry(field);
    entry.role = FieldRole::Own;
    return entry;
}
template <class T> FieldTable::Entry optional(const T& field) {
    FieldTable::Entry entry(field);
    entry.role = FieldRole::Optional;
    return entry;
}
/// A list for which `count` parts are generated.
template <class T> FieldTable::Entry many(int count, const T& field) {
    FieldTable::Entry entry(field);
    entry.count = count;
    return entry;
}
/// Sets the position in the MessagePack array; later fields continue from it.
template <class T> FieldTable::Entry at(int position, const T& field) {
    FieldTable::Entry entry(field);
    entry.position = position;
    return entry;
}

} // namespace fieldwords

/// Accesses a class's fields even where FIELDS is private.
struct FieldAccess {
    template <class T> static Fields Of(const T& object) {
        if constexpr (requires { object.DescribeFields(); })
            return object.DescribeFields();
        else {
            static const FieldTable none(&object, "", {});
            return {none, &object};
        }
    }
    template <class T> static constexpr bool Has() {
        return requires(const T& object) { object.DescribeFields(); };
    }
    /// The description of a record, from its .cpp file if the class itself has `DECLARE_FIELDS`.
    template <class T> static RecordType Describe() {
        if constexpr (requires { requires std::is_same_v<decltype(&T::DescribeFields), Fields (T::*)() const>; })
            return T::DescribeRecord();
        else
            return MakeRecord<T>();
    }
    template <class T> static RecordType MakeRecord() {
        return {detail::Base<T>(Kind::Record), [](const void* record) { return Of(detail::As<T>(record)); },
                BeforeWriting<T>(), AfterReading<T>()};
    }

    /// A record may prepare what it stores (`void OnBeforeSerialize() const`) and rebuild what it does not store
    /// (`void OnAfterDeserialize()`).
    template <class T> static constexpr auto BeforeWriting() -> void (*)(const void*) {
        if constexpr (requires(const T& record) { record.OnBeforeSerialize(); })
            return [](const void* record) { static_cast<const T*>(record)->OnBeforeSerialize(); };
        else {
            static_assert(
                !requires(T& record) { record.OnBeforeSerialize(); },
                "OnBeforeSerialize must be const: make the fields that it fills mutable");
            return nullptr;
        }
    }
    template <class T> static constexpr auto AfterReading() -> void (*)(void*) {
        if constexpr (requires(T& record) { record.OnAfterDeserialize(); })
            return [](void* record) { static_cast<T*>(record)->OnAfterDeserialize(); };
        else
            return nullptr;
    }
};

template <class T> Fields FieldsOf(const T& object) { return FieldAccess::Of(object); }

namespace detail {

template <class T>
requires(std::is_class_v<T> && FieldAccess::Has<T>())
struct Describe<T> {
    static RecordType Make() { return FieldAccess::Describe<T>(); }
};

// Pairs and tuples are records without names.
template <class T> struct DescribeTuple {
    static RecordType Make() {
        return {Base<T>(Kind::Record), [](const void* record) {
                    static const FieldTable table = std::apply(
                        [&](const auto&... item) { return FieldTable(record, "", {FieldTable::Entry(item)...}); },
                        As<T>(record));
                    return Fields{table, record};
                }};
    }
};
template <class A, class B> struct Describe<std::pair<A, B>> : DescribeTuple<std::pair<A, B>> {};
template <class... T> struct Describe<std::tuple<T...>> : DescribeTuple<std::tuple<T...>> {};

} // namespace detail
} // namespace engine

/// Names the fields of a class once, for every use: scene files and copies, save data, records on the wire.
/// `FIELDS(_title, link(_player), copied(_cell), many(3, _tabs))`; see `engine::fieldwords`.
/// The function is a template, so that only the files that use the description compile it.
#define FIELDS(...)                                                                                                    \
    friend struct ::engine::FieldAccess;                                                                               \
    template <class = void>::engine::Fields DescribeFields() const {                                                   \
        using namespace ::engine::fieldwords;                                                                          \
        static const ::engine::FieldTable table(this, #__VA_ARGS__, {__VA_ARGS__});                                    \
        return {table, this};                                                                                          \
    }

/// The same for a class that continues the list of its base.
#define MORE_FIELDS(Base, ...)                                                                                         \
    friend struct ::engine::FieldAccess;                                                                               \
    template <class = void>::engine::Fields DescribeFields() const {                                                   \
        using namespace ::engine::fieldwords;                                                                          \
        static const ::engine::FieldTable table(this, ::engine::FieldAccess::Of(static_cast<const Base&>(*this)),      \
                                                #__VA_ARGS__, {__VA_ARGS__});                                          \
        return {table, this};                                                                                          \
    }

/// For a record that many files include or serialize: put `DECLARE_FIELDS` in the class and the list, which is slow to
/// compile, in the .cpp file: `DEFINE_FIELDS(UserResponse, Profile, Inventory)`.
#define DECLARE_FIELDS                                                                                                 \
    friend struct ::engine::FieldAccess;                                                                               \
    ::engine::Fields DescribeFields() const;                                                                           \
    static ::engine::RecordType DescribeRecord();
#define DEFINE_FIELDS(Class, ...)                                                                                      \
    ::engine::Fields Class::DescribeFields() const {                                                                   \
        using namespace ::engine::fieldwords;                                                                          \
        static const ::engine::FieldTable table(this, #__VA_ARGS__, {__VA_ARGS__});                                    \
        return {table, this};                                                                                          \
    }                                                                                                                  \
    ::engine::RecordType Class::DescribeRecord() { return ::engine::FieldAccess::MakeRecord<Class>(); }
