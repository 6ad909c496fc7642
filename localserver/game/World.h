#pragma once
#include "localserver/game/Clock.h"
#include "localserver/game/Dice.h"
#include "localserver/store/PlayerStore.h"
#include "localserver/store/States.h"

#include <any>
#include <typeindex>

namespace LocalServer {

class Registry;

/// The state that all calls share. Calls are answered one at a time, so handlers need no locks.
struct World {
    PlayerStore players;
    const Registry& registry;
    std::filesystem::path settingsFolder;
    Clock clock;
    Dice dice{1};                            ///< for draws and drops
    std::atomic<bool> makesVeterans = false; ///< new accounts are prepared as veterans
    bool skipsTutorial = false;              ///< other new accounts have just finished it
    uint32_t resourceRevision = 0;           ///< of the content
    DateTime cycleStart;                     ///< when the content's running seven weeks began
    std::string url;                         ///< where this server answers calls
    std::string filesUrl;                    ///< where it serves the content
    std::map<std::string_view, std::any> loadedSettings;
    std::map<int64_t, std::shared_ptr<const UserProfile>> madeUpProfiles; ///< of the day on which they were made
    DateTime profilesDay;
    std::map<std::type_index, std::shared_ptr<void>> memory;

    /// What a feature keeps only while the server runs. A failed call does not roll it back.
    template <class T> T& Memory() {
        std::shared_ptr<void>& value = memory[typeid(T)];
        if (!value)
            value = std::make_shared<T>();
        return *static_cast<T*>(value.get());
    }
    /// The file `content/server/<T::Key>.json`, read once. Without the file, `T` keeps its defaults.
    template <Keyed T> const T& Settings() {
        std::any& settings = loadedSettings[T::Key];
        if (!settings.has_value()) {
            T value;
            ReadSettings(T::Key, TypeOf<T>(), &value);
            settings = std::move(value);
        }
        return std::any_cast<const T&>(settings);
    }

  private:
    void ReadSettings(std::string_view key, const Type& type, void* value) const;
};

} // namespace LocalServer
