/*
 * Runs the tools around a song list: the side windows, the layout toggles, the sort filter, the
 * search, the detail popup and the remembered scroll position. The set-up methods connect buttons
 * and streams, and player input then reaches the concrete list through UpdateList or SearchAsync.
 * The windows share one slot, _openWindow, and ShowWindow is where it changes, so at most one
 * window is open at a time. The scroll position outlives the module: it is kept per login and
 * handed to the next list that asks.
 */
#include "client/scenes/musicselect/SongListModule.h"

#include "client/app/AndroidBackKey.h"
#include "client/app/popups/Popup.h"
#include "client/app/sound/SoundExtensions.h"
#include "client/data/player/Player.h"
#include "client/scenes/musicselect/MusicSearch.h"
#include "client/scenes/musicselect/MusicSearchWindow.h"
#include "client/scenes/musicselect/MusicSelectTagView.h"
#include "client/ui/music/MusicDetailPopup.h"
#include "client/ui/music/MusicSelectParts.h"
#include "client/ui/sortfilter/SortFilterView.h"

namespace Zav {
namespace {

// One record for all lists, so keeping the position of one list replaces that of another.
PerLogin<std::pair<SongListPlace, float>> lastScrollPosition;

} // namespace

Task<> SongListModuleBase::OpenAsync() {
    // Runs beside the fade, which does not wait for the layout one frame later.
    Hold([this](Held) -> Task<> {
        co_await NextFrame(DestroyToken());
        _sortFilterWindow->SetLayout();
    }).Forget();
    return FadeModuleBase::OpenAsync();
}

Task<> SongListModuleBase::CloseAsync() {
    _preview.Cancel(); // the next screen plays its own music
    return FadeModuleBase::CloseAsync();
}

Task<> SongListModuleBase::OpenDetailPopupAsync(MusicMaster::Row music, DetailActions actions) {
    _shopSaveData.MarkAsChecked(music->Id);
    auto popup = co_await PopupCreator::CreateAsync<MusicDetailPopup>();
    // A changed favourite redraws the list without scrolling, so the player finds it where it was.
    popup->OnUpdateFavorite().Subscribe([this] { UpdateList(ListScroll::Stay); }).AddTo(*this);
    // The callback checks its pointer because a purchase may finish after the list has gone.
    const auto onBuy = [self = Ptr<SongListModuleBase>(this)] {
        if (self)
            self->UpdateList(ListScroll::ToSelection);
    };
    co_await popup->ShowAsync(music, onBuy, Player::Data()->Profile->Id, actions.onGift, actions.unlock);
}

// ---- the scroll position

void SongListModuleBase::KeepScrollPosition(const SongListPlace& place, float position) {
    *lastScrollPosition = {place, position};
}

std::optional<float> SongListModuleBase::TakeScrollPosition(const SongListPlace& place) {
    // The record is emptied even when the place differs, so a position is used at most once. The
    // check of place.list matters because an emptied record equals a default place: without it, a
    // caller with no grid would receive 0 and then scroll a null grid.
    const auto [lastPlace, position] = std::exchange(*lastScrollPosition, {});
    return place.list && place == lastPlace ? std::optional(position) : std::nullopt;
}

// ---- tools

void SongListModuleBase::SetUpWindows() {
    for (const auto& button : _openFilterButtons)
        button->OnClick().Subscribe([this] { ToggleWindow(_sortFilterWindow); });
    _openSearchButton->OnClick().Subscribe([this] { ToggleWindow(_searchWindow); });
    _openDisplayButton->OnClick().Subscribe([this] { ToggleWindow(_displayWindow); });
    for (const auto& button : {_closeFilterButton, _closeSearchButton, _closeDisplayButton})
        AddSE(button->OnClick(), OutgameSE::Cancel).Subscribe([this] { ShowWindow(nullptr); });
}

void SongListModuleBase::SetUpViewToggles(MusicSelectDisplayMode current, std::function<void(int)> choose) {
    // Keeps a stored mode within the toggles: with three of them, mode 5 selects index 2.
    ResetTogglesWithoutNotify(_viewToggles, std::clamp(int(current), 0, int(_viewToggles.size()) - 1));
    // Skip(1) drops the first value, which is the current toggle and not a choice. The choice is
    // stored before UpdateList, which then finds the new layout.
    OnSelectChanged(_viewToggles).Skip(1).Subscribe([this, choose](int index) {
        choose(index);
        UpdateList(ListScroll::ToSelection);
    });
}

void SongListModuleBase::SetUpSortFilter(std::shared_ptr<SortFilterModelBase> model,
                                         const Ptr<SortFilterControls>& panel,
                                         std::function<void(const SortFilterSetting&)> apply,
                                         std::function<void()> reset, std::function<std::string()> getOrderName) {
    panel->OnUpdateSetting().Subscribe(apply);
    panel->OnClickDefaultButton().Subscribe(reset);
    // StartWith renders the panel and the buttons at once, before any change. The lambda refers to
    // the model without owning it, as a shared pointer held by the model's own stream would keep
    // the model alive.
    model->OnUpdateSetting()
        .StartWith(model->CurrentSetting())
        .Subscribe([this, panel, getOrderName, &model = *model](const SortFilterSetting& setting) {
            panel->UpdateSetting(setting);
            for (const auto& button : _openFilterButtons)
                button->Render(model.IsFilterEnable(), getOrderName());
        })
        .AddTo(*this);
}

void SongListModuleBase::SetUpSearch(const MusicSearch& search, std::shared_ptr<IMusicSelectSaveData> saveData) {
    const auto findTag = [this](const std::string& tag) { SearchAsync("", tag).Forget(); };
    _searchWindow->Initialize(search.SelectedTag);
    _searchWindow->SetKeyword(search.SearchKeyword.Value());
    AddSE(_searchWindow->OnSearchKeyword()).Subscribe([this](const std::string& word) {
        SearchAsync(word, "").Forget();
    });
    AddSE(_searchWindow->OnSelectTag()).Subscribe(findTag);
    // A tag takes precedence over a keyword on the button; with both empty, the button is rendered
    // as inactive.
    Merge<std::string>({search.SearchKeyword, search.SelectedTag})
        .Subscribe([this, &search] {
            const std::string& tag = search.SelectedTag.Value();
            const std::string& value = tag.empty() ? search.SearchKeyword.Value() : tag;
            _openSearchButton->Render(!value.empty(), value);
        })
        .AddTo(*this);

    _tagViewContainer->SetActive(true);
    _tagView->Initialize(search.SelectedTag, std::move(saveData));
    _tagView->OnSelectTag().Subscribe(findTag);
    _tagView->OnHoldTag().Subscribe(
        [this](const MusicSelectTagView::HeldTag& held) { _tagView->ProcessReportAsync(held).Forget(); });
}

// ---- side windows

bool SongListModuleBase::IsSearchOpen() const { return _openWindow && _openWindow.Get() == _searchWindow.Get(); }

void SongListModuleBase::OfferFilter() {
    if (!_openWindow)
        ShowWindow(_sortFilterWindow);
}

void SongListModuleBase::ToggleWindow(Ptr<SlidingWindow> window) {
    // Pressing the button of the open window closes it, while the button of another window
    // switches to that one.
    const bool opens = window != _openWindow;
    SoundPlayer::SE().Play(opens ? OutgameSE::OK : OutgameSE::Cancel);
    ShowWindow(opens ? window : nullptr);
}

void SongListModuleBase::ShowWindow(Ptr<SlidingWindow> window) {
    if (window == _openWindow)
        return;
    // The slot already holds the new window when the old one closes, so IsSearchOpen answers for
    // the new one from here on, also inside OnOpenWindow.
    if (const auto previous = std::exchange(_openWindow, window))
        previous->Close();
    for (const auto& button : {_closeFilterButton, _closeSearchButton, _closeDisplayButton})
        button->gameObject().SetActive(false); // so that the back key no longer presses it
    // Switching from one window to another publishes true again, with no false in between.
    _openingFilterSubject.Publish(bool(window));
    if (!window)
        return;
    OnOpenWindow();
    window->Open();
    const Ptr<Button> close = window.Get() == _searchWindow.Get()    ? _closeSearchButton
                              : window.Get() == _displayWindow.Get() ? _closeDisplayButton
                                                                     : _closeFilterButton;
    close->gameObject().SetActive(true);
    AndroidBackKey::RegisterClickCallbackWhileShown(close);
}

} // namespace Zav
