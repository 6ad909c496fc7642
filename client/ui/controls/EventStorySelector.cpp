/*
 * Sets up the entry to an event's story from the player's event points. Initialize sorts the
 * episodes into available and locked ones, enables the button if at least one is available, and
 * passes the next locked episode to ShowNextEpisode, which shows how many points are still needed.
 */
#include "client/ui/controls/EventStorySelector.h"

#include "client/api/DateTimeHelper.h"
#include "client/app/extensions/TextElementExtensions.h"
#include "client/app/sound/SoundExtensions.h"
#include "client/data/player/Player.h"
#include "client/scenes/story/select/ChapterSelectPresenter.h"
#include "shared/DefinedGameTextType.h"
#include "shared/masters/ChapterEpisodeMasters.h"
#include "shared/masters/EpisodeMaster.h"

COMPONENT(Zav::EventStorySelector)

namespace Zav {

void EventStorySelector::Initialize(EventMaster::Row master, int point) {
    bool hasEpisode = false;
    RowOf<EventEpisodeMaster> next;
    // Among the locked episodes the lowest chapter number wins, whatever the list order: with
    // chapters 4 and 3 locked, next is 3.
    for (const auto& episode : master->GetEpisodes())
        if (episode->IsAvailable(*Player::Data(), point, DateTimeHelper::Now()))
            hasEpisode = true;
        else if (!next || episode->GetChapterNumber() < next->GetChapterNumber())
            next = episode;

    _button->SetInteractable(hasEpisode);
    // Initialize may run again on the same button, and an earlier subscription would then load its
    // event as well.
    _button->OnClick().Clear();
    AddSE(_button->OnClick()).Subscribe([master] { ChapterSelectPresenter::LoadEventAsync(master).Forget(); });
    _hasNoEpisodeText->SetText(ToText(DefinedGameTextType::HasNoEventEpisode));
    _hasNoEpisodeText->gameObject().SetActive(!hasEpisode);
    _bellowView->SetActive(hasEpisode);
    if (hasEpisode)
        ShowNextEpisode(next.get(), point);
}

void EventStorySelector::ShowNextEpisode(const EventEpisodeMaster* next, int point) {
    _audienceIcon->gameObject().SetActive(next);
    _currentAudienceValue->gameObject().SetActive(next);
    // A null episode means that none is locked, so the points display is hidden and a message
    // takes its place.
    if (!next)
        return _nextEpisodeText->SetText(ToText(DefinedGameTextType::UnlockAllEventStoryMessage));
    _nextEpisodeText->SetText(Format(DefinedGameTextType::EventStoryProgressMessage, next->GetChapterNumber()));
    const auto row = EpisodeMaster::GetOrDefault({EpisodeCategory::Event, next->Id});
    // With 300 points required and 120 owned this shows 180. It stops at 0, since availability
    // also depends on the player and the time, and an episode can stay locked with enough points.
    SetInt(*_currentAudienceValue, std::max(0, (row ? row->RequiredEventPoints() : 0) - point));
}

} // namespace Zav
