/*
 * Opens the chapter selection for an event or for one season of a unit, and fills it. For an
 * event, InitializeAsync fetches the points before anything is drawn. Unit stories wait for
 * nothing and pass AllPoints instead. Both paths end in the same Render call, where a null event
 * marks a unit story.
 */
#include "client/scenes/story/select/ChapterSelectPresenter.h"

#include "client/api/ActionLog.h"
#include "client/app/ZavDebugStarter.h"
#include "client/app/screens/OpenScreen.h"
#include "client/app/sound/SoundExtensions.h"
#include "client/data/tutorial/FirstTutorial.h"
#include "client/scenes/story/select/ChapterSelectView.h"
#include "client/scenes/story/select/Stories.h"
#include "client/ui/cards/CardMarks.h"

namespace Zav {

/// Shows the unit of the story, with the player's rank for it.
class UnitInfoView : public Component {
  public:
    void SetData(int unitId, int unitRank) {
        // The cast turns a negative id into a huge number, so one comparison rejects ids on both
        // sides of the table. The background then keeps its color.
        if (size_t(unitId) < _color.size())
            _background->SetColor(_color[size_t(unitId)]);
        _logo->Show(unitId);
        // Hides the whole rank display for rank 0, which InitializeUnitEpisodes passes for a unit
        // without a level entry.
        _rank->transform().Parent()->gameObject().SetActive(unitRank > 0);
        _rank->SetText(std::to_string(unitRank));
    }

    FIELDS(_color, _logo, own(_background), _rank)

  private:
    std::vector<Color> _color; ///< by unit id
    Ptr<UnitLogo> _logo;
    Ptr<Image> _background;
    Ptr<Label> _rank;
};

Task<> ChapterSelectPresenter::LoadEventAsync(EventMaster::Row master) {
    return OpenScreenAsync<ChapterSelectPresenter>(master);
}

Task<> ChapterSelectPresenter::LoadUnitAsync(int season, int unitId) {
    return SceneManager::LoadSceneAsync<ChapterSelectPresenter>(
        [=](ChapterSelectPresenter& screen) { screen.InitializeUnitEpisodes(season, unitId); });
}

// Returns true once loading has started, without waiting for it. False means that the category has
// no chapter screen or the id is not in its table.
bool ChapterSelectPresenter::TryLoadStoryOf(EpisodeCategory category, int id) {
    // The id alone is not enough, because the same number could be in both tables. The category
    // decides which row counts.
    if (const auto row = UnitEpisodeMaster::GetOrDefault(id); row && category == EpisodeCategory::Unit) {
        LoadUnitAsync(row->Season, row->UnitId).Forget();
        return true;
    }
    if (const auto row = EventEpisodeMaster::GetOrDefault(id); row && category == EpisodeCategory::Event) {
        LoadEventAsync(row->Event()).Forget();
        return true;
    }
    return false;
}

Task<> ChapterSelectPresenter::InitializeAsync(EventMaster::Row event) {
    const int points = co_await Stories::FetchPointsAsync(event);
    InitializeEventEpisodes(event, points);
}

void ChapterSelectPresenter::InitializeEventEpisodes(EventMaster::Row master, int points) {
    _titleHeaderModule->UpdateData(DefinedGameTextType::Story, DefinedGameTextType::ChapterSelect);
    _chapterSelectView->Render(Stories::ToChapters(master->GetEpisodes()), points, master);
}

void ChapterSelectPresenter::InitializeUnitEpisodes(int season, int unitId) {
    _titleHeaderModule->UpdateData(DefinedGameTextType::Story, DefinedGameTextType::ChapterSelect);
    _backButtonModule->SetInteractable(true);
    // Only the first tutorial gets this handler, which reports the step and then goes back.
    // Neither call is awaited, so the report doesn't delay the return.
    if (IsInFirstTutorial())
        _backButtonModule->OnClickInScene().Subscribe([] {
            TutorialActionId::SendTutorialActionAsync(TutorialActionType::BackUnitStory).Forget();
            SceneManager::BackAsync().Forget();
        });

    const auto& levels = Player::Data()->UnitLevels;
    _unitInfoView->gameObject().SetActive(true);
    // A unit without an entry gets rank 0 instead of an exception from at.
    _unitInfoView->SetData(unitId, levels.contains(unitId) ? levels.at(unitId).Value : 0);
    _chapterSelectView->Render(Stories::ToChapters(UnitEpisodeMaster::GetList(season, unitId)), Stories::AllPoints,
                               nullptr);
}

/// Opens the story of the running event, or else the first story of the table.
class ChapterSelectDebugStarter : public ZavDebugStarter<ChapterSelectPresenter> {
  protected:
    Task<> InitializeAsync(ChapterSelectPresenter& screen) override {
        constexpr int Points = 99;
        const auto current = EventMaster::GetCurrentOrDefault(DateTimeHelper::Now());
        const auto first = EventMaster::FirstOrDefault([](auto& event) { return event->HasEpisode(); });
        // A running event without episodes is passed over in favor of the first event that has
        // some. If there is none at all, the screen stays unfilled.
        if (const auto event = current && current->HasEpisode() ? current : first)
            screen.InitializeEventEpisodes(event, Points);
        // Nothing here has to be awaited, as the fixed points replace the call that fetches them.
        return Done();
    }
};

} // namespace Zav

COMPONENT(Zav::UnitInfoView)
COMPONENT(Zav::ChapterSelectPresenter)
COMPONENT(Zav::ChapterSelectDebugStarter)
