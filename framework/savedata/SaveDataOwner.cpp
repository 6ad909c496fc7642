/*
 * Switches a device's saved records between owners by moving them to other preference keys. A
 * record set aside has its owner's name and a colon before its key; a colon is no Base64
 * character, so `IsOwnRecord` passes over it. `Change` builds on `Copy`, and that on `Rename`,
 * while common records stay in place.
 */
#include "framework/savedata/SaveDataOwner.h"

#include "engine/core/Base64.h"
#include "engine/core/Text.h"
#include "engine/storage/Preferences.h"
#include "framework/savedata/SaveDataManager.h"

namespace Zarodor::SaveData {
namespace {

constexpr std::string_view OwnerPreference = "save data owner";
constexpr const char* Separator = ":";

std::set<std::string> common; ///< names of classes

/// Only the keys of records are Base64 texts.
bool IsOwnRecord(const std::string& key) {
    const auto name = FromBase64(key);
    // Older keys include the namespace: "A.Tips" gives "Tips". Without a dot, `npos + 1` is 0, and
    // the whole name is compared.
    return name && !common.contains(name->substr(name->rfind('.') + 1));
}

} // namespace

void SaveDataOwner::SetCommon(std::set<std::string> names) { common = std::move(names); }

std::string SaveDataOwner::Current() { return Preferences::GetText(OwnerPreference); }

bool SaveDataOwner::IsKnown(const std::string& owner) {
    // The separator ends the name, so that "eu" does not match "eu2:".
    const auto isTheirs = [&](const std::string& key) { return key.starts_with(owner + Separator); };
    return owner == Current() || std::ranges::any_of(Preferences::Keys(), isTheirs);
}

void SaveDataOwner::Change(const std::string& owner) {
    if (owner == Current())
        return;
    Copy(owner);
    const std::string beginning = owner + Separator;
    // Has to run between the copy and the next loop: that one stores the new owner's records under
    // plain keys, which would be deleted here, too. Records that the new owner lacks must not
    // remain from the former one.
    for (const std::string& key : Preferences::Keys())
        if (IsOwnRecord(key))
            Preferences::Delete(key);
    for (const std::string& key : Preferences::Keys())
        if (key.starts_with(beginning)) {
            Preferences::SetText(key.substr(beginning.size()), Preferences::GetText(key));
            Preferences::Delete(key);
        }
}

void SaveDataOwner::Rename(const std::string& owner) { Preferences::SetText(OwnerPreference, owner); }

void SaveDataOwner::Copy(const std::string& owner) {
    // Read before `Rename` overwrites it.
    const std::string former = Current();
    for (const std::string& key : Preferences::Keys())
        if (IsOwnRecord(key))
            Preferences::SetText(former + Separator + key, Preferences::GetText(key));
    Rename(owner);
}

void SaveDataOwner::DeleteRecords() {
    const auto keys = Preferences::Keys();
    // Without a separator in any key, no other owner has records set aside, so the common ones can
    // go as well.
    if (std::ranges::none_of(keys, [](const std::string& key) { return Contains(key, Separator); }))
        return SaveDataManager::DeleteAll();
    for (const std::string& key : keys)
        if (IsOwnRecord(key))
            Preferences::Delete(key);
}

} // namespace Zarodor::SaveData
