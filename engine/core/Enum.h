#pragma once
#include <cstdint>
#include <optional>
#include <string>
#include <string_view>
#include <type_traits>
#include <vector>

namespace engine {

/// The members of an enumeration, parsed once from its declaration text.
class EnumNames {
  public:
    struct Member {
        int64_t value;
        std::string_view name;
        std::string displayName; ///< the `NAMED` text, else the name
    };

    EnumNames(std::string_view type, std::string_view members);

    std::string_view Type() const { return _type; }
    /// In the order of the declaration.
    const std::vector<Member>& Members() const { return _members; }

    const Member* Find(int64_t value) const;
    const Member* Find(std::string_view name) const;

  private:
    std::string_view _type;
    std::vector<Member> _members;
};

template <class E>
concept NamedEnum = std::is_enum_v<E> && requires(E value) { NamesOf(value); };

/// The member's name, or the number when no member has this value.
template <NamedEnum E> std::string ToText(E value) {
    auto* member = NamesOf(value).Find(int64_t(value));
    return member ? std::string(member->name) : std::to_string(int64_t(value));
}

/// The member of that exact name.
template <NamedEnum E> std::optional<E> ParseEnum(std::string_view name) {
    auto* member = NamesOf(E()).Find(name);
    return member ? std::optional(E(member->value)) : std::nullopt;
}

/// All values, in the order of the declaration.
template <NamedEnum E> std::vector<E> ValuesOf() {
    std::vector<E> values;
    for (auto& member : NamesOf(E()).Members())
        values.push_back(E(member.value));
    return values;
}

} // namespace engine

/// Declares an enumeration that knows its names: `ENUM(Fruit, Apple NAMED("a red apple"), Pear = 4, Plum)`.
/// A value is a number, the name of a member before it, or several of those joined by `|`.
#define ENUM(Name, ...) ENGINE_ENUM(int32_t, Name, inline, #__VA_ARGS__, __VA_ARGS__)

/// Like ENUM, with an explicit underlying type.
#define ENUM_OF(Underlying, Name, ...) ENGINE_ENUM(Underlying, Name, inline, #__VA_ARGS__, __VA_ARGS__)

/// Like ENUM, inside a class.
#define NESTED_ENUM(Name, ...) ENGINE_ENUM(int32_t, Name, friend, #__VA_ARGS__, __VA_ARGS__)

// The members are also passed as a string, captured before NAMED expands to nothing.
#define ENGINE_ENUM(Underlying, Name, specifier, members, ...)                                                         \
    enum class Name : Underlying { __VA_ARGS__ };                                                                      \
    specifier const ::engine::EnumNames& NamesOf(Name) {                                                               \
        static const ::engine::EnumNames names(#Name, members);                                                        \
        return names;                                                                                                  \
    }

#define NAMED(text)
