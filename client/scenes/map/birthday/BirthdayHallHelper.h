#pragma once
#include "client/Namespace.h"
#include "shared/masters/CharacterMaster.h"

namespace Zav {

struct BirthdayHallHelper {
    /// The characters whose halls are open now, in table order.
    static std::vector<CharacterMaster::Row> GetCelebrants();
    /// Returns false, after telling the player why, when the comment is too long or has a banned word.
    static Task<bool> EditCommentAsync(int flowerId, std::string newComment, int maxLength);
};

} // namespace Zav
