#include "client/scenes/challenges/championship/popups/ChampionshipEntryPopup.h"

#include "client/api/ApiClient.h"
#include "client/api/DateTimeHelper.h"
#include "client/app/links/CustomHrefCommand.h"
#include "client/app/popups/Popup.h"
#include "client/app/sound/SoundExtensions.h"
#include "engine/device/Clipboard.h"
#include "shared/services/IChampionshipService.h"

COMPONENT(Zav::ChampionshipEntryPopup)

namespace Zav {

using Text = DefinedGameTextType;

Task<> ChampionshipEntryPopup::ShowAsync(ChampionshipMaster::Row master) {
    SetTitle(Format(Text::EntryTo, master->Name));
    const std::string token = co_await ApiClient::Create<IChampionshipService>().GetEntryTokenAsync(master->Id);
    _entryIdText->SetText(token);
    _entryDescriptionText->SetText(master->EntryDescription);
    _toEntryConfirmText->SetText(Format(Text::EntryToConfirm, master->Name));
    _entryTermText->SetText(Format(
        Text::EntryTerm, DateTimeHelper::ToStringEN(master->EndDate, ToText(Text::ChampionshipEntryTermFormat))));
    AddSE(_tokenCopyButton->OnClick()).Subscribe([token] {
        Clipboard::SetText(token);
        Popup().ShowOkPopupAsync(Text::Copied).Forget();
    });
    co_await AddCloseButtonAsync();
    const auto page = co_await AddCloseButtonAsync(Text::EntryPage, true);
    page->Button().OnClick().Subscribe([master] { CustomHrefCommand::Execute("external:" + master->EntryURL); });
    co_await ShowAsync();
    co_await WaitHideAsync();
}

} // namespace Zav
