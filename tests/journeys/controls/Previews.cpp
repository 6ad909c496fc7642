/*
 * Fills sample sheets of controls and opens the popups for sorting and filtering. The components
 * do their work in Start, where they pass fixed values or rows of the master tables to the
 * controls of their sheet. In the song screen, the list and its cells share one integer with the
 * screen, the id of the chosen song, and a choice writes it and then refreshes the views. The
 * chart and card popups edit models built here, whose settings are saved nowhere.
 */
#include "client/api/DateTimeHelper.h"
#include "client/app/textures/TextureCache.h"
#include "client/app/textures/TextureExtensions.h"
#include "client/data/player/Player.h"
#include "client/ui/characters/EpisodeCharacterPopup.h"
#include "client/ui/controls/ArrowAttachedCarousel.h"
#include "client/ui/controls/CategoryCarousel.h"
#include "client/ui/controls/EventStorySelector.h"
#include "client/ui/controls/FlexibleHorizontalTextBox.h"
#include "client/ui/controls/Gauge.h"
#include "client/ui/controls/SlidingWindow.h"
#include "client/ui/controls/StockItemAmountChangeView.h"
#include "client/ui/controls/Tab.h"
#include "client/ui/lists/ExpandableVerticalListItem.h"
#include "client/ui/lists/SelectableList.h"
#include "client/ui/lists/StockItemOneLineView.h"
#include "client/ui/music/DifficultyLabel.h"
#include "client/ui/music/MedleyChartDifficultySelector.h"
#include "client/ui/music/ViewTypeToggles.h"
#include "client/ui/sortfilter/CardSortFilterPopUp.h"
#include "client/ui/sortfilter/CharacterFilterPopup.h"
#include "client/ui/sortfilter/ChartFilterItemHelper.h"
#include "client/ui/sortfilter/EventStoryFilter.h"
#include "client/ui/sortfilter/MusicSortFilterView.h"
#include "shared/masters/AttributeMaster.h"
#include "shared/masters/RarityMaster.h"
#include "tests/journeys/runner/Preview.h"

// The components of the sample sheets in this folder fill them with the sample game's data.
namespace Zav {
namespace {

// Songs without an Expert chart are left out, in the order of the master list. The vector is built
// anew at each call.
std::vector<MusicMaster::Row> GetSongs() {
    std::vector<MusicMaster::Row> songs;
    for (const auto& song : MusicMaster::GetList())
        if (ChartMaster::Get(song->Id, ChartDifficulty::Expert))
            songs.push_back(song);
    return songs;
}

// Shows one song of the list and marks it if it is the chosen one.
class SampleSongCell : public SelectableListItemViewBase<MusicMaster::Row, std::shared_ptr<int>> {
  public:
    void UpdateData(const MusicMaster::Row& song) override {
        _heading->SetText(song->Name);
        _caption->SetText(song->UnitName());
        // Compares with the id that the screen shares through the context. It is read only during
        // an update, so a new choice shows once the cells are updated again.
        _chosen->SetActive(song->Id == *Context());
        // The picture is not awaited: name, unit and mark are there at once, and the picture
        // follows when it has loaded.
        BindAsync(TextureCache::Instance().GetOrLoadAsync(song->GetTexturePath(DateTimeHelper::Now())), *_picture)
            .Forget();
    }

    MORE_FIELDS(SelectableListItemViewBase, _heading, _caption, _chosen, _picture)

  private:
    Ptr<Label> _heading, _caption;
    Ptr<GameObject> _chosen;
    Ptr<RawImage> _picture;
};

class SampleSongList
    : public SelectableVerticalGridListManager<SampleSongCell, MusicMaster::Row, std::shared_ptr<int>> {};

class SampleSongScreen : public Component {
  public:
    void Start() override {
        // The list receives the pointer, not the number, so it sees later choices without being
        // told of them.
        _list->Initialize(_chosenId);
        _list->OnSelected().Subscribe([this](const MusicMaster::Row& song) { Choose(*song); });
        // Tab 0 alone has songs; the other two set an empty list, which shows how the screen looks
        // without entries.
        OnSelectChanged(_tabs->Create({{"Songs", 0}, {"Favourites", 3}, {"History", 120}})).Subscribe([this](int tab) {
            _list->SetList(tab == 0 ? GetSongs() : std::vector<MusicMaster::Row>());
        });
        // Starts with the second song, and at() throws if there are fewer than two. The temporary
        // vector lives until Choose has returned, so the reference stays valid throughout.
        Choose(*GetSongs().at(1));
    }

    FIELDS(_tabs, _list, _title, _selector)

