/*
 * Recommends songs after a live, on one tab for general recommendations and one for songs with
 * diamonds left to earn. The presenter decides which tabs appear, initializes their contents and
 * passes a tab's selection on to its content. Each content builds its cells from a template;
 * choosing a chart in a cell leads either back through the common module, for a multi live, or to
 * the deck selection with the new chart. The last tab viewed and the skip setting are kept in the
 * saved recommendation data, the chosen chart in the shared music selection.
 */
#include "client/live/results/recommend/LiveResultRecommendPresenter.h"

#include "client/api/ActionLog.h"
#include "client/api/DateTimeHelper.h"
#include "client/app/popups/Popup.h"
#include "client/app/sound/SoundExtensions.h"
#include "client/data/live/LiveStartInfo.h"
#include "client/data/music/ChartModel.h"
#include "client/data/music/MusicSelectSaveData.h"
#include "client/data/player/Player.h"
#include "client/data/saves/RecommendSaveData.h"
#include "client/live/prelive/deckselect/LiveDeckSelectPresenter.h"
#include "client/live/results/LiveResultDebugStarterBase.h"
#include "client/live/results/RecommendMusicAction.h"
#include "client/live/results/recommend/RecommendCell.h"
#include "client/scenes/home/HomePresenter.h"
#include "client/ui/controls/Tab.h"
#include "client/ui/modules/BackgroundModule.h"
#include "shared/masters/CommonValueMaster.h"

namespace Zav {

/// A tab with recommended songs. Choosing a chart opens the next live.
class RecommendContentBase : public Component {
  public:
    // Set by AddCell as soon as one added song has a locked chart, and not reset afterwards. The
    // presenter's Select picks the explanation text by it.
    bool ExistsLockChart = false;

    // Has to run before cells are added: PlayedChart and the choice of a chart rely on the data
    // stored here.
    virtual Task<> InitializeAsync(Ptr<LiveResultCommonModule> module, std::shared_ptr<LiveResultData> data) {
        _module = std::move(module);
        _data = std::move(data);
        return Done();
    }

    /// Highlights the chosen chart; null for none.
    virtual void UpdateContent(const ChartMaster* chart) {
        for (const auto& cell : _cells)
            cell->UpdateView(chart);
    }

    /// Called when the tab is selected.
    virtual void SelectContent() { Render(); }

    FIELDS(_recommendCellContainer, copied(_baseCell))

  protected:
    // For a live with several charts, the first one stands for it. An empty list throws.
    const ChartMaster& PlayedChart() const { return *_data->LiveStartInfo->Charts.at(0)->Master; }

    /// With a `reasonId`, the choice of the song is reported to the server.
    RecommendCell& AddCell(int musicId, std::optional<int> reasonId) {
        // Every difficulty of the song counts, so a single locked chart is enough. The |= keeps
        // what earlier songs have found.
        for (const auto& [difficulty, chart] : Player::GetAllDifficultyChartModels(musicId))
            ExistsLockChart |= !chart->IsUnlocked();
        auto& cell = Copy(*_baseCell, _recommendCellContainer.Get());
        // The copy is activated explicitly, so the template itself may stay inactive.
        cell.gameObject().SetActive(true);
        cell.OnSelect().Subscribe(
            [this, reasonId](const ChartMaster::Row& chart) { ChooseAsync(chart, reasonId).Forget(); });
        cell.OnBuy().Subscribe([this] { Render(); }); // several cells can show the song
        _cells.push_back(cell);
        return cell;
    }

    // Loads the saved data afresh and changes one field, so the other settings stay as they are.
    static void RememberTab(RecommendCategory category) {
        auto saved = RecommendSaveData::Load();
        saved.LastLookCategory = category;
        saved.Save();
    }

    std::shared_ptr<LiveResultData> _data;

  private:
    void Render() {
        for (const auto& cell : _cells)
            cell->Render();
    }
    Task<> ChooseAsync(ChartMaster::Row chart, std::optional<int> reasonId);

