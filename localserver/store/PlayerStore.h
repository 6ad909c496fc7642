#pragma once
#include "localserver/store/Database.h"
#include "localserver/store/PlayerRecord.h"

#include <optional>

namespace LocalServer {

/// Everything that the server stores, in one SQLite file. Tokens and sessions are stored only as hashes.
class PlayerStore {
  public:
    /// The owner of the state that all players share. No player has this id.
    static constexpr int64_t Everybody = 0;

    explicit PlayerStore(const std::filesystem::path& file);

    template <class F> auto Transact(F work) { return _database.Transact(std::move(work)); }

    /// An id by which a device finds its account again: the address changes.
    std::string ServerId();
    /// For a copy of the file, which is a server of its own: adds a "-" and more to the id, so that devices know which
    /// server's accounts it began with.
    void BecomeCopy();

    bool IsEmpty();
    /// Adds a player with an empty record and returns the id.
    int64_t Add();
    /// Also removes the player's feature states.
    void Remove(int64_t id);
    bool Contains(int64_t id);
    PlayerRecord Load(int64_t id);
    /// Throws `InvalidText` when the record holds invalid UTF-8.
    void Save(int64_t id, const PlayerRecord& player);

    /// A feature's state as JSON; empty when it was never saved.
    std::string LoadState(int64_t owner, std::string_view key);
    /// Throws `InvalidText` when the JSON holds invalid UTF-8.
    void SaveState(int64_t owner, std::string_view key, std::string_view json);

    /// Replaces the player's login token with a new one.
    std::string MakeLoginToken(int64_t id);
    std::optional<int64_t> FindByLoginToken(std::string_view token);
    /// Ends the player's previous session.
    std::string OpenSession(int64_t id);
    std::optional<int64_t> FindBySession(std::string_view session);

    /// The answer that a call received the first time. `call` is the whole call, with its random request token.
    std::optional<std::string> FindAnswer(std::string_view call);
    /// An answer may contain credentials, so it is encrypted with a key derived from `call`, which is never stored.
    void KeepAnswer(std::string_view call, std::string_view answer);

  private:
    Database _database;
};

/// A text that is not valid UTF-8 was about to be stored.
class InvalidText : public Error {
    using Error::Error;
};

} // namespace LocalServer
