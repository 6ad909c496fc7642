/*
 * Shows stamps in a paged carousel and provides the tabs that choose what it contains. The
 * carousel keeps the selection, the favourite marks and the button state itself, and each setter
 * stores its value and refreshes. `Fill` then writes that state into whichever page cell is being
 * shown, and taps from all pages are merged into one stream.
 */
#include "client/ui/stamps/StampCarousel.h"

#include "client/app/textures/TextureCache.h"
#include "client/app/textures/TextureExtensions.h"
#include "shared/DefinedGameTextType.h"

COMPONENT(Zav::StampIcon)
COMPONENT(Zav::StampGridView)
COMPONENT(Zav::StampCarouselCell)
COMPONENT(Zav::StampCarousel)
COMPONENT(Zav::StampTab)

namespace Zav {

void StampIcon::SetData(const StampMaster::Row& stamp) {
    FavoriteGridCell::SetData(stamp);
    const bool isEmpty = !stamp || stamp->Id < 1;
    _emptyImage->gameObject().SetActive(isEmpty);
    _stampImage->gameObject().SetActive(!isEmpty);
    // An empty slot has no row or no valid id, so nothing is loaded for it.
    if (!isEmpty)
        BindAsync(TextureCache::Instance().GetOrLoadAsync(stamp->GetTexturePath()), *_stampImage, DestroyToken())
            .Forget();
}

void StampCarousel::SetData(std::vector<Stamps> pages) {
    // Cleared before the pages are replaced, so that no new page is filled with the old selection.
    _selected = nullptr;
    ArrowAttachedCarousel::SetData(std::move(pages));
}

void StampCarousel::SelectData(StampMaster::Row stamp) {
    _selected = std::move(stamp);
    Refresh();
}

void StampCarousel::SetFavoriteSettingStamps(Stamps stamps) {
    _favorites = std::move(stamps);
    Refresh();
}

void StampCarousel::SetButtonInteractable(bool value) {
    _isInteractable = value;
    Refresh();
}

void StampCarousel::Fill(ReelCellBase& cell, int index) {
    const Ptr<StampCarouselCell> page = static_cast<StampCarouselCell&>(cell);
    // Cells are reused for different pages. Each is subscribed to only the first time it is seen;
    // otherwise one tap would be published several times.
    if (std::ranges::find(_connectedCells, page) == _connectedCells.end()) {
        _connectedCells.push_back(page);
        page->OnSelect().Subscribe([this](const StampMaster::Row& stamp) { _onSetData.Publish(stamp); });
    }
    page->UpdateContent(Items()[size_t(index)]);
    // The marks are applied after the content, on every fill, because a reused cell still carries
    // those of its former page.
    page->GridView().Select(_selected);
    page->GridView().SetFavoriteSettingIcons(_favorites);
    page->GridView().SetButtonInteractable(_isInteractable);
}

Stream<StampTabCategory> StampTab::OnSelectChanged(StampTabCategory defaultCategory) {
    _toggles = _tab->Create<StampTabCategory>();
    ResetToggles(_toggles, int(defaultCategory));
    // The label is captured instead of `this`, so the stream does not depend on the tab component.
    // The index of a toggle doubles as the value of its category.
    return Zav::OnSelectChanged(_toggles).Select([message = _emptyMessage](int index) {
        const auto category = StampTabCategory(index);
        using Text = DefinedGameTextType;
        const Text things = category == StampTabCategory::Favorites ? Text::FavoriteStamps
                            : category == StampTabCategory::History ? Text::History
                                                                    : Text::Stamps;
        message->SetText(Format(Text::HasNoItems, ToText(things)));
        return category;
    });
}

} // namespace Zav