  private:
    // The id is written before the views are updated, because the cells compare themselves with it
    // while they update. It is written into the shared integer; a new pointer would leave the list
    // with the old one.
    void Choose(const MusicMaster& song) {
        *_chosenId = song.Id;
        _list->UpdateViews();
        _title->SetText(song.Name);
        _selector->SetData(*ChartMaster::Get(song.Id, ChartDifficulty::Hard));
    }

    Ptr<Tab> _tabs;
    Ptr<SampleSongList> _list;
    Ptr<Label> _title;
    Ptr<ChartDifficultySelector> _selector;
    // Created together with the screen, so it exists before Start hands it on. It holds 0 until
    // the first choice.
    std::shared_ptr<int> _chosenId = std::make_shared<int>();
};

class SamplePages : public ArrowAttachedCarousel<std::string> {};

// Adds nothing of its own when it gets data or is expanded; the expansion has no loading to wait
// for.
class SampleQuestion : public ExpandableVerticalListItemViewBase<int> {
  public:
    void UpdateData(const int&) override {}

  protected:
    Task<> SetExpandDataAsync() override { return Done(); }
};

// The controls are looked up by type below this object and used without a check, so the sheet must
// contain one of each kind named in Start.
class SampleControls : public Component {
  public:
    void Start() override {
        GetComponentInChildren<SamplePages>()->SetData({"First page", "Second page", "Third page"});
        // Materials alone has a callback, which returns true at each call; the other two
        // categories pass none.
        GetComponentInChildren<ShopCategoryCarousel>()->SetData(
            {{"Tickets", nullptr}, {"Materials", [] { return true; }}, {"Songs", nullptr}});
        GetComponentInChildren<StockItemOneLineView>()->Render({StockMaster::FreeDiamondId, StockMaster::CoinId}, true);
        GetComponentInChildren<StockItemAmountChangeView>()->Render(*StockMaster::Get(StockMaster::CoinId), 1200, 900);
        GetComponentInChildren<FlexibleHorizontalTextBox>()->SetText("Grows with its text");
        GetComponentInChildren<EventStorySelector>()->Initialize(std::make_shared<EventMaster>(), 0);
        const auto gauge = GetComponentInChildren<GaugeMilestone>();
        // The fill of 0.6 lies beyond the milestones at 0.25 and 0.5 and short of the one at 0.75,
        // so both reached and open milestones can be seen.
        gauge->Initialize(std::vector{0.25f, 0.5f, 0.75f});
        gauge->SetFillAmount(0.6f);
        const auto window = GetComponentInChildren<SlidingWindow>();
        // The handle is captured by value, because the local variable is gone by the time the
        // button is pushed.
        window->OnPushOpenButton().Subscribe([window] { window->Toggle(); });
    }
};

class SampleSongControls : public Component {
  public:
    void Start() override {
        // Takes the first four songs at most; with fewer songs the selector gets fewer models.
        std::vector<std::shared_ptr<DifficultySelectModel>> models;
        for (const auto& song : GetSongs())
            if (models.size() < 4)
                models.push_back(std::make_shared<DifficultySelectModel>(song->Id, ChartDifficulty::Normal));
        GetComponentInChildren<MedleyChartDifficultySelector>()->InitializeAsync(models, false).Forget();
        GetComponentInChildren<AllDifficultyView>()->SetData(*GetSongs().front());
        GetComponentInChildren<ClearToggles>()->Initialize(true);
        GetComponentInChildren<ComboRankToggles>()->Initialize(true);
        // One counter supplies the combo, clear and score ranks of each view, so the views run
        // through the ranks in step. Views 0 to 2 show the combo as a rank, those from 3 on as a
        // full combo.
        for (int rank = 0; const auto& view : _ranks) {
            view->UpdateData(ComboRank(rank), ClearRank(rank), ScoreRank(rank), rank, ScoreViewType::Score,
                             ClearViewType::Status, rank < 3 ? ComboRankViewType::Rank : ComboRankViewType::FullCombo);
            ++rank;
        }
    }

    FIELDS(_ranks)

