#pragma once
#include "localserver/game/Player.h"
#include "shared/services/IUserService.h"

namespace LocalServer {

/// Features that award mile points add them here.
struct MileageAccount {
    static constexpr std::string_view Key = "Mileage";

    MileageStatus status;

    FIELDS(status)
};

} // namespace LocalServer
