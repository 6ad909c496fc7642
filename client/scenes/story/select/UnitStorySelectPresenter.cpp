/*
 * Lets the player pick a unit within a season, shows its details and opens its chapters.
 * `LoadAsync` loads the screen and calls `Initialize`, which fills one button for each unit and
 * makes the first selection. After that, a toggle publishes through its button view to `Select`,
 * which stores the unit, sets all toggles silently and refreshes the info view.
 * `_currentSelectUnitId` is the shared state: the confirm button reads it only when clicked. A
 * popup offers the units' introduction movies.
 */
#include "client/scenes/story/select/UnitStorySelectPresenter.h"

#include "client/api/ActionLog.h"
#include "client/app/AndroidBackKey.h"
#include "client/app/ZavDebugStarter.h"
#include "client/app/popups/ShowPopup.h"
#include "client/app/sound/SoundExtensions.h"
#include "client/app/tutorial/TutorialNavigator.h"
#include "client/data/player/ExpGaugeModel.h"
#include "client/data/tutorial/FirstTutorial.h"
#include "client/data/tutorial/TutorialManager.h"
#include "client/scenes/story/select/ChapterSelectPresenter.h"
#include "client/scenes/story/select/Stories.h"
#include "client/scenes/story/select/UnitStorySelectUnitInfoView.h"
#include "client/ui/controls/Gauge.h"
#include "client/ui/movies/MoviePlayer.h"
#include "client/ui/popups/FullScreenPopupContentBase.h"
#include "engine/ui/controls/Toggle.h"
#include "shared/masters/UnitMaster.h"

namespace Zav {

/// The toggle that selects a unit, with the player's rank for it.
class UnitStorySelectUnitButtonView : public Component {
  public:
    // Without a level only the badge is set, and the rank, gauge and labels stay as they are.
    void SetData(const std::optional<Level>& level, bool newBadge) {
        _newBadge->SetActive(newBadge);
        if (!level)
            return;
        const ExpGaugeModel gauge(*level, UnitExpMaster::LevelToExp);
        if (_unitRank)
            _unitRank->SetText(std::to_string(level->Value));
        if (_expToNextLevel) {
            // Hides the parent, so that whatever surrounds the number disappears with it at the
            // highest level.
            _expToNextLevel->transform().Parent()->gameObject().SetActive(!gauge.IsMaxLevel);
            _expToNextLevel->SetText(std::to_string(gauge.ExpToNextLevel));
        }
        if (_rankMax)
            _rankMax->SetActive(gauge.IsMaxLevel);
        if (_unitRankGauge)
            _unitRankGauge->SetFillAmount(gauge.Progress);
    }

    /// Sets the toggle without a sound or a notification.
    void ShowSelected(bool isOn) {
        // A notification here would be published as a new selection, and `Select` would be called
        // again from within itself.
        _toggle->SetOnSilently(isOn);
        _active->SetActive(isOn);
        _inactive->SetActive(!isOn);
    }

    const Stream<Unit>& OnSelect() const { return _selectSubject; }

    void Start() override {
        // Choosing a unit also switches another toggle off; only the one switched on may count as
        // a selection. Listeners subscribe to the subject rather than the toggle, so they can do
        // so before `Start` has run.
        _toggle->OnChanged().Subscribe([this](bool isOn) {
            if (!isOn)
                return;
            SoundPlayer::SE().Play(OutgameSE::Select);
            _selectSubject.Publish();
        });
    }

    FIELDS(own(_toggle), _active, _inactive, optional(_unitRank), optional(_expToNextLevel), optional(_unitRankGauge),
           optional(_rankMax), _newBadge)

  private:
    Ptr<Toggle> _toggle;
    Ptr<GameObject> _active, _inactive, _rankMax, _newBadge;
    Ptr<Label> _unitRank;
    Ptr<Label> _expToNextLevel; ///< shown with its parent
    Ptr<Gauge> _unitRankGauge;
    Subject<> _selectSubject;
};

/// Lets the player watch each unit's introduction movie.
class UnitMovieSelectPopup : public FullScreenPopupContentBase {
  public:
    Task<> ShowAsync(bool = false, std::optional<float> = {}) override {
        SetTitleActive(false);
        // The index is the unit id, so slot 0 is unused. A button whose id has no unit gets no
        // click handler.
        for (size_t id = 1; id < _buttons.size(); ++id)
            if (const auto unit = UnitMaster::GetOrDefault(int(id)))
                AddSE(_buttons[id]->OnClick()).Subscribe([unit] {
                    // The id is padded to two digits: unit 3 plays "unit_introduction_03.usm".
                    MoviePlayer::ShowAsync(Format(DefinedGameTextType::PlayMoviePreviewConfirm, unit->Name),
                                           Format("plain/movie/ondemand/unit_introduction_{0:00}.usm", unit->Id))
                        .Forget();
                    // Sent right after the click, without waiting for the player to confirm or
                    // finish the movie.
                    ReportInTutorial(TutorialActionType::ReadUnitTeaser, unit->Id);
                });
        AddSE(_closeButton->OnClick(), OutgameSE::Cancel).Subscribe([this] {
            ReportInTutorial(TutorialActionType::CloseTeaser, 0);
            HideAsync().Forget();
        });
        co_await FullScreenPopupContentBase::ShowAsync(false);
        // After `ShowAsync`, so that it replaces the frame's hidden close button.
        AndroidBackKey::RegisterClickCallback(_closeButton);
    }

