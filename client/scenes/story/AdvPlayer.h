#pragma once
#include "client/Namespace.h"
#include "client/data/account/PerLogin.h"
#include "engine/core/Task.h"
#include "shared/player/Episode.h"
#include "shared/player/Reward.h"

namespace Zav {

/// Plays stories.
struct AdvPlayer {
    /// The command with which a story leads to a live, as `Episode::GoToAfterCommandType` names it.
    static constexpr const char* MoveToLiveCommand = "ADVCommandMoveToLive";
    /// What the running story has given so far.
    static inline PerLogin<std::vector<Reward>> Rewards;

    static Task<> PlayImmediatelyAsync(std::vector<Episode> /*episodes*/, bool /*withoutVoice*/,
                                       bool /*skipCompleteReadingRequest*/, std::function<Task<>()> /*onFinishTask*/,
                                       std::vector<Reward> /*alreadyGotRewards*/) {
        NotBuilt("the story player");
    }
};

} // namespace Zav
