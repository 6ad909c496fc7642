#include "client/scenes/fanactivity/VadozaderThemes.h"

#include "client/api/DateTimeHelper.h"
#include "shared/DefinedGameTextType.h"

namespace Zav {

std::vector<VadozaderCurrentTheme> GetCurrentThemes(const VadozaderThemeRankingsResponse& themes) {
    using enum VadozaderThemeTermCategory;
    std::vector<VadozaderCurrentTheme> current;
    for (const auto& [rankings, category] : {std::pair(&themes.RunningThemeRankings, Ongoing),
                                             {&themes.CalculatingThemeRankings, Aggregating},
                                             {&themes.FixedThemeRankings, ResultAnnouncement}})
        for (const auto& [themeId, ranking] : *rankings)
            if (auto master = VadozaderThemeMaster::GetOrDefault(themeId))
                current.push_back({std::move(master), category, ranking});
    return current;
}

VadozaderThemeTerm::VadozaderThemeTerm(const VadozaderThemeMaster& theme, VadozaderThemeTermCategory category)
    : IsLastDay(category == VadozaderThemeTermCategory::Ongoing &&
                DateTimeHelper::Now().Date() == theme.ReceptionCloseDate.Date()),
      LastDateTimeText(Format(DefinedGameTextType::VadozaderThemeLastDateTimeFormat,
                              DateTimeHelper::ToStringEN(theme.ReceptionCloseDate, "HH:mm"))) {
    const auto format = [](DateTime date) { return DateTimeHelper::ToStringEN(date, "yyyy/MM/dd HH:mm"); };
    switch (category) {
    case VadozaderThemeTermCategory::Ongoing:
        Text = Format(DefinedGameTextType::EndAt, format(theme.ReceptionCloseDate));
        break;
    case VadozaderThemeTermCategory::Aggregating:
        Text = ToText(DefinedGameTextType::VadozaderSupporterRankingListCalculating);
        break;
    case VadozaderThemeTermCategory::ResultAnnouncement:
        Text = ToText(DefinedGameTextType::VadozaderThemeTermResultAnnouncement);
        break;
    case VadozaderThemeTermCategory::Archive:
        Text = Format(DefinedGameTextType::VadozaderThemeTermDisplay, format(theme.StartDate),
                      format(theme.ReceptionCloseDate));
    }
}

} // namespace Zav