    FIELDS(_buttons, _closeButton)

  private:
    static void ReportInTutorial(TutorialActionType action, int property) {
        // The popup can also be opened outside the tutorial, so nothing is sent in any other
        // phase.
        if (Player::Data()->TutorialPhase == TutorialPhase::FinishCardUpgrade)
            TutorialActionId::SendTutorialActionAsync(action, property).Forget();
    }

    std::vector<Ptr<Button>> _buttons; ///< by unit id
    Ptr<Button> _closeButton;
};

Task<> UnitStorySelectPresenter::LoadAsync(int season) {
    return SceneManager::LoadSceneAsync<UnitStorySelectPresenter>(
        [season](UnitStorySelectPresenter& screen) { screen.Initialize(season); });
}

// Meant to be called once per screen, because each call adds further handlers to the buttons.
void UnitStorySelectPresenter::Initialize(int season) {
    SetHeader(DefinedGameTextType::UnitStorySelect);
    const auto& levels = Player::Data()->UnitLevels;
    std::vector<int> offered;
    for (int unitId = 1; unitId <= int(_unitButtonViews.size()); ++unitId) {
        const auto& view = _unitButtonViews[size_t(unitId - 1)];
        const auto episodes = UnitEpisodeMaster::GetList(season, unitId);
        // Buttons of units without a story in this season are hidden and get no data or handler.
        view->gameObject().SetActive(!episodes.empty());
        if (episodes.empty())
            continue;
        offered.push_back(unitId);
        // The player may have no level for a unit yet; `at` would throw for it, so the view gets
        // an empty value instead.
        view->SetData(levels.contains(unitId) ? std::optional(levels.at(unitId)) : std::nullopt,
                      Stories::HasNew(episodes));
        view->OnSelect().Subscribe([this, season, unitId] { Select(season, unitId); }).AddTo(*this);
    }
    // Keeps the current unit if it is offered. With unit 1 selected, an offer of 2 and 4 leads to
    // 2, while 1 and 3 keeps 1. An empty offer also keeps it, because `front()` needs an element.
    const bool isCurrentOffered = offered.empty() || std::ranges::count(offered, _currentSelectUnitId) > 0;
    // Has to be called directly, since setting the toggles silently would not fill the info view.
    Select(season, isCurrentOffered ? _currentSelectUnitId : offered.front());

    // Captures the screen instead of a unit id, so that a click opens whatever is selected by
    // then.
    AddSE(_confirmButton->OnClick()).Subscribe([this, season] {
        ChapterSelectPresenter::LoadUnitAsync(season, _currentSelectUnitId).Forget();
    });
    AddSE(_movieSelectButton->OnClick()).Subscribe([this] { ShowMovieSelectPopup(); });
    _movieSelectButton->gameObject().SetActive(season == 1 && !IsInFirstTutorial());
}

void UnitStorySelectPresenter::Select(int season, int unitId) {
    _currentSelectUnitId = unitId;
    // Unit ids start with 1, so the counter does too; it is compared first and then increased. For
    // unit 2, the first view compares 1 and is switched off, the second compares 2 and is switched
    // on.
    for (int id = 1; const auto& view : _unitButtonViews)
        view->ShowSelected(id++ == unitId);
    // The update isn't awaited, so the player can select another unit while it runs. The token
    // lets it stop before it writes to the view.
    _unitInfoView->UpdateViewAsync(season, unitId, _updateUnitInfoViewCanceller.Token()).Forget();
}

void UnitStorySelectPresenter::ShowMovieSelectPopup() { ShowPopupAsync<UnitMovieSelectPopup>().Forget(); }

Task<> UnitStorySelectPresenter::FinishOpenAsync() {
    if (TutorialManager::IsTutorialInProgress())
        TutorialNavigator::Show(*_confirmButton, "", 10, false, "");
    return StorySceneBase::FinishOpenAsync();
}

// Overrides the initialization because this screen needs a season, here the first.
class UnitStorySelectDebugStarter : public ZavDebugStarter<UnitStorySelectPresenter> {
  protected:
    Task<> InitializeAsync(UnitStorySelectPresenter& screen) override {
        screen.Initialize(1);
        return Done();
    }
};

} // namespace Zav

COMPONENT(Zav::UnitStorySelectUnitButtonView)
COMPONENT(Zav::UnitMovieSelectPopup)
COMPONENT(Zav::UnitStorySelectPresenter)
COMPONENT(Zav::UnitStorySelectDebugStarter)