    Ptr<Transform> _recommendCellContainer;
    Ptr<RecommendCell> _baseCell;
    std::vector<Ptr<RecommendCell>> _cells;
    Ptr<LiveResultCommonModule> _module;
};

// Checks the choice, stores it for the music selection and then leaves the screen. The chart is
// taken by value, because the task goes on after the cell's event has returned.
Task<> RecommendContentBase::ChooseAsync(ChartMaster::Row chart, std::optional<int> reasonId) {
    const auto model = ChartModel::Create(chart);
    // A tap on a song not owned or a locked chart does nothing, and neither does one made while a
    // scene is already loading.
    if (!model->IsMusicOwned() || !model->IsUnlocked() || SceneManager::IsLoading())
        co_return;
    UpdateContent(chart.get());
    const auto live = _data->LiveStartInfo;
    // If the live came from a scene that is open for a limited term, that term may have ended
    // meanwhile. The way then leads to the home screen and the choice is not stored.
    if (const auto event = live->WayBack.BackSceneAvailableTerm;
        event && !event->IsOpeningTerm(DateTimeHelper::Now())) {
        co_await Popup().ShowOkPopupAsync(DefinedGameTextType::EventEnded);
        co_return co_await SceneManager::BackToAsync<HomePresenter>();
    }
    const auto saved = MusicSelectSaveData::LoadShared();
    saved->ForceSelectChartId = saved->SelectedChartId = chart->Id;
    saved->SetDifficulty(chart->Difficulty, live->IsMedley());
    // Tests whether there is an id, not its value, so an id of 0 is reported as well. A choice
    // rejected above is not reported.
    if (reasonId)
        RecommendMusicAction::SendKPIData(*reasonId, *model, *live);
    // A multi live returns before its charts are replaced, so the new choice is passed on only
    // through the saved selection.
    if (live->IsMulti)
        co_return co_await _module->BackSceneAsync(_data);
    // Replaces the whole list, so a medley becomes a single song, while the other settings of the
    // live carry over. The object is shared with _data: from here on PlayedChart returns the new
    // chart.
    live->Charts = {model};
    co_await SceneManager::BackToAsync<LiveDeckSelectPresenter>(
        [live](LiveDeckSelectPresenter& screen) { return screen.InitializeAsync(live); });
}

/// Songs recommended by the server or by the client's rules.
class MusicRecommendContent : public RecommendContentBase {
  public:
    Task<> InitializeAsync(Ptr<LiveResultCommonModule> module, std::shared_ptr<LiveResultData> data) override {
        co_await RecommendContentBase::InitializeAsync(module, data);
        // A negative master value becomes 0 here. Without the limit, -1 would turn into a huge
        // unsigned count.
        const size_t count = size_t(std::max(0, GetValue(CommonValueType::MusicRecommendCount)));
        for (const RecommendMusicInfo& info :
             RecommendMusicSelector::Fill(PlayedChart(), data->LiveResult.RecommendMusics, count)) {
            AddCell(info.MusicId, info.ReasonId).Initialize(info.MusicId, info);
            // Collected in the order of the cells for the log entry that SelectContent sends.
            _reasonIds.push_back(info.ReasonId);
        }
    }

    void SelectContent() override {
        // The exchange returns true just once, so switching between the tabs does not log the
        // visit again.
        if (std::exchange(_isShowInitial, false))
            SendAsync(ActionLogType::EnterRecommendMusic, RecommendMusicAction::ReasonListToNumber(_reasonIds))
                .Forget();
        RememberTab(RecommendCategory::Recommend);
        RecommendContentBase::SelectContent();
    }

  private:
    std::vector<int> _reasonIds;
    bool _isShowInitial = true;
};

/// Songs on which diamonds can still be earned.
class ObtainableDiamondMusicRecommendContent : public RecommendContentBase {
  public:
    Task<> InitializeAsync(Ptr<LiveResultCommonModule> module, std::shared_ptr<LiveResultData> data) override {
        co_await RecommendContentBase::InitializeAsync(module, data);
        // The template must be a diamond cell, or the cast throws. No reason id is passed, so
        // choices on this tab are not reported.
        for (const ObtainableRewardMusicInfo& info : GetMusicsGroupedByCategory(PlayedChart()))
            dynamic_cast<LiveResultObtainableDiamondMusicCell&>(AddCell(info.MusicId, {}))
                .Initialize(info.MusicId, info);
    }

