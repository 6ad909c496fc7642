/*
 * Looks up the wording of named texts, preferring a row of the override table to the built-in one.
 * An enum value is the index of its built-in text, while the table is searched by name.
 */
#include "shared/DefinedGameTextType.h"

#include "engine/core/Error.h"
#include "engine/core/Log.h"
#include "framework/assetmanagement/DamagedFiles.h"
#include "shared/masters/OverrideDefinedGameTextMaster.h"

namespace Shared {
namespace {

// Must have the same order as the enum, whose `Nothing` is the empty first entry.
constexpr std::pair<const char*, const char*> Defaults[] = {
    {"", ""},
#include "shared/Texts.inc"
};

OverrideDefinedGameTextMaster::Row FindOther(std::string_view name) {
    try {
        return OverrideDefinedGameTextMaster::GetOrDefault(std::string(name));
    } catch (const Zarodor::AssetManagement::DamagedFileError&) {
        return nullptr; // the built-in texts serve until the table is downloaded again
    }
}

} // namespace

std::string ToText(DefinedGameTextType text) {
    auto [name, wording] = Defaults[size_t(text)];
    auto other = FindOther(name);
    return other ? other->Text : wording;
}

std::optional<std::string> GetText(std::string_view name) {
    if (auto other = FindOther(name))
        return other->Text;
    for (auto [known, wording] : Defaults)
        if (name == known)
            return wording;
    return {};
}

std::string FormatAll(DefinedGameTextType text, std::span<const FormatValue> values) {
    auto [name, wording] = Defaults[size_t(text)];
    if (auto other = FindOther(name))
        try {
            // A wording that cannot be formatted is logged, and the built-in one gets the same
            // values. Errors in that one reach the caller.
            return FormatAll(other->Text, values);
        } catch (const Error& error) {
            Log::Error(Format("The server's wording of {0} is not used: {1}", name, error.what()));
        }
    return FormatAll(wording, values);
}

} // namespace Shared
