/*
 * Passes the keyword on to the popup's subscribers when editing of the search field ends; the
 * reset button empties the field and publishes an empty keyword, so that the text and the search
 * stay in step.
 */
#include "client/scenes/club/customize/ClubItemSortFilterPopup.h"

#include "client/app/sound/SoundExtensions.h"
#include "client/ui/controls/ZavInputField.h"

COMPONENT(Zav::ClubItemSortFilterView)
COMPONENT(Zav::ClubItemSortFilterPopup)

namespace Zav {

void ClubItemSortFilterPopup::Awake() {
    Base::Awake();
    _searchField->OnEndEdit()
        .Subscribe([this](const std::string& keyword) { _onSearch.Publish(keyword); })
        .AddTo(*this);
    AddSE(_resetSearchButton->OnClick()).Subscribe([this] {
        SetKeyword("");
        _onSearch.Publish("");
    });
}

void ClubItemSortFilterPopup::SetKeyword(const std::string& keyword) { _searchField->SetText(keyword); }

} // namespace Zav
