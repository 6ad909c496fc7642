/*
 * Cuts an address down to its host and judges that as text or as an IPv4 number, without looking
 * up any name.
 */
#include "engine/net/LocalAddress.h"

#include <arpa/inet.h>
#include <string>

namespace engine {

bool IsLocalAddress(std::string_view address) {
    if (auto scheme = address.find("://"); scheme < address.find_first_of("/?#"))
        address.remove_prefix(scheme + 3);
    address = address.substr(0, address.find_first_of("/?#"));
    // The host follows the last "@": "localhost@other" leads to "other".
    if (auto user = address.rfind('@'); user != std::string_view::npos)
        address.remove_prefix(user + 1);
    if (address.starts_with('['))
        return address.starts_with("[::1]");
    const std::string host(address.substr(0, address.find(':')));
    in_addr number = {};
    return host == "localhost" || (inet_pton(AF_INET, host.c_str(), &number) == 1 && ntohl(number.s_addr) >> 24 == 127);
}

} // namespace engine
