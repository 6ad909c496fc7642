#pragma once
#include "client/Namespace.h"
#include "shared/masters/GachaDrawMaster.h"
#include "shared/outgame/Gacha.h"

namespace Zav {

// Which draws a gacha offers, from its rows and how far the player is.

/// An audition without a limit is decided after one try.
inline int GetAuditionLimit(const GachaDrawMaster& draw) { return std::max(draw.DrawLimit, 1); }

bool IsWithinLimit(const GachaStatus& status, const GachaDrawMaster& draw);
/// For an audition, whether a further result can be accepted.
bool CanDraw(const GachaStatus& status, const GachaDrawMaster& draw);

struct DrawButton {
    GachaDrawMaster::Row Draw;
    int DrewCount = 0; ///< draws that were made of its limit
    int Step = 0;
    bool IsEnabled = false;
    bool IsMain = false; ///< stands out: the last draw that diamonds pay for now
};

/// One button for each kind of draw. Rows that bring as many cards for the same stock share one.
std::vector<DrawButton> GetDrawButtons(const GachaMaster& gacha, const GachaStatus& status);

} // namespace Zav
