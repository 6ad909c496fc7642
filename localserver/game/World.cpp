/*
 * Fills a settings object from the JSON file named after its key and adds that file's name to a
 * parse error.
 */
#include "localserver/game/World.h"

#include "engine/storage/Files.h"

namespace LocalServer {

void World::ReadSettings(std::string_view key, const Type& type, void* value) const {
    const auto file = settingsFolder / (std::string(key) + ".json");
    try {
        if (exists(file))
            ReadJson(ReadFile(file), type, value);
    } catch (const WireError& error) {
        throw Error(file.string() + ": " + error.what());
    }
}

} // namespace LocalServer
