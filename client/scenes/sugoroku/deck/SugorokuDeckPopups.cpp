/*
 * Asks the player to confirm steps of the deck editing and tells the results. The plain messages
 * are built from texts alone, while two popups with their own layout fill it with card icons and
 * then leave the question to SugorokuHelper::AskAsync.
 */
#include "client/scenes/sugoroku/deck/SugorokuDeckPopups.h"

#include "shared/masters/CardMaster.h"
#include "shared/masters/StockMaster.h"

COMPONENT(Zav::SugorokuReachLimitMemberConfirmPopup)
COMPONENT(Zav::SugorokuUseDeckConfirmPopup)

namespace Zav {
namespace {

using Text = DefinedGameTextType;

// The prototype serves only as a pattern, so its copy is switched on here. The icon fills itself
// in without being awaited, and the popup does not wait for its picture.
void AddIcon(const CardIcon& prototype, Transform& parent, const SugorokuSelectMember& member) {
    CardIcon& icon = Copy(prototype, &parent);
    icon.gameObject().SetActive(true);
    icon.SetDataAsync(member.SelectedCard, CardIcon::Settings::NoDetail).Forget();
}

} // namespace

// Every member needs a card, since the name is read without a check; lists from
// HasGrowthParamterMembers fulfil this. The names appear one per line, then the question, then the
// description. Only the title and the question differ between the two rounds.
Task<bool> SugorokuConvertConfirmPopup::ShowConfirmPopupAsync(SugorokuDeckModel::Members members, bool isApproval) {
    std::string names;
    for (const auto& member : members)
        names += member.SelectedCard->Master()->GetCardAndCharacterName() + "\n";
    return Popup(isApproval ? Text::SugorokuConvertApproveTitle : Text::SugorokuConvertConfirmTitle)
        .ShowOkCancelPopupAsync(
            names + "\n" + ToText(isApproval ? Text::SugorokuConvertApprovalText : Text::SugorokuConvertConfirmText) +
            "\n" + ToText(Text::SugorokuConvertDescriptionText));
}

Task<> SugorokuConvertResultPopup::ShowResultPopupAsync() {
    return Popup(Text::SugorokuFinishConvertTitle).ShowOkPopupAsync(Text::SugorokuConvertResultText, Text::Close);
}

Task<> SugorokuNotValidTermPopup::ShowPopupAsync() {
    return Popup(Text::SugorokuNotValidTermTitle).ShowOkPopupAsync(Text::SugorokuNotValidTermText, Text::Close);
}

// The flag chooses the message only; the title and the buttons stay the same.
Task<bool> SugorokuSupportEmptyConfirmPopup::ShowConfirmPopupAsync(bool isResetActionCard) {
    return Popup(Text::SugorokuFreeSlotTitle)
        .ShowOkCancelPopupAsync(isResetActionCard ? Text::SugorokuSupportAllEmptyAndUseItemMessage
                                                  : Text::SugorokuFreeSlotText);
}

Task<bool> SugorokuReachLimitMemberConfirmPopup::ShowAsync(SugorokuDeckModel::Members mainMembers) {
    SetTitle(Text::SugorokuReachLimitMemberTitle);
    _text->SetText(ToText(Text::SugorokuReachLimitMemberText));
    // The copies go next to the prototype, so they share its parent and the layout there.
    for (const auto& member : mainMembers)
        AddIcon(*_cardIcon, *_cardIcon->transform().Parent(), member);
    return SugorokuHelper::AskAsync(*this);
}

// Shows the deck in two groups and asks whether to use it. With an item the question names the
// item and the name of the map is hidden; without one the map is shown and the general question is
// used.
Task<bool> SugorokuUseDeckConfirmPopup::ShowAsync(std::shared_ptr<SugorokuDeckModel> model,
                                                  std::optional<int> useItemId) {
    SetTitle(Text::SugorokuUseDeckConfirmTitle);
    bool hasSupport = false;
    for (const auto& member : model->MainDeck())
        if (member.SelectedCard)
            AddIcon(*_cardIcon, _mainCardParent->transform(), member);
    for (const auto& member : model->SupportDeck())
        if (member.SelectedCard) {
            AddIcon(*_cardIcon, _supportCardParent->transform(), member);
            hasSupport = true;
        }
    // Either the support icons or the text for an empty support deck is visible, never both.
    _supportCardParent->SetActive(hasSupport);
    _emptySupportText->gameObject().SetActive(!hasSupport);
    _emptySupportText->SetText(ToText(Text::SugorokuEmptySupportText));

    // A map that is not found leaves the name blank instead of stopping the popup.
    const auto map = SugorokuMapMaster::GetOrDefault(model->MapId());
    _mapName->gameObject().SetActive(!useItemId);
    _mapName->SetText(map ? map->MapName : "");
    // Without an item this looks up 0, and the result is not used, because the text below then
    // takes its other branch.
    const auto stock = StockMaster::GetOrDefault(useItemId.value_or(0));
    _confirmText->SetText(useItemId ? Format(Text::EditDeckByUseConfirm, stock ? stock->Name : "")
                                    : ToText(Text::SugorokuUseDeckConfirmText));
    return SugorokuHelper::AskAsync(*this);
}

} // namespace Zav
