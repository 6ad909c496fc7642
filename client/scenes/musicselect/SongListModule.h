#pragma once
#include "client/app/screens/FadeModuleBase.h"
#include "client/data/music/MusicShopSaveData.h"
#include "client/scenes/musicselect/MusicPreviewPlayer.h"
#include "client/scenes/musicselect/SongListViews.h"
#include "client/ui/sortfilter/SortFilterModel.h"

namespace Zav {

class MusicSearch;
class MusicSearchWindow;
class MusicSelectTagView;
class MusicSelectToggleButton;
class MusicSortFilterWindow;
class SlidingWindow;
class SortFilterControls;

/// Where a song list was left.
struct SongListPlace {
    const std::type_info* list = nullptr;
    int selectedId = 0, count = 0;
    MusicSelectDisplayMode displayMode{};

    bool operator==(const SongListPlace&) const = default;
};

/// The tools around a song list, whatever its entries are: the windows at its side, the tags of the selected song, and
/// its preview.
class SongListModuleBase : public FadeModuleBase {
  public:
    Task<> OpenAsync() override;
    Task<> CloseAsync() override;

    /// Publishes true when a side window starts to open, and false when it starts to close.
    const Stream<bool>& OnOpeningFilter() const { return _openingFilterSubject; }

    MORE_FIELDS(FadeModuleBase, _viewToggles, _sortFilterWindow, _searchWindow, _tagView, _tagViewContainer,
                _displayWindow, _openFilterButtons, _openSearchButton, _openDisplayButton, _closeFilterButton,
                _closeSearchButton, _closeDisplayButton)

  protected:
    /// What the details of a song offer beside buying it.
    struct DetailActions {
        std::function<void()> onGift;
        std::pair<std::string, std::function<void()>> unlock;
    };

    /// Shows the list anew, with its selection.
    virtual void UpdateList(ListScroll scroll) = 0;
    /// Runs a search that the player has asked for, by a word or by a tag.
    virtual Task<> SearchAsync(std::string keyword, std::string tag) = 0;
    /// Runs before a side window opens.
    virtual void OnOpenWindow() {}

    /// Connects the buttons that open and close the windows.
    void SetUpWindows();
    /// `choose` stores the layout that the player has chosen.
    void SetUpViewToggles(MusicSelectDisplayMode current, std::function<void(int)> choose);
    /// Connects the panel, which already shows the model. `apply` changes the setting to one that the player chose, and
    /// `reset` to the default.
    void SetUpSortFilter(std::shared_ptr<SortFilterModelBase> model, const Ptr<SortFilterControls>& panel,
                         std::function<void(const SortFilterSetting&)> apply, std::function<void()> reset,
                         std::function<std::string()> getOrderName);
    void SetUpSearch(const MusicSearch& search, std::shared_ptr<IMusicSelectSaveData> saveData);

    /// Opens a side window and closes the other one; null closes both.
    void ShowWindow(Ptr<SlidingWindow> window);
    void ToggleWindow(Ptr<SlidingWindow> window);
    bool IsSearchOpen() const;
    /// Opens the filter of a list that has become empty, unless the player is changing it or searching.
    void OfferFilter();

    /// Completes when the popup is open.
    Task<> OpenDetailPopupAsync(MusicMaster::Row music, DetailActions actions);
    static void KeepScrollPosition(const SongListPlace& place, float position);
    /// Forgets the last position, and returns it if it belongs to the same place.
    static std::optional<float> TakeScrollPosition(const SongListPlace& place);

    Toggles _viewToggles;
    Ptr<MusicSortFilterWindow> _sortFilterWindow;
    Ptr<MusicSearchWindow> _searchWindow;
    Ptr<MusicSelectTagView> _tagView;
    Ptr<GameObject> _tagViewContainer;
    Ptr<SlidingWindow> _displayWindow;
    std::vector<Ptr<MusicSelectToggleButton>> _openFilterButtons;
    Ptr<MusicSelectToggleButton> _openSearchButton;
    Ptr<Button> _openDisplayButton, _closeFilterButton, _closeSearchButton, _closeDisplayButton;

    MusicShopSaveData _shopSaveData;
    MusicPreviewPlayer _preview{*this};

  private:
    Ptr<SlidingWindow> _openWindow;
    Subject<bool> _openingFilterSubject;
};

/// The same with the list itself, which is shown in one of three views.
template <class TCarousel, class TGridView> class SongListModule : public SongListModuleBase {
  public:
    using Entry = typename TGridView::Entry;

    /// Call before covering or leaving the list. If the list later opens with the same entry, this scroll position is
    /// restored.
    void StopScroll() {
        if (const auto* grid = dynamic_cast<TGridView*>(&CurrentView()))
            KeepScrollPosition(PlaceOf(*grid), grid->GetContentPosition());
        else
            _carouselView->StopScroll();
    }

    MORE_FIELDS(SongListModuleBase, _carouselView, _gridView, _oneLineGridView)

  protected:
    using View = ISongListView<Entry>;

    virtual MusicSelectDisplayMode DisplayMode() const = 0;
    /// The stored selection.
    virtual int SelectedId() const = 0;
    /// Selects an entry of the list, and shows it.
    virtual void SelectEntry(Entry entry, ListScroll scroll) = 0;

    std::array<View*, 3> Views() const { return {_carouselView.Get(), _gridView.Get(), _oneLineGridView.Get()}; }
    View& CurrentView() const { return *Views()[std::min(size_t(DisplayMode()), Views().size() - 1)]; }
    void ActivateCurrentView() {
        for (View* view : Views())
            view->SceneObject().SetActive(view == &CurrentView());
    }
    void ShowSelection(Entry entry, ListScroll scroll) {
        if (&CurrentView() == Views().front())
            _carouselView->Select(entry);
        SelectEntry(std::move(entry), scroll);
    }
    void RestoreScrollPosition() {
        auto* grid = dynamic_cast<TGridView*>(&CurrentView());
        if (const auto position = TakeScrollPosition(grid ? PlaceOf(*grid) : SongListPlace()))
            grid->ScrollTo(*position, {});
    }

    Ptr<TCarousel> _carouselView;
    Ptr<TGridView> _gridView, _oneLineGridView;

  private:
    SongListPlace PlaceOf(const TGridView& grid) const {
        return {&typeid(*this), SelectedId(), grid.DataList().Count(), DisplayMode()};
    }
};

} // namespace Zav
