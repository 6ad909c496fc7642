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
    return name && !common.contains(name->substr(name->rfind('.') + 1));
}

void Move(const std::string& from, const std::string& to) {
    Preferences::SetText(to, Preferences::GetText(from));
    Preferences::Delete(from);
}

/// Moves the records that were put aside for an owner to keys with another beginning.
void MoveAll(const std::string& owner, const std::string& newBeginning) {
    const std::string beginning = owner + Separator;
    for (const std::string& key : Preferences::Keys())
        if (key.starts_with(beginning))
            Move(key, newBeginning + key.substr(beginning.size()));
}

} // namespace

void SaveDataOwner::SetCommon(std::set<std::string> names) { common = std::move(names); }

std::string SaveDataOwner::Current() { return Preferences::GetText(OwnerPreference); }

bool SaveDataOwner::IsKnown(const std::string& owner) {
    const auto isTheirs = [&](const std::string& key) { return key.starts_with(owner + Separator); };
    return owner == Current() || std::ranges::any_of(Preferences::Keys(), isTheirs);
}

void SaveDataOwner::Change(const std::string& owner) {
    const std::string former = Current();
    if (owner == former)
        return;
    for (const std::string& key : Preferences::Keys())
        if (IsOwnRecord(key))
            Move(key, former + Separator + key);
    MoveAll(owner, "");
    Preferences::SetText(OwnerPreference, owner);
}

void SaveDataOwner::Rename(const std::string& from, const std::string& to) {
    if (from == Current())
        Preferences::SetText(OwnerPreference, to);
    else
        MoveAll(from, to + Separator);
}

void SaveDataOwner::DeleteRecords() {
    const auto keys = Preferences::Keys();
    if (std::ranges::none_of(keys, [](const std::string& key) { return Contains(key, Separator); }))
        return SaveDataManager::DeleteAll();
    for (const std::string& key : keys)
        if (IsOwnRecord(key))
            Preferences::Delete(key);
}

} // namespace Zarodor::SaveData
