/*
 * Turns the server's three groups of present themes into one sequence of calls with a stage, and
 * words the term of a theme for that stage. Both the popup and the carousel take their themes and
 * texts from here, so they agree on which themes exist and when the last day is.
 */
#include "client/scenes/fanactivity/VadozaderThemes.h"

#include "client/api/DateTimeHelper.h"
#include "shared/DefinedGameTextType.h"

namespace Zav {

void ForEachCurrentTheme(const VadozaderThemeRankingsResponse& themes, const VadozaderThemeHandler& handle) {
    using enum VadozaderThemeTermCategory;
    // The first pair fixes the element type for the braces after it. Pointers avoid copying the
    // rankings.
    for (const auto& [rankings, category] : {std::pair(&themes.RunningThemeRankings, Ongoing),
                                             {&themes.CalculatingThemeRankings, Aggregating},
                                             {&themes.FixedThemeRankings, ResultAnnouncement}})
        for (const auto& [themeId, ranking] : *rankings)
            if (const auto theme = VadozaderThemeMaster::GetOrDefault(themeId))
                handle(theme, category, ranking);
}

VadozaderThemeTerm::VadozaderThemeTerm(const VadozaderThemeMaster& theme, VadozaderThemeTermCategory category,
                                       std::string_view dateFormat)
    : IsLastDay(category == VadozaderThemeTermCategory::Ongoing &&
                DateTimeHelper::Now().Date() == theme.ReceptionCloseDate.Date()),
      LastDateTimeText(Format(DefinedGameTextType::VadozaderThemeLastDateTimeFormat,
                              DateTimeHelper::ToStringEN(theme.ReceptionCloseDate, "HH:mm"))) {
    const auto format = [=](DateTime date) { return DateTimeHelper::ToStringEN(date, dateFormat); };
    switch (category) {
    case VadozaderThemeTermCategory::Ongoing:
        ThemeTermText = Format(DefinedGameTextType::EndAt, format(theme.ReceptionCloseDate));
        break;
    case VadozaderThemeTermCategory::Aggregating:
        ThemeTermText = ToText(DefinedGameTextType::VadozaderSupporterRankingListCalculating);
        break;
    case VadozaderThemeTermCategory::ResultAnnouncement:
        ThemeTermText = ToText(DefinedGameTextType::VadozaderThemeTermResultAnnouncement);
        break;
    case VadozaderThemeTermCategory::Archive:
        // The span ends when voting closes, not at EndDate.
        ThemeTermText = Format(DefinedGameTextType::VadozaderThemeTermDisplay, format(theme.StartDate),
                               format(theme.ReceptionCloseDate));
    }
}

} // namespace Zav
