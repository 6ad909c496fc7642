#pragma once
#include "engine/core/ComponentClass.h"
#include "framework/Namespace.h"

#include <optional>
#include <span>
#include <string>
#include <string_view>

namespace Zarodor {

/// Reads FIELDS members by name, for types with a registered name.
class Reflection {
  public:
    /// An object whose members can be read.
    struct Source {
        template <class T> Source(const T& object) : type(TypeName<T>()), fields(FieldsOf(object)) {}
        std::string_view type;
        Fields fields;
    };

    /// Formats the member named "Namespace.Type.Member" of the first object of exactly that type. Returns nothing when
    /// there is no such object or member.
    static std::optional<std::string> GetValue(std::string_view path, std::span<const Source> objects);

    /// Replaces each placeholder, as in "{PlayerData.Name} wins". An unknown one becomes empty.
    static std::string ReplaceValues(std::string_view str, std::span<const Source> objects);
};

} // namespace Zarodor
