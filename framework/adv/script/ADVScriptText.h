#pragma once
#include "framework/Namespace.h"

#include <string>
#include <string_view>
#include <vector>

namespace Zarodor::ADV {

/// Finds the scene blocks and directives in the text of a script file. Line ends must be "\n".
struct ADVScriptText {
    /// Points into the text.
    struct SceneBlock {
        std::string_view Name;
        std::string_view Lines;
        int FirstLine; ///< the number in the file of the first of `Lines`
    };

    /// A block is "{", one white space character, a name, and everything up to the next "}".
    static std::vector<SceneBlock> FindScenes(std::string_view text);
    /// The file names of all "(@word a, b @)", in order.
    static std::vector<std::string> FindDirectives(std::string_view text, std::string_view word);
};

} // namespace Zarodor::ADV
