/*
 * Shows the episode groups of an event as cells in a list that a button opens and closes. A cell
 * picks its look by the group's display type, and its tap opens the chapters if the event has
 * begun, or else a popup that explains.
 */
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
    // DisplayType serves as an index, so the order of _views has to match the enum. A value past
    // the end hides them all.
    for (size_t i = 0; i < _views.size(); ++i)
        _views[i]->SetActive(i == size_t(master->DisplayType));
    int unitId = 0;
    // Argument is a unit id for the logo type and text for the title otherwise. "12" gives 12;
    // text that does not start with a number leaves 0, which the title branch does not use.
    std::from_chars(master->Argument.data(), master->Argument.data() + master->Argument.size(), unitId);
    if (master->DisplayType == EventGroupDisplayType::UnitLogoType)
        _originUnitLogo->Show(unitId);
    else
        _novaTitle->SetText(Format(DefinedGameTextType::Watch, master->Argument));

    const auto event = EventMaster::GetOrDefault(master->EventId);
    // An event missing from the master counts as not begun, so LoadEventAsync never gets null. The
    // answer is fixed until the cell is updated again.
    const bool hasBegun = event && event->StartDate <= DateTimeHelper::Now();
    _InactiveImage->SetActive(!hasBegun);
    // A cell can be given another group, and the listener of the former one must not stay.
    _button->OnClick().Clear();
    AddSE(_button->OnClick()).Subscribe([event, hasBegun] {
        (hasBegun ? ChapterSelectPresenter::LoadEventAsync(event) : ExplainAsync()).Forget();
    });
}

void EventInfoEpisodeGroupView::Initialize() {
    // The list manager is set up once, while the rest runs at each call and leaves the list
    // closed.
    if (!std::exchange(_isInitialized, true))
        SelectableVerticalGridListManager::Initialize();
    _scrollView->SetActive(false);
    _episodeSelectButton->OnClick().Clear();
    AddSE(_episodeSelectButton->OnClick()).Subscribe([this] { _scrollView->SetActive(!_scrollView->IsActive()); });
}

} // namespace Zav
