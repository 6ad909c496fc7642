#pragma once
#include "engine/core/OrderedMap.h"
#include "shared/player/Enums.h"

// Transferring an account to another device.

namespace Shared {

struct TransferConsts {
    static constexpr int TransferCodeLength = 16;
    static constexpr int TransferPasswordMinLength = 8;
    static constexpr int TransferPasswordMaxLength = 16;
};

struct TransferUserInfo {
    std::string TransactionKey;
    std::string Name;
    int Level = 0;

    FIELDS(TransactionKey, Name, Level)
};

struct TransferStatus {
    bool IsCodeIssued = false;
    OrderedMap<TransferType, std::string> ServiceIds; ///< the linked accounts

    FIELDS(IsCodeIssued, ServiceIds)
};

struct TransferAppleAuthData {
    std::string Nonce;
    bool DisableAppleFramework = false;

    FIELDS(Nonce, DisableAppleFramework)
};

struct TransferRegisterResponse {
    TransferType Type = TransferType::Code;
    std::string Identifier;

    FIELDS(Type, Identifier)
};

/// The data that a sign-in page returns in a link.
struct SNSDeepLinkData {
    TransferType Target = TransferType::Code;
    std::optional<TransferUserInfo> RegisterOverwriteUserInfo;
    std::array<std::string, 2> SNSTransferData; ///< the first is the key of a transaction
    int StatusCode = 0;

    /// Whether an account is to be linked, not taken over.
    bool IsRegister() const { return SNSTransferData[0].empty(); }

    FIELDS(Target, RegisterOverwriteUserInfo, SNSTransferData, StatusCode)
};

} // namespace Shared
