#include "client/scenes/events/growth/EventGrowthModule.h"

#include "client/api/DateTimeHelper.h"
#include "client/app/EventTermFilter.h"
#include "client/app/extensions/ComponentExtensions.h"
#include "client/app/screens/OpenScreen.h"
#include "client/app/sound/SoundExtensions.h"
#include "client/app/tutorial/TutorialNavigator.h"
#include "client/data/saves/EventGrowthSaveData.h"
#include "client/scenes/events/growth/overwrite/EventGrowthOverwriteParameterPresenter.h"
#include "client/ui/events/growth/CardParameterOverwriterPopups.h"
#include "shared/masters/MissionMasters.h"
#include "shared/masters/Term.h"

COMPONENT(Zav::EventGrowthModule)
COMPONENT(Zav::EventGrowthInfoView)

EVENT_PANEL(EventGrowthData, EventGrowthModule)

namespace Zav {

bool EventGrowthModule::IsOpen(const EventMaster& event, DateTime now) { return IsValidTerm(event, now); }

Task<> EventGrowthModule::InitializeAsync(std::shared_ptr<EventGrowthData> data, EventPanelContext context) {
    _data = std::move(data);
    _master = context.Event;
    _mapButton->Initialize(_data, _master);
    TermFilter(AddSE(_parameterOverwriteButton->OnClick()), _master).Subscribe([master = _master] {
        OpenScreenAsync<EventGrowthOverwriteParameterPresenter>(master).Forget();
    });
    const DateTime now = DateTimeHelper::Now();
    _aggregateImage->SetActive(_master->IsCountingTerm(now));
    _resultAnnouncementImage->SetActive(_master->IsResultTerm(now));
    return Done();
}

Task<> EventGrowthModule::OpenTaskAsync() {
    const CancellationToken destroyed = DestroyToken();
    co_await CardParameterOverwriterSelectPopup::TryToShowCardParameterOverwriterSelectPopupAsync(
        _master->Id, {_data, &_data->UnfixedCardOverwriteParameters});
    destroyed.ThrowIfCanceled();
    TryToShowTutorial();
}

void EventGrowthModule::TryToShowTutorial() {
    constexpr float Margin = 10;
    auto seen = EventGrowthSaveData::Load();
    if (!_master->IsOpeningTerm(DateTimeHelper::Now()) || !seen.IsFirstPlay())
        return;
    TutorialNavigator::Show(_mapButton->MapButton(), "", Margin, true, "");
    seen.CheckFirstPlay();
    seen.Save();
}

// ---- the achievement

void EventGrowthInfoView::SetEventData(EventMaster::Row, const EventInfo& info) {
    if (const auto* data = std::get_if<EventGrowthData>(&info.EventData))
        SetAchievement(data->ClearedAchievementIds);
}

void EventGrowthInfoView::SetAchievement(std::span<const int> clearedAchievementIds) {
    const std::string opening = ToText(DefinedGameTextType::GrowthAchievementNameBegin);
    const std::string closing = ToText(DefinedGameTextType::GrowthAchievementNameEnd);
    auto cleared = AchievementMaster::Where([&](auto& row) {
                       return std::ranges::count(clearedAchievementIds, row->Id) > 0;
                   }).ToList();
    std::ranges::stable_sort(cleared, {}, &AchievementMaster::Id);
    std::string names;
    for (const auto& achievement : cleared) {
        const std::string& title = achievement->Title;
        const size_t begin = title.find(opening), end = title.find(closing, begin);
        if (begin != std::string::npos && end != std::string::npos)
            names += title.substr(begin + opening.size(), end - begin - opening.size());
    }
    SetActiveFromParent(*_achievementName, !names.empty());
    _achievementName->SetText(std::move(names));
}

} // namespace Zav
