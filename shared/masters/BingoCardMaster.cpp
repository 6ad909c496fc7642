/*
 * Chooses the image for a bingo card number.
 */
#include "shared/masters/BingoCardMaster.h"

#include "framework/assetmanagement/MasterTable.h"

using namespace Shared;

MASTER(BingoCardMaster)
MASTER(BingoRewardMaster)

namespace Shared {

std::string BingoCardMaster::GetTexturePath(int cardNumber) const {
    // The images repeat from MinCardNumber on: with a minimum of 5 and three images, card 9 has
    // place 4 and takes index 1.
    const int count = int(CardImageIDs.size()), place = std::max(cardNumber - MinCardNumber, 0);
    return Format("ondemand/event/bingo/bingo_card_base_{0}.png", count ? CardImageIDs[size_t(place % count)] : 0);
}

} // namespace Shared