  private:
    std::vector<Ptr<ClearInfoView>> _ranks;
};

// Stands in where a model asks for its saved settings. Save does nothing, so choices made in a
// preview are not stored through it.
struct UnsavedSetting : ISortFilterSaveData {
    void Save() const override {}
};

class SampleChartModel final : public SortFilterModel<std::shared_ptr<ChartModel>> {
  public:
    SampleChartModel() {
        using Helper = ChartFilterItemHelper;
        std::vector<Helper::Chart> charts;
        for (const auto& chart : ChartMaster::GetList())
            charts.push_back(ChartModel::Create(chart));
        // All the sort types get the same key, the level of the chart, so changing the type does
        // not change the order.
        const auto sorts = SortItem<Helper::Chart>::CreateItems<MusicSortType>(
            [](MusicSortType) { return [](const Helper::Chart& chart) { return chart->Master->Level; }; });
        // The last list has entries for three of the seven filters: none for category and unit,
        // and a selection in the third place, that of the difficulty.
        Initialize(charts, std::make_shared<UnsavedSetting>(), sorts,
                   {Helper::CategoryFilterItem(), Helper::UnitFilterItem(charts),
                    Helper::GetChartDifficultyFilterItem(true), Helper::ClearRankFilterItem(),
                    Helper::FavoriteFilterItem(), Helper::OwnedFilterItem(),
                    Helper::ObtainDiamondWithAchievementTypeFilterItem()},
                   {std::nullopt, std::nullopt, FilterSelection{0}});
    }
};

/// Shows the decorated kinds of check boxes.
class SampleCardModel final : public SortFilterModel<std::shared_ptr<Card>> {
  public:
    // The model gets no cards at all, and each filter accepts whatever it is given, so the check
    // boxes can be pressed but have nothing to narrow down.
    SampleCardModel() {
        const auto any = [](const std::shared_ptr<Card>&) { return true; };
        // The groups are filled by index below, rarity, unit and attribute in this order; a
        // further kind needs a larger size here.
        std::vector<FilterGroup<std::shared_ptr<Card>>> groups(3);
        for (const auto& rarity : RarityMaster::GetList())
            groups[0].push_back({std::to_string(rarity->Id), any});
        for (const auto& unit : UnitMaster::GetList())
            groups[1].push_back({unit->Name, any});
        for (const auto& attribute : AttributeMaster::GetList())
            groups[2].push_back({attribute->Name, any});
        // The predicate serves as the sort key too. It yields true for any card, so no type would
        // put one card before another.
        Initialize({}, std::make_shared<UnsavedSetting>(),
                   SortItem<std::shared_ptr<Card>>::CreateItems<CardParameterType>([&](auto) { return any; }), groups);
    }
};

// Gives the generic popup its type arguments and its template path, so that the creator can make
// it by type alone.
class SampleChartPopup
    : public SortFilterPopup<MusicSortFilterView, MusicFilterType, MusicSortType, std::shared_ptr<ChartModel>> {
  public:
    static constexpr std::string_view TemplatePath = "ui/sortfilter/SortFilterView";
};

} // namespace

PREVIEW(MusicSortFilterView) {
    const auto popup = co_await PopupCreator::CreateAsync<SampleChartPopup>();
    co_await popup->EditAsync(std::make_shared<SampleChartModel>());
}

PREVIEW(CardSortFilterPanel) {
    const auto popup = co_await PopupCreator::CreateAsync<CardSortFilterPopUp>();
    co_await popup->EditAsync(std::make_shared<SampleCardModel>());
}

PREVIEW(EventStoryFilterPopup) {
    const auto popup = co_await PopupCreator::CreateAsync<EventStoryFilterPopup>();
    // The model gets an empty list, so the popup opens without any story to filter.
    co_await popup->EditAsync(std::make_shared<EventStoryFilterModel>(std::vector<EventStorySelectModel>()));
}

PREVIEW(CharacterFilterPopup) {
    const auto popup = co_await PopupCreator::CreateAsync<CharacterFilterPopup>();
    popup->InitializeOthersToggle(true);
    co_await popup->ShowAsync(std::make_shared<CharacterFilterModel>(true), true);
}

PREVIEW(EpisodeCharacterPopup) {
    std::vector<int> ids;
    // Flattens the groups of the character filter into one list of ids.
    for (const auto& group : CharacterFilterModel::GetAllFilterItems())
        for (const auto& item : group)
            ids.push_back(item.ItemData->Id);
    // Drops the last id, so the popup does not get the complete list. There must be at least one
    // id, as pop_back on an empty vector is undefined.
    ids.pop_back();
    const auto popup = co_await PopupCreator::CreateAsync<EpisodeCharacterPopup>();
    co_await popup->ShowAsync(ids);
}

} // namespace Zav

// These lines stand outside the namespace, hence the full names. Each component class above has
// one, while the models and the setting have none.
COMPONENT(Zav::SampleSongCell)
COMPONENT(Zav::SampleSongList)
COMPONENT(Zav::SampleSongScreen)
COMPONENT(Zav::SamplePages)
COMPONENT(Zav::SampleQuestion)
COMPONENT(Zav::SampleControls)
COMPONENT(Zav::SampleSongControls)
COMPONENT(Zav::SampleChartPopup)
