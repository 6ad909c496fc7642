/*
 * Shows how far the player is with an event's stories: the next locked one with what it still
 * needs, or the last one when none is left to show. `SetData` sorts the stories by status and
 * sends the view into one of three states: no stories, a next story, or complete. It may be called
 * repeatedly, so it first cancels the image loading and the moving title of the previous call and
 * rebinds the button.
 */
#include "client/live/results/events/EventNextEpisodeView.h"

#include "client/api/DateTimeHelper.h"
#include "client/app/sound/SoundExtensions.h"
#include "client/app/textures/TextureCache.h"
#include "client/app/textures/TextureExtensions.h"
#include "client/data/Term.h"
#include "client/data/player/ChapterSelectableEpisode.h"
#include "client/scenes/story/select/ChapterSelectPresenter.h"
#include "client/ui/controls/Marquee.h"
#include "engine/core/Text.h"
#include "shared/masters/ChapterEpisodeMasters.h"
#include "shared/masters/EpisodeMaster.h"

COMPONENT(Zav::EventNextEpisodeView)

namespace Zav {
namespace {

using Text = DefinedGameTextType;
using Episodes = std::vector<RowOf<EventEpisodeMaster>>;

// Keeps the order of the episodes, so the first row of the locked ones is the next story.
Episodes GetRows(const std::vector<ChapterSelectableEpisode>& episodes, EpisodeStatus status) {
    Episodes rows;
    for (const ChapterSelectableEpisode& episode : episodes)
        if (episode.Status == status)
            rows.push_back(EventEpisodeMaster::Get(episode.Master->EpisodeKey().second));
    return rows;
}

/// Keeps the stories that an event releases on its first day, if it shows another event's stories again.
void KeepReleasedWith(const EventMaster& event, Episodes& locked) {
    // Rows without an episode master are dropped too, since their date cannot be compared.
    std::erase_if(locked, [&](auto& it) {
        const auto row = EpisodeMaster::GetOrDefault({EpisodeCategory::Event, it->Id});
        return !row || row->StartDate != event.StartDate;
    });
}

} // namespace

void EventNextEpisodeView::SetData(EventMaster::Row master, int points) {
    if (master->HasRedirectEpisode() && !master->ForceShowBanner)
        points = INT_MAX; // the stories of an event that is over need no points
    const auto all = master->GetEpisodes();
    const auto episodes = GetEventEpisodes({all.begin(), all.end()}, points, master).All;
    auto next = GetRows(episodes, EpisodeStatus::Locked);
    // Taken before the list is narrowed, because the progress text and the button concern all
    // stories. With 8 stories and 3 locked, the text counts 5 of 8 even if only one locked story
    // is left in `next`.
    const size_t lockedCount = next.size();
    if (master->HasRedirectEpisode() && master->ForceShowBanner)
        KeepReleasedWith(*master, next);

    _newBadge->SetActive(!GetRows(episodes, EpisodeStatus::Unlocked).empty());
    if (_eventFinishedObject)
        _eventFinishedObject->SetActive(false);
    // An image of the earlier story that finishes loading late would otherwise replace the new
    // one. `ShowPreview` takes a new token after this.
    _nextEpisodeNameLoopTextCanceller.Cancel();
    // Has to come before the code below, which reads the last story.
    if (all.empty())
        return ShowNone();
    _progress->SetActive(!next.empty());
    _complete->SetActive(next.empty());
    if (!next.empty())
        ShowNext(*master, *next.front(), points);
    else {
        if (_completeText)
            _completeText->SetText(Format("{0}/{0} COMPLETE!", all.size()));
        if (const auto last = EpisodeMaster::GetOrDefault({EpisodeCategory::Event, all.back()->Id}))
            ShowPreview(*last, true);
    }
    _episodeUnlockProgress->gameObject().SetActive(true);
    _episodeUnlockProgress->SetText(Format(Text::EpisodeUnlockProgress, all.size() - lockedCount, all.size()));
    // The button works as soon as one story is not locked.
    BindButton(master, lockedCount < all.size());
}

void EventNextEpisodeView::ShowNone() {
    _episodeButton->SetInteractable(false);
    _progress->SetActive(true);
    _complete->SetActive(false);
    _episodeUnlockProgress->gameObject().SetActive(false);
    _episodeUnlockDateTime->gameObject().SetActive(false);
    if (_nextEpisodeNameLoopText)
        _nextEpisodeNameLoopText->gameObject().SetActive(false);
    if (_nextEpisodePreview)
        _nextEpisodePreview->gameObject().SetActive(false);
    _nextEpisodeStillNeededPoints->SetText("-");
    ShowObstacle(ToText(Text::HasNoEventEpisode));
}

// The text and the points row exclude each other: an empty text brings the points back.
void EventNextEpisodeView::ShowObstacle(const std::string& obstacle) {
    _nextEpisodeTillText->SetText(obstacle);
    _nextEpisodeTillText->gameObject().SetActive(!obstacle.empty());
    _nextEpisodeStillNeededPoints->transform().Parent()->gameObject().SetActive(obstacle.empty());
}

// With 800 points and 1,000 required, the view shows 200 missing points. With 1,200 points the
// fourth chapter shows "Read episode 3 first", provided it is released; if it is not, only its
// date appears. When both points and release are missing, the points and the date are shown
// together.
void EventNextEpisodeView::ShowNext(const EventMaster& event, const EventEpisodeMaster& next, int points) {
    const auto row = EpisodeMaster::GetOrDefault({EpisodeCategory::Event, next.Id});
    const bool isReleased = row && IsValidTerm(*row);
    // Without a master row the requirement counts as 0, so neither points nor an obstacle are
    // shown.
    const int required = row ? row->RequiredEventPoints() : 0;
    _nextEpisodeStillNeededPoints->SetText(Format("{0:#,##0}", std::max(0, required - points)));
    ShowObstacle(required > points ? "" : Format("Read episode {0} first", next.GetChapterNumber() - 1));
    if (!isReleased && required <= points) // only its date is missing, which is shown above
        _nextEpisodeTillText->gameObject().SetActive(false);
    // After the event's term the missing points are not counted down any more: a notice takes the
    // place of their row.
    if (_eventFinishedObject && required > points && !event.IsOpeningTerm(DateTimeHelper::Now())) {
        _eventFinishedObject->SetActive(true);
        _nextEpisodeStillNeededPoints->transform().Parent()->gameObject().SetActive(false);
    }
    _episodeUnlockDateTime->gameObject().SetActive(row && !isReleased);
    // The localized text contains the letters "M/d" as a placeholder, which is replaced after
    // formatting. A start on 5 March gives "3/5".
    if (row && !isReleased)
        _episodeUnlockDateTime->SetText(Replace(Format(Text::EpisodeUnlockDateTime, next.GetChapterNumber()), "M/d",
                                                Format("{0}/{1}", row->StartDate.Month(), row->StartDate.Day())));
    if (row)
        ShowPreview(*row, isReleased);
}

// A locked story gives away neither its title nor its picture: the title is hidden, the image is
// tinted and no preview is loaded. The null checks allow layouts without the lock, the image or
// the title.
void EventNextEpisodeView::ShowPreview(const EpisodeMaster& episode, bool isReleased) {
    // One token serves both the image and the moving title, so a single cancel in `SetData` stops
    // both.
    const CancellationToken token = _nextEpisodeNameLoopTextCanceller.Token();
    if (_nextEpisodeLockObj)
        _nextEpisodeLockObj->SetActive(!isReleased);
    if (_nextEpisodePreview) {
        _nextEpisodePreview->gameObject().SetActive(true);
        _nextEpisodePreview->SetColor(isReleased ? Color::White : _nextEpisodeLockColor);
        if (isReleased)
            BindAsync(TextureCache::Instance().GetOrLoadAsync(episode.GetPreviewImagePath()), *_nextEpisodePreview,
                      token)
                .Forget();
    }
    if (!_nextEpisodeNameLoopText)
        return;
    _nextEpisodeNameLoopText->gameObject().SetActive(isReleased);
    if (isReleased)
        PlayMarquee(*_nextEpisodeNameLoopText, episode.Title, token);
}

void EventNextEpisodeView::BindButton(const EventMaster::Row& master, bool isAnyAvailable) {
    _episodeButton->SetInteractable(isAnyAvailable);
    // Removes the handler of an earlier `SetData`; otherwise one tap would open the chapter
    // selection several times, possibly for another event.
    ResetButtonEvent();
    AddSE(_episodeButton->OnClick()).Subscribe([master] { ChapterSelectPresenter::LoadEventAsync(master).Forget(); });
}

} // namespace Zav
