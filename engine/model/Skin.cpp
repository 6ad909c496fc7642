/*
 * Keeps attachments in a plain list that is searched from the front by slot and name. `Add` also
 * goes through `Set`, so each pair of slot and name occurs once.
 */
#include "engine/model/Skin.h"

#include <algorithm>

namespace engine {
namespace {

auto FindEntry(auto& entries, int slot, std::string_view name) {
    return std::find_if(entries.begin(), entries.end(),
                        [&](auto& entry) { return entry.slot == slot && entry.name == name; });
}

} // namespace

std::shared_ptr<const Attachment> Skin::Find(int slot, std::string_view name) const {
    auto found = FindEntry(_entries, slot, name);
    return found == _entries.end() ? nullptr : found->attachment;
}

void Skin::Set(int slot, std::string_view name, std::shared_ptr<const Attachment> attachment) {
    auto found = FindEntry(_entries, slot, name);
    if (found == _entries.end())
        _entries.push_back({slot, std::string(name), std::move(attachment)});
    else
        found->attachment = std::move(attachment);
}

// On a clash the other skin's attachment wins. Afterwards both skins point to the same attachment
// objects.
void Skin::Add(const Skin& other) {
    for (const Entry& entry : other._entries)
        Set(entry.slot, entry.name, entry.attachment);
}

} // namespace engine
