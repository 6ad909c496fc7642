/*
 * Caches one owner's feature states as live objects between `PlayerStore` and the features. `Get`
 * loads an object once and remembers its JSON, and `Save` writes those whose JSON has changed
 * since. Nothing is saved on destruction, so the owner of a `States` must call `Save`.
 */
#include "localserver/store/States.h"

#include "localserver/store/PlayerStore.h"

namespace LocalServer {

std::string States::Entry::ToJson() const {
    JsonWriter text;
    WriteJson(text, *type, value.get());
    return text.Take();
}

void* States::Get(std::string_view key, const Type& type, std::shared_ptr<void> (*make)()) {
    if (auto found = _entries.find(key); found != _entries.end()) {
        // Compares addresses, so `TypeOf` has to return the same object for a type each time.
        if (found->second.type != &type)
            throw Error("two states have the key " + std::string(key));
        return found->second.value.get();
    }
    Entry entry{&type, make()};
    if (const std::string json = _store.LoadState(_owner, key); !json.empty()) {
        try {
            ReadJson(json, type, entry.value.get());
        } catch (const WireError& error) { // not the caller's fault, which is what a WireError would report
            throw Error("the stored state " + std::string(key) + " cannot be read: " + error.what());
        }
    }
    // Written anew instead of keeping the loaded text, so neither an untouched default nor a mere
    // difference in formatting counts as a change.
    entry.savedJson = entry.ToJson();
    // The map holds only a view of the key, whose characters must outlive it.
    return _entries.emplace(key, std::move(entry)).first->second.value.get();
}

void States::Save() {
    for (auto& [key, entry] : _entries)
        if (std::string json = entry.ToJson(); json != entry.savedJson) {
            _store.SaveState(_owner, key, json);
            entry.savedJson = std::move(json);
        }
}

std::map<std::string, std::string> States::GetStored() const {
    std::map<std::string, std::string> stored;
    for (const auto& [key, entry] : _entries)
        stored.emplace(key, entry.savedJson);
    return stored;
}

// Reads into the existing objects, so references from `Get` stay valid. `savedJson` is left alone
// because the store has not changed.
void States::Restore(const std::map<std::string, std::string>& stored) {
    for (const auto& [key, entry] : _entries)
        if (const auto found = stored.find(std::string(key)); found != stored.end())
            ReadJson(found->second, *entry.type, entry.value.get());
}

} // namespace LocalServer
