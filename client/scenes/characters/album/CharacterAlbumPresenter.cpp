/*
 * Fills the album screen of one character and keeps it in step with the chosen tab and the sort
 * and filter settings. The illustrations are collected once and split into two models; tab changes
 * and setting updates both redraw the list from the model that AlbumTab selects. Tab and scroll
 * position live in the context, so a later screen given the same context starts from them.
 */
#include "client/scenes/characters/album/CharacterAlbumPresenter.h"

#include "client/app/extensions/UIEventExtensions.h"
#include "client/app/sound/SoundExtensions.h"
#include "client/scenes/characters/album/CharacterAlbumListView.h"
#include "client/ui/characters/UnitLive2DSelectSceneBase.h"
#include "client/ui/controls/Tab.h"
#include "client/ui/lists/ScrollPositionMemory.h"
#include "client/ui/sortfilter/SortFilterButtonView.h"

namespace Zav {

Task<> CharacterAlbumPresenter::InitializeInternalAsync() {
    const CharacterMaster::Row& character = _context->Character;
    _titleHeaderModule->UpdateData(character->FullName, DefinedGameTextType::Album);
    _backgroundView->SetData(*character);

    const auto album = CharacterAlbumCards::Collect(character->CharacterId());
    _listView->Initialize(album.GetUnlockedCount(), album.GetCount());
    // The order must match the tab labels below: index 0 is Normal, index 1 is Premium.
    const std::array models{std::make_shared<CharacterAlbumListModel>(album.Normal),
                            std::make_shared<CharacterAlbumListModel>(album.Premium)};
    // Looks up the model at each call, so the handlers below follow later tab changes. Its copies
    // of the shared pointers keep the models alive after this method returns.
    const auto current = [models, context = _context] { return models.at(size_t(context->AlbumTab)); };
    const auto showSetting = [this, current] {
        const SortFilterSetting& setting = current()->CurrentSetting();
        _sortFilterButtonView->SetButtonTexts(CharacterAlbumCardSortType(setting.SortType()), setting.SortDirection(),
                                              current()->IsFilterEnable());
    };
    for (const auto& model : models)
        model->OnUpdateSetting()
            .Subscribe([this, current, showSetting] {
                _listView->SetList(current()->CurrentFilteredData());
                showSetting();
            })
            .AddTo(*this);
    AddSE(_sortFilterButtonView->OnClickSortDirectionButton()).Subscribe([current] {
        current()->ToggleSortDirection();
    });
    SetShowPopup<CharacterAlbumSortFilterPopup>(
        AddSE(_sortFilterButtonView->OnClickSortTypeButton()),
        [current](CharacterAlbumSortFilterPopup& popup) { return popup.EditAsync(current()); });

    const Toggles tabs =
        _tab->Create({ToText(DefinedGameTextType::NormalCard), ToText(DefinedGameTextType::PremiumCard)});
    ResetToggles(tabs, _context->AlbumTab);
    const auto showTab = ScrollToggleExtensions::Bind(tabs, *_listView);
    OnSelectChanged(tabs)
        .Subscribe([=, context = _context](int index) {
            // Must come before showTab, because current() reads AlbumTab; otherwise the list would
            // show the cards of the previous tab.
            context->AlbumTab = index;
            showTab(current()->CurrentFilteredData(), index);
            showSetting();
        })
        .AddTo(*this);
    _listView->ScrollTo(_context->AlbumPosition, {});
    return Done();
}

Task<> CharacterAlbumPresenter::CloseAsync() {
    co_await CharacterSceneBase::CloseAsync();
    // InitializeInternalAsync scrolls to this position when the album is opened again with the
    // same context.
    _context->AlbumPosition = _listView->GetContentPosition();
}

class CharacterAlbumDebugStarter : public CharacterDebugStarterBase<CharacterAlbumPresenter> {};

} // namespace Zav

COMPONENT(Zav::CharacterAlbumPresenter)
COMPONENT(Zav::CharacterAlbumDebugStarter)
