#pragma once
#include "client/Namespace.h"
#include "engine/core/Task.h"
#include "framework/savedata/SaveData.h"

namespace Shared {
struct LoginResponse;
}

namespace Zav {

/// The account of this device.
class LoginSaveData : public Zarodor::SaveData::SaveData<LoginSaveData> {
  public:
    /// The current record, initially the saved one.
    static LoginSaveData& Instance();

    /// In the chosen environment. Empty without an account there.
    const std::string& Token() const { return _tokens.at(Index); }
    void UpdateToken(std::string token) { _tokens.at(Index) = std::move(token); }
    /// Of the last login.
    const std::string& PlayerId() const { return _playerId; }
    void UpdatePlayerId(std::string id) { _playerId = std::move(id); }

    /// Of the service that is asked first. Without it the game goes on with what this device has.
    static inline std::string InitUrl;

    /// Logs in with the current record. It creates an account when there is none or, if the player agrees, when the
    /// server no longer knows it.
    static Task<> LoginAsync();
    /// On the server, if there is one. The record stays as it is.
    static Task<> DeleteUserAccountAsync();

    int Index = 4; ///< the environment

    FIELDS(Index, _tokens, _playerId)

  private:
    void Apply(const LoginResponse& response);

    std::array<std::string, 5> _tokens;
    std::string _playerId;
};

} // namespace Zav
