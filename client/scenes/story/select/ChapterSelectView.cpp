#include "client/scenes/story/select/ChapterSelectView.h"

#include "client/api/RpcException.h"
#include "client/app/extensions/UIEventExtensions.h"
#include "client/app/sound/SoundExtensions.h"
#include "client/app/textures/TextureCache.h"
#include "client/app/textures/TextureExtensions.h"
#include "client/app/tutorial/TutorialNavigator.h"
#include "client/data/Term.h"
#include "client/data/player/PlayerSaveData.h"
#include "client/data/tutorial/TutorialManager.h"
#include "client/scenes/story/AdvPlayer.h"
#include "client/scenes/story/reviews/ReviewInfoView.h"
#include "client/scenes/story/select/Stories.h"
#include "client/ui/characters/EpisodeCharacterPopup.h"
#include "client/ui/controls/Carousel.h"
#include "engine/core/Log.h"
#include "engine/core/Text.h"
#include "engine/ui/GraphicTweens.h"
#include "framework/extensions/CollectionExtensions.h"
#include "shared/masters/ADVLiveMaster.h"

namespace Zav {

using Zarodor::Scene::SceneManager;

// ---- carousel

class ChapterCarouselCell : public CarouselCell<ChapterSelectableEpisode> {
  public:
    void UpdateContent(const ChapterSelectableEpisode& episode) override {
        const auto row = Stories::GetRow(*episode.Master);
        for (const auto& number : _chapterNumbers)
            number->SetText(episode.Master->GetTextChapterNumber());
        for (const auto& title : _titles)
            title->SetText(row ? row->Title : "");
        _activeObject->SetActive(IsSelected());
        _inactiveObject->SetActive(!IsSelected());
        _lockIcon->SetActive(episode.Status == EpisodeStatus::Locked);
        _playbackIcon->SetActive(row && episode.Status != EpisodeStatus::Locked && IsSelected());
        _newBadge->SetActive(episode.Status == EpisodeStatus::Unlocked);
        for (const auto& icon : _liveIcons)
            icon->SetActive(row && ADVLiveMaster::GetOrDefault(row->ADVLiveID));

        constexpr int FirstUnitChapter = 1; // only characters count from 0
        if (TutorialManager::IsTutorialInProgress() && episode.Master->EpisodeKey().first == EpisodeCategory::Unit &&
            episode.Master->GetChapterNumber() == FirstUnitChapter && !std::exchange(_hasTutorialPointer, true))
            TutorialNavigator::Show(*GetComponent<Button>(), "", 10, false, "");
    }

    void UpdatePosition(float position) override {
        constexpr float Slant = 100;
        gameObject().rect().SetAnchoredPosition(Vector2{Slant, YRange} * (0.5f - position));
    }

    MORE_FIELDS(CarouselCell, _chapterNumbers, _titles, _inactiveObject, _activeObject, _newBadge, _playbackIcon,
                _lockIcon, _liveIcons)

  private:
    std::vector<Ptr<Label>> _chapterNumbers, _titles;
    Ptr<GameObject> _inactiveObject, _activeObject, _newBadge, _playbackIcon, _lockIcon;
    std::vector<Ptr<GameObject>> _liveIcons;
    bool _hasTutorialPointer = false;
};

class ChapterCarousel : public Carousel<ChapterSelectableEpisode> {};

// ---- information panel

void LockedEpisodeView::SetUnlockRequirements(const IChapterSelectableEpisodeMaster& episodeMaster,
                                              const std::vector<ConditionMaster::Row>& conditions, int eventPoint,
                                              bool hasUnread) {
    std::vector<std::string> lines;
    const auto [category, id] = episodeMaster.EpisodeKey();
    const bool isOpen = IsOpenTo(*Player::Data(), category, id); // then only its turn has not come
    if (std::ranges::none_of(conditions, [](auto& it) { return it->Category == ConditionCategory::Unreleased; })) {
        if (const auto row = Stories::GetRow(episodeMaster); row && !isOpen && !IsValidTerm(*row))
            lines.push_back(Format("Opens on {0:M/d HH:mm}", row->StartDate));
        if (hasUnread)
            lines.emplace_back("Read the previous episodes");
    }
    for (const auto& condition : conditions)
        if (!isOpen && !condition->IsSatisfied(*Player::Data(), eventPoint))
            lines.push_back(condition->Expression());

    std::string text;
    for (const std::string& line : lines)
        text += (text.empty() ? "" : "\n") + GetConditionFormattedText(line);
    _unlockRequirements->SetText(std::move(text));
}

std::string LockedEpisodeView::GetConditionFormattedText(const std::string& condition) {
    return ToText(DefinedGameTextType::ListItemBullet) + condition;
}

/// A chapter's summary and preview, over its background.
class ChapterInfoView : public ChapterInfoViewBase {
  public:
    void SetData(const ChapterSelectableEpisode& episode, CancellationToken token) override {
        const auto row = Stories::GetRow(*episode.Master);
        const bool isLocked = episode.Status == EpisodeStatus::Locked;
        _summary->transform().Parent()->gameObject().SetActive(row && !row->Summary.empty());
        _summary->SetText(row ? row->Summary : "");
        _screenShotContainer->SetActive(row && !isLocked);
        _lockedView->gameObject().SetActive(row && isLocked);
        if (row && isLocked)
            _lockedView->SetUnlockRequirements(*episode.Master, row->Conditions(), GetPoints(*row), HasUnread);
        else if (row)
            BindAsync(TextureCache::Instance().GetOrLoadAsync(row->GetPreviewImagePath()), *_screenShot, token)
                .Forget();
        ShowBackgroundAsync(episode.Master->GetBackgroundId(), token).Forget();
    }

