#include "shared/player/UserResponse.h"

namespace Shared {

std::shared_ptr<Deck> UserResponse::MainDeck() const {
    auto found = UserDecks.find(MainDeckId);
    return found == UserDecks.end() ? nullptr : found->second;
}

} // namespace Shared
