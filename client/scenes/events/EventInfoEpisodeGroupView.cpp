#include "client/scenes/events/EventInfoEpisodeGroupView.h"

#include "client/api/DateTimeHelper.h"
#include "client/app/popups/SimplePopup.h"
#include "client/app/sound/SoundExtensions.h"
#include "client/scenes/story/select/ChapterSelectPresenter.h"
#include "engine/core/Text.h"
#include "shared/masters/EventMaster.h"

COMPONENT(Zav::EventInfoEpisodeGroupCell)
COMPONENT(Zav::EventInfoEpisodeGroupView)

namespace Zav {
namespace {

Task<> ExplainAsync() {
    const auto popup = co_await PopupCreator::CreateAsync<SimplePopup>();
    popup->SetTitle(DefinedGameTextType::Detail);
    co_await popup->AddTextAsync(DefinedGameTextType::AddedFuture);
    co_await popup->AddCloseButtonAsync("Close");
    co_await popup->ShowAsync();
}

} // namespace

void EventInfoEpisodeGroupCell::UpdateData(const EventGroupMaster::Row& master) {
    for (size_t i = 0; i < _views.size(); ++i)
        _views[i]->SetActive(i == size_t(master->DisplayType));
    int unitId = 0;
    std::from_chars(master->Argument.data(), master->Argument.data() + master->Argument.size(), unitId);
    if (master->DisplayType == EventGroupDisplayType::UnitLogoType)
        _originUnitLogo->Show(unitId);
    else
        _novaTitle->SetText(Format(DefinedGameTextType::Watch, master->Argument));

    const DateTime now = DateTimeHelper::Now();
    const auto event = EventMaster::GetOrDefault(master->EventId);
    const bool hasBegun = event && event->StartDate <= now;
    _InactiveImage->SetActive(!hasBegun);
    _button->OnClick().Clear();
    AddSE(_button->OnClick()).Subscribe([event, hasBegun, now, current = Context().CurrentEventPoint] {
        if (!hasBegun)
            return ExplainAsync().Forget();
        const auto running = EventMaster::GetCurrentOrDefault(now);
        const int points = running && running->Id == event->Id ? current : INT_MAX;
        ChapterSelectPresenter::LoadEventAsync(event, points).Forget();
    });
}

void EventInfoEpisodeGroupView::Initialize(EventInfoEpisodeGroupViewContext context) {
    ContextList::Initialize(context);
    _scrollView->SetActive(false);
    _episodeSelectButton->OnClick().Clear();
    AddSE(_episodeSelectButton->OnClick()).Subscribe([this] { _scrollView->SetActive(!_scrollView->IsActive()); });
}

} // namespace Zav