    FIELDS(_background, _newBackground, _screenShotContainer, _screenShot, _summary, _lockedView)

  private:
    static constexpr float FadeSeconds = 0.3f;

    /// Episodes older than the running event require no points.
    int GetPoints(const EpisodeMaster& row) const {
        const auto event = EventMaster::GetCurrentOrDefault(DateTimeHelper::Now());
        return event && row.StartDate < event->StartDate ? Stories::AllPoints : EventPoint;
    }

    Task<> ShowBackgroundAsync(int backgroundId, CancellationToken token) {
        auto texture = co_await TextureCache::Instance().GetOrLoadAsync(
            EpisodeMaster::GetChapterBackgroundImagePath(backgroundId));
        if (token.IsCanceled())
            co_return;
        _fade.Stop();
        // The previous image becomes the back layer, and the new one fades in above it.
        _background->SetTexture(_newBackground->Texture());
        _background->SetAlpha(_background->Texture() && texture ? 1 : 0);
        _newBackground->SetAlpha(0);
        if (texture)
            _fade = FadeTo(*_newBackground, 1, FadeSeconds);
        _newBackground->SetTexture(std::move(texture));
    }

    Ptr<RawImage> _background, _newBackground, _screenShot;
    Ptr<GameObject> _screenShotContainer;
    Ptr<Label> _summary;
    Ptr<LockedEpisodeView> _lockedView;
    Tween _fade;
};

// ---- carousel and panel

namespace {

using Chapters = std::vector<RowOf<IChapterSelectableEpisodeMaster>>;

ChapterSelectableEpisode ToEntry(const CardMaster::Row& master) {
    const UserResponse& player = *Player::Data();
    const auto card = Zarodor::Extensions::GetOrDefault(player.Cards(), master->Id);
    return {card ? card->GetEpisodeStatus(player) : EpisodeStatus::Locked, master};
}

/// The episodes that can be read in sequence, starting with `entry`. `all` is empty for cards.
std::vector<Episode> GetAvailable(const ChapterSelectableEpisode& entry,
                                  const std::vector<ChapterSelectableEpisode>& all) {
    if (entry.Status == EpisodeStatus::Locked || !Stories::GetRow(*entry.Master))
        return {};
    if (all.empty())
        return {entry.ToEpisode()};
    std::vector<Episode> episodes;
    for (const ChapterSelectableEpisode& later : all)
        if (later.Master->GetChapterNumber() >= entry.Master->GetChapterNumber() &&
            later.Status != EpisodeStatus::Locked)
            episodes.push_back(later.ToEpisode());
    return episodes;
}

/// The same for a chapter of a story, or for a card, as the player's progress is now.
Task<std::vector<Episode>> FindAvailableAsync(Chapters::value_type chapter, Chapters story, EventMaster::Row event) {
    if (story.empty())
        co_return GetAvailable(ToEntry(CardMaster::Get(chapter->EpisodeKey().second)), {});
    const int points = event ? co_await Stories::FetchPointsAsync(event) : Stories::AllPoints;
    const EventEpisodes episodes = GetEventEpisodes(story, points, event);
    const auto entry = std::ranges::find(episodes.Display, chapter, &ChapterSelectableEpisode::Master);
    co_return entry == episodes.Display.end() ? std::vector<Episode>() : GetAvailable(*entry, episodes.All);
}

} // namespace

void ChapterSelectView::Initialize() {
    if (_showEpisodeCharacterButton)
        SetShowPopup<EpisodeCharacterPopup>(
            AddSE(_showEpisodeCharacterButton->OnClick()),
            [this](EpisodeCharacterPopup& popup) { return popup.ShowAsync(_episodeCharacters); });
}

void ChapterSelectView::Render(std::vector<RowOf<IChapterSelectableEpisodeMaster>> episodes, int eventPoints,
                               EventMaster::Row master) {
    _chapterInfoView->EventPoint = eventPoints;
    _event = master;
    Render(GetEventEpisodes(std::move(episodes), eventPoints, std::move(master)));
}

void ChapterSelectView::Render(const std::vector<CardMaster::Row>& cards) {
    EventEpisodes episodes;
    for (const auto& master : cards)
        episodes.Display.push_back(ToEntry(master));
    Render(std::move(episodes));
}

void ChapterSelectView::Render(EventEpisodes episodes) {
    _onSelect.Dispose();
    _onRead.Dispose();
    _episodes = std::move(episodes);
    _chapterInfoView->HasUnread =
        std::ranges::count(_episodes.Display, EpisodeStatus::Unlocked, &ChapterSelectableEpisode::Status) > 0;
    const bool hasAny = !_episodes.Display.empty();
    _carousel->gameObject().SetActive(hasAny);
    _chapterInfoView->gameObject().SetActive(hasAny);
    _reviewInfoView->gameObject().SetActive(hasAny);
    _notFoundMessage->SetActive(!hasAny);
    for (const auto& button : {_showEpisodeCharacterButton, _toCommentViewButton})
        if (button)
            button->SetInteractable(hasAny);
    if (!hasAny)
        return;

    std::ranges::reverse(_episodes.Display);
    _carousel->SetData(_episodes.Display);
    _carousel->Jump(GetStartIndex());
    _onSelect = _carousel->OnSelectedChanged().Subscribe([this](int index) { Select(index); });
    _onRead = _carousel->OnClickedSelectedCell().Subscribe(
        [this](int index) { ReadAsync(GetAvailable(_episodes.Display.at(size_t(index)), _episodes.All)).Forget(); });
    if (_toCommentViewButton) {
        _toCommentViewButton->OnClick().Clear();
        AddSE(_toCommentViewButton->OnClick()).Subscribe([this] {
            const auto chapter = _episodes.Display.at(size_t(_index)).Master;
            Chapters story;
            for (const ChapterSelectableEpisode& each : _episodes.All)
                story.push_back(each.Master);
            if (const auto row = Stories::GetRow(*chapter))
                Stories::OpenReviews(row, [=, event = _event] { return FindAvailableAsync(chapter, story, event); });
        });
    }
    LoadRatingsAsync().Forget();
}

Task<> ChapterSelectView::LoadRatingsAsync() {
    std::vector<EpisodeMaster::Row> rows;
    for (const ChapterSelectableEpisode& entry : _episodes.Display)
        if (auto row = Stories::GetRow(*entry.Master))
            rows.push_back(std::move(row));
    try {
        co_await _reviewInfoView->InitReviewInfoAsync(std::move(rows));
    } catch (const RpcException& error) {
        Log::Warning(error.what());
    }
    ShowRating();
}

void ChapterSelectView::ShowRating() {
    if (size_t(_index) >= _episodes.Display.size())
        return;
    if (const auto row = Stories::GetRow(*_episodes.Display[size_t(_index)].Master))
        _reviewInfoView->SetData(row);
}

int ChapterSelectView::GetStartIndex() const {
    const auto& entries = _episodes.Display;
    auto start = std::ranges::find(entries, EpisodeStatus::Unlocked, &ChapterSelectableEpisode::Status);
    if (start == entries.end()) {
        const auto last = ReadEpisodeSaveData::Load();
        start = std::ranges::find(entries, std::pair(EpisodeCategory(last.EpisodeCategory), last.EpisodeID),
                                  [](auto& entry) { return entry.Master->EpisodeKey(); });
    }
    return start == entries.end() ? 0 : int(start - entries.begin());
}

void ChapterSelectView::Select(int index) {
    _index = index;
    const ChapterSelectableEpisode& entry = _episodes.Display.at(size_t(index));
    const auto row = Stories::GetRow(*entry.Master);
    _episodeCharacters = row ? row->EpisodeCharacters : std::vector<int>();
    _chapterInfoView->SetData(entry, _setChapterInfoCanceller.Token());
    ShowRating();
}

Task<> ChapterSelectView::ReadAsync(std::vector<Episode> episodes) {
    if (episodes.empty() || std::exchange(_isReading, true))
        co_return;
    // Reloads the screen after errors too, because earlier episodes of a failed run were read.
    bool isLeavingGame = false;
    const Disposing end = Disposable([this, &isLeavingGame, screen = SceneManager::CurrentScene()] {
        _isReading = false;
        if (!isLeavingGame && IsAlive() && SceneManager::CurrentScene() == screen)
            SceneManager::ReloadActiveSceneAsync().Forget();
    });
    try {
        co_await AdvPlayer::PlayWithConfirmPopupAsync(std::move(episodes));
    } catch (const OperationCanceled&) {
        isLeavingGame = true;
        throw;
    }
}

} // namespace Zav

COMPONENT(Zav::ChapterCarouselCell)
COMPONENT(Zav::ChapterCarousel)
COMPONENT(Zav::LockedEpisodeView)
COMPONENT(Zav::ChapterInfoViewBase)
COMPONENT(Zav::ChapterInfoView)
COMPONENT(Zav::ChapterSelectView)
