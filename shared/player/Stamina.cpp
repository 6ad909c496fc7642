#include "shared/player/Stamina.h"

namespace Shared {

DEFINE_FIELDS(RecoveryStaminaResponse, Stocks, Staminas)

} // namespace Shared
