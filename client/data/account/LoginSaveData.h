#pragma once
#include "client/Namespace.h"
#include "engine/core/Task.h"
#include "framework/savedata/SaveData.h"

namespace Shared {
struct LoginResponse;
}

namespace Zav {

/// One server environment.
struct ServerInfo {
    std::string DisplayName;
    std::string InitUrl; ///< of the service that returns the other addresses
    std::string AdminUrl;

    /// Reads a list of environments from MessagePack.
    static std::vector<ServerInfo> Deserialize(std::string_view data);

    FIELDS(DisplayName, InitUrl, AdminUrl)
};

/// The account that this device has at a server.
class LoginSaveData : public Zarodor::SaveData::SaveData<LoginSaveData> {
  public:
    /// The current record, initially the saved one.
    static LoginSaveData& Instance();

    /// The login token for the chosen environment. Empty without an account there.
    const std::string& Token() const { return _tokens.at(Index); }
    void UpdateToken(std::string token) { _tokens.at(Index) = std::move(token); }
    /// The player id of the last login.
    const std::string& PlayerId() const { return _playerId; }
    void UpdatePlayerId(std::string id) { _playerId = std::move(id); }

    /// Drops the token and the player id, and deletes every other record of the account on this device.
    void ForgetAccount();
    /// Replaces the account by one that another device has handed over, and saves the record.
    static void ReplaceAccount(std::string token);

    /// The address of the only environment in this build.
    static inline std::string InitUrl;
    ServerInfo GetServerInfo() const { return {.InitUrl = InitUrl}; }
    /// The names by index; empty for an environment without a name.
    std::vector<std::string> GetDisplayNames() const;
    /// Moves the downloaded files into a folder for the chosen environment, before another one is chosen.
    void SaveResources() const;
    /// Moves the files back, if they were saved.
    void RestoreResources() const;

    /// Connects to the chosen environment, and takes up the records that belong to the account there.
    static Task<> ConnectAsync();
    /// Logs in with the current record. Creates an account when there is none or, if the player agrees, when the server
    /// no longer knows it.
    static Task<> LoginAsync();
    /// Deletes the account on the server, if there is one. The local record stays unchanged.
    static Task<> DeleteUserAccountAsync();

    static constexpr int Production = 4;
    int Index = Production; ///< the chosen environment

    /// Resets the environment, because this build knows no other address.
    void OnAfterDeserialize() { Index = Production; }

    FIELDS(Index, _tokens, _playerId)

  private:
    void Apply(const LoginResponse& response);

    std::array<std::string, 5> _tokens;
    std::string _playerId;
};

} // namespace Zav
