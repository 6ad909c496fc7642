#pragma once
#include "engine/wire/Json.h"
#include "localserver/Namespace.h"

#include <map>
#include <memory>

namespace LocalServer {

class PlayerStore;

/// A record with `FIELDS` and a name that no other record of its kind has.
template <class T>
concept Keyed = requires { std::string_view(T::Key); };

/// The feature states of one owner during one transaction. Each is loaded on first use and saved if it changed.
class States {
  public:
    States(PlayerStore& store, int64_t owner) : _store(store), _owner(owner) {}

    /// Default-constructed when nothing was stored yet. The reference stays valid as long as this object.
    template <Keyed T> T& Get() {
        return *static_cast<T*>(Get(T::Key, TypeOf<T>(), [] { return std::shared_ptr<void>(std::make_shared<T>()); }));
    }
    void Save();

    /// The loaded states as they are stored: JSON by key.
    std::map<std::string, std::string> GetStored() const;
    /// Gives the loaded states these earlier contents.
    void Restore(const std::map<std::string, std::string>& stored);

  private:
    struct Entry {
        const Type* type;
        std::shared_ptr<void> value;
        std::string savedJson;

        std::string ToJson() const;
    };

    void* Get(std::string_view key, const Type& type, std::shared_ptr<void> (*make)());

    PlayerStore& _store;
    int64_t _owner;
    std::map<std::string_view, Entry> _entries;
};

} // namespace LocalServer
