#pragma once
#include "client/ui/controls/RankIcon.h"

namespace Zav {

struct LiveResultData;

/// The large score rank on a result screen, with its related objects.
struct ResultRank {
    RankIcon& Icon; ///< shown with its parent
    GameObject& Sparkle;
    const RankIcon::Sprites &MultiSprites, &TechnicalSprites;

    /// Hidden for a tower live, which is only passed or failed.
    void Show(const LiveResultData& data, ScoreViewType scoreViewType, bool isMulti, bool isGradeTotal) const;
};

} // namespace Zav
