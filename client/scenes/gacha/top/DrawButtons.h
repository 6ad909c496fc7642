#pragma once
#include "client/Namespace.h"
#include "shared/masters/GachaDrawMaster.h"
#include "shared/outgame/Gacha.h"

namespace Zav {

// Determines the draw buttons of a gacha from its rows and the player's progress.

/// An audition without a limit has one try.
inline int GetAuditionLimit(const GachaDrawMaster& draw) { return std::max(draw.DrawLimit, 1); }

bool IsWithinLimit(const GachaStatus& status, const GachaDrawMaster& draw);
/// For an audition, whether a further result can be accepted.
bool CanDraw(const GachaStatus& status, const GachaDrawMaster& draw);

struct DrawButton {
    GachaDrawMaster::Row Draw;
    int DrewCount = 0; ///< the number of draws made within the limit
    int Step = 0;
    bool IsEnabled = false;
    bool IsMain = false; ///< stands out: the last draw that diamonds pay for now
};

/// Returns one button for each kind of draw. Rows with the same number of cards and the same currency share a button.
std::vector<DrawButton> GetDrawButtons(const GachaMaster& gacha, const GachaStatus& status);

} // namespace Zav
