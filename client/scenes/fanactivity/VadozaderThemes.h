#pragma once
#include "client/Namespace.h"
#include "shared/masters/VadozaderMasters.h"
#include "shared/outgame/Vadozader.h"

namespace Zav {

/// The stages of a theme.
ENUM(VadozaderThemeTermCategory, Ongoing, ///< takes votes
     Aggregating, ResultAnnouncement, Archive)

using VadozaderThemeHandler =
    std::function<void(const VadozaderThemeMaster::Row&, VadozaderThemeTermCategory, const VadozaderThemeRankingData&)>;

/// Calls `handle` for each theme of the present, ordered by stage. Leaves out themes that are missing in this device's
/// tables.
void ForEachCurrentTheme(const VadozaderThemeRankingsResponse& themes, const VadozaderThemeHandler& handle);

/// What a banner says about the theme's term. On the last day it names the hour of the end instead.
struct VadozaderThemeTerm {
    VadozaderThemeTerm(const VadozaderThemeMaster& theme, VadozaderThemeTermCategory category,
                       std::string_view dateFormat = "yyyy/MM/dd HH:mm");

    std::string ThemeTermText;
    bool IsLastDay = false;
    std::string LastDateTimeText;
};

} // namespace Zav