    void SelectContent() override {
        RememberTab(RecommendCategory::Diamond);
        RecommendContentBase::SelectContent();
    }
};

class LiveResultRecommendDebugStarter : public LiveResultDebugStarterBase<LiveResultRecommendPresenter> {};

DEFINE_FIELDS(LiveResultRecommendPresenter, _skipSettingToggle, _tab, _explainText, _tabNames, _contents)

std::vector<Zarodor::Scene::ModuleField> LiveResultRecommendPresenter::GetModuleFields() {
    return JoinModuleFields({_background}, LiveResultPresenterBase::GetModuleFields());
}

Task<> LiveResultRecommendPresenter::InitializeInternalAsync() {
    MusicSelectSaveData::LoadShared()->ResetAndSaveRecommend();
    // Entries with a song id of 0 do not count. If the list is empty or has no other entries, the
    // diamond tab is left out.
    const bool hasDiamonds =
        std::ranges::any_of(GetMusicsGroupedByCategory(*_data->LiveStartInfo->Charts.at(0)->Master),
                            [](auto& info) { return info.MusicId != 0; });
    const auto saved = RecommendSaveData::Load();
    std::vector<std::string> displayTabNames;
    int openTab = 0;
    // The position in _contents and _tabNames is the category, so both must follow the order of
    // the enum. A hidden content is skipped before its initialization and gets no tab.
    for (size_t i = 0; i < _contents.size(); ++i) {
        const bool isShown = hasDiamonds || RecommendCategory(i) != RecommendCategory::Diamond;
        _contents[i]->gameObject().SetActive(isShown);
        if (!isShown)
            continue;
        // The index counts the shown tabs, not the categories: after one hidden content, the next
        // shown one still gets 0. If the remembered tab is hidden, the first one opens.
        if (RecommendCategory(i) == saved.LastLookCategory)
            openTab = int(_displayContents.size());
        displayTabNames.push_back(_tabNames.at(i));
        _displayContents.push_back(_contents[i]);
        co_await _contents[i]->InitializeAsync(_commonModule, _data);
    }
    // The number received is a position in _displayContents, which is why that list must be filled
    // before.
    OnSelectChanged(_tab->Create(openTab, displayTabNames)).Subscribe([this](int tab) { Select(size_t(tab)); });
    _tab->gameObject().SetActive(_displayContents.size() > 1);

    // Set silently and before the handler is attached, so that showing the saved state neither
    // saves it again nor plays a sound.
    _skipSettingToggle->SetOnSilently(saved.IsSkipRecommend());
    _skipSettingToggle->OnChanged().Subscribe([](bool isOn) {
        SetSkipSetting(isOn);
        SoundPlayer::SE().Play(isOn ? OutgameSE::OK : OutgameSE::Cancel);
    });
    _commonModule->ToggleChartInfoView(false);
    _commonModule->HideScoreRank();
}

// The chosen content is activated before it renders its cells. The text is picked anew for each
// tab, as one may hold locked charts and the other none.
void LiveResultRecommendPresenter::Select(size_t tab) {
    using enum DefinedGameTextType;
    for (size_t i = 0; i < _displayContents.size(); ++i)
        _displayContents[i]->gameObject().SetActive(i == tab);
    RecommendContentBase& content = *_displayContents.at(tab);
    _explainText->SetText(ToText(content.ExistsLockChart ? RecommendChartUnlockText : SelectRecommendChartText));
    content.SelectContent();
}

void LiveResultRecommendPresenter::SetSkipSetting(bool isSkip) { RecommendSaveData::Load().SaveSkipDate(isSkip); }

Task<> LiveResultRecommendPresenter::FinishOpenAsync() {
    co_await TryAsync([this] { return LiveResultPresenterBase::FinishOpenAsync(); });
    co_await NextFrame(DestroyToken());
    _commonModule->ShowBackButtons(_data);
    co_await _commonModule->ShowNextAsync().Wait();
    // The tutorial locks come last, when the back and next buttons have been shown.
    co_await SetAllTutorialButtonsLockAsync();
    co_await RenderAllTutorialButtonsAsync();
}

} // namespace Zav

COMPONENT(Zav::RecommendContentBase)
COMPONENT(Zav::MusicRecommendContent)
COMPONENT(Zav::ObtainableDiamondMusicRecommendContent)
COMPONENT(Zav::LiveResultRecommendPresenter)
COMPONENT(Zav::LiveResultRecommendDebugStarter)
