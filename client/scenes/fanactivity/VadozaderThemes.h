#pragma once
#include "client/Namespace.h"
#include "shared/masters/VadozaderMasters.h"
#include "shared/outgame/Vadozader.h"

namespace Zav {

/// The stages of a theme.
ENUM(VadozaderThemeTermCategory, Ongoing, ///< takes votes
     Aggregating, ResultAnnouncement, Archive)

/// A theme of the present, with its ranking as far as the server has sent it.
struct VadozaderCurrentTheme {
    VadozaderThemeMaster::Row Master;
    VadozaderThemeTermCategory Category;
    VadozaderThemeRankingData Ranking;
};

/// Ordered by stage. Leaves out themes that are missing in this device's tables.
std::vector<VadozaderCurrentTheme> GetCurrentThemes(const VadozaderThemeRankingsResponse& themes);

/// What a banner says about the theme's term. On the last day it names the hour of the end instead.
struct VadozaderThemeTerm {
    VadozaderThemeTerm(const VadozaderThemeMaster& theme, VadozaderThemeTermCategory category);

    std::string Text;
    bool IsLastDay = false;
    std::string LastDateTimeText;
};

} // namespace Zav
