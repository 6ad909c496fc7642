#pragma once
#include "engine/core/ComponentClass.h"
#include "framework/Namespace.h"

#include <optional>
#include <span>
#include <string>
#include <string_view>

namespace Zarodor {

/// Reads members by name: whatever a class names in FIELDS, of a type that has a registered name.
class Reflection {
  public:
    /// An object that may be asked.
    struct Source {
        template <class T> Source(const T& object) : type(TypeName<T>()), fields(FieldsOf(object)) {}
        std::string_view type;
        Fields fields;
    };

    /// The text of the member that "Namespace.Type.Member" names, from the first object of exactly that type. Nothing
    /// when there is no such object or member.
    static std::optional<std::string> GetValue(std::string_view path, std::span<const Source> objects);

    /// Fills every place in braces: "{PlayerData.Name} wins". One that names nothing becomes empty.
    static std::string ReplaceValues(std::string_view str, std::span<const Source> objects);
};

} // namespace Zarodor
