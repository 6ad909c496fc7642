#pragma once
#include "client/Namespace.h"

#include <functional>
#include <optional>
#include <string>
#include <string_view>

namespace Zav {

/// A text for players, by its name among the game's texts. The wording that stands beside the name holds until the
/// game's data has another.
struct NamedText {
    using Source = std::function<std::optional<std::string>(std::string_view name)>;

    std::string_view Name, Wording;

    std::string Get() const;
    static void SetSource(Source source);
};

} // namespace Zav
