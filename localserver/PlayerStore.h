#pragma once
#include "localserver/Database.h"
#include "localserver/PlayerRecord.h"

#include <optional>

namespace LocalServer {

/// The players of this server, in one file. Of what lets somebody in, it keeps nothing that would do so again.
class PlayerStore {
  public:
    explicit PlayerStore(const std::filesystem::path& file);

    template <class F> auto Transact(F work) { return _database.Transact(std::move(work)); }

    /// A player with an empty record.
    int64_t Add();
    void Remove(int64_t id);
    PlayerRecord Load(int64_t id);
    void Save(int64_t id, const PlayerRecord& player);

    /// What a player identifies with from now on.
    std::string MakeLoginToken(int64_t id);
    std::optional<int64_t> FindByLoginToken(std::string_view token);
    /// Ends the session that the player had before.
    std::string OpenSession(int64_t id);
    std::optional<int64_t> FindBySession(std::string_view session);

    /// An answer as it was sent. Both parts are enciphered: they may hold what lets somebody in.
    struct Answer {
        std::string body, base;
    };
    /// What a call got when it came for the first time. `call` is different for every call but a repeated one.
    std::optional<Answer> FindAnswer(std::string_view call);
    void KeepAnswer(std::string_view call, const Answer& answer);

  private:
    Database _database;
};

} // namespace LocalServer
