#pragma once
#include "tools/pack/MasterFile.h"

#include <optional>

namespace Packing {

using Tables = std::map<std::string, MasterFile, std::less<>>;

/// The values that the placeholders of a pattern can name; content/README.md lists their forms.
struct Scope {
    const Tables& tables;
    const MasterFile* table = nullptr; ///< null for a rule without a table
    const TextRow* row = nullptr;
    Notes notes; ///< of the rule; they hide the row's notes of the same names
};

enum class Escape { None, Xml };

/// Replaces the placeholders. Returns nothing when one without a default is empty, and writes its name to `missing`.
/// Throws when a column or table does not exist.
std::optional<std::string> FillIn(std::string_view pattern, const Scope& scope, Escape escape = Escape::None,
                                  std::string* missing = nullptr);

std::string EscapeXml(std::string_view text);

} // namespace Packing
