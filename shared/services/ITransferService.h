#pragma once
#include "shared/player/Enums.h"
#include "shared/player/Transfer.h"
#include "shared/protocol/Method.h"

namespace Shared {

/// Transfers accounts to other devices.
struct ITransferService : Interface {
    static constexpr std::string_view Name = "ITransferService";

    METHOD(GetTransferStatusAsync, TransferStatus())
    COMMAND(CreateTransferCodeAsync, std::string(std::string password, TransferType transferType))
    COMMAND(DeregisterTransferAsync, void(TransferType transferType))

    // For linking the account.
    METHOD(CreateAppleRegisterRequestAsync, TransferAppleAuthData())
    METHOD(GetRegisterRequestUrlAsync, std::string(TransferType transferType))
    /// Includes a transaction if the identity is already linked to another account.
    COMMAND(RegisterFromAppleAuthServiceAsync, TransferUserInfo(std::string nonce, std::string idToken))
    COMMAND(ContinueRegisterTransferAsync, TransferRegisterResponse(std::string transactionKey))

    // For taking over an account.
    METHOD(CreateAppleTransferRequestAsync, TransferAppleAuthData())
    METHOD(GetTransferRequestUrlAsync, std::string(TransferType transferType))
    METHOD(GetTransferUserInfoByCodeAsync,
           TransferUserInfo(std::string transferCode, std::string password, std::string userToken))
    METHOD(GetTransferUserInfoByAppleAuthServiceAsync,
           TransferUserInfo(std::string nonce, std::string idToken, std::string userToken))
    METHOD(GetTransferUserInfoByTokenAsync, TransferUserInfo(std::string transactionKey, std::string userToken))
    /// Returns the new login token of the account.
    COMMAND(TransferAsync, std::string(std::string transactionKey))
};

} // namespace Shared
