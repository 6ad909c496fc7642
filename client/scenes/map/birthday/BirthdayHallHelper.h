#pragma once
#include "client/Namespace.h"
#include "engine/core/Task.h"
#include "shared/masters/CharacterMaster.h"

namespace Zav {

struct BirthdayHallHelper {
    /// The characters whose halls are open now, in table order.
    static std::vector<CharacterMaster::Row> GetCelebrants();
    /// Waits for a call that sends a comment. Returns false, after telling the player why, when the comment is too long
    /// or has a banned word.
    static Task<bool> SendCommentAsync(Task<> sending, int maxLength);
    static Task<bool> EditCommentAsync(int flowerId, std::string newComment, int maxLength);
};

} // namespace Zav
