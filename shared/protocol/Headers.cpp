/*
 * Builds the cipher for calls from the configured key and default crypto option, anew each time it
 * is asked.
 */
#include "shared/protocol/Headers.h"

#include "framework/Config.h"

namespace Shared {

Zarodor::Crypto::CryptoManager MakeCallCipher() {
    const auto& config = Zarodor::Config::Instance();
    return Zarodor::Crypto::CryptoManager::FromText(config.Network.CryptoKey, config.DefaultCryptoOption,
                                                    "calls to the game server");
}

} // namespace Shared
