#pragma once
#include "client/Namespace.h"
#include "engine/core/Task.h"
#include "shared/player/Card.h"

namespace Zav {

/// Asks whether a card shall get back the skill that the board game or a growth event has replaced.
struct SugorokuInitialSkillConfirmPopUp {
    /// `onInitialized` is called when the server has done it.
    static Task<> ShowAsync(std::shared_ptr<Card> /*card*/, std::function<void()> /*onInitialized*/) {
        NotBuilt("the reset of a card's skill");
    }
};

} // namespace Zav
