// Slots of a deck of the board game, and the questions about it.
#include "client/app/popups/ShowPopup.h"
#include "client/data/player/Player.h"
#include "client/scenes/sugoroku/deck/SugorokuDeckPopups.h"
#include "client/scenes/sugoroku/deck/SugorokuMapSelectListView.h"
#include "client/scenes/sugoroku/deck/SugorokuMemberEditCell.h"
#include "engine/scene/Template.h"
#include "tests/journeys/runner/Preview.h"

namespace Zav {

/// A grown main member, a support member, an empty slot and a locked one.
PREVIEW(SugorokuDeckSlots) {
    auto slot = co_await Template::LoadAsync<SugorokuMemberEditCell>("scenes/sugoroku/deck/MemberEditCell");
    for (int i = 0; i < 4; ++i) {
        auto& cell = slot->Instantiate<SugorokuMemberEditCell>(&Preview::Stage());
        cell.transform().SetLocalPosition({float(i) * 448 - 672, 0});
        const auto card = i < 2 ? Card::CreatePerfectCard(i == 0 ? 70001 : 30002) : nullptr;
        if (i == 0)
            card->SugorokuUpdateParameter = SugorokuCardUpdateParameter{.TotalValueUpRate = 3000, .TotalValue = 80000};
        cell.SetData(card, i, i == 0, i == 3, true);
    }
}

PREVIEW(SugorokuConversion) {
    SugorokuDeckModel::Members members;
    for (const int id : {70001, 50001, 30001, 80002})
        members.push_back({0, Card::CreatePerfectCard(id)});
    for (const bool isApproval : {false, true})
        co_await SugorokuConvertConfirmPopup::ShowConfirmPopupAsync(members, isApproval);
    co_await SugorokuConvertResultPopup::ShowResultPopupAsync();
}
PREVIEW(SugorokuLimitReached) {
    SugorokuDeckModel::Members members;
    for (const int id : {70001, 50001, 30001})
        members.push_back({0, Card::CreatePerfectCard(id)});
    co_await ShowPopupAsync<SugorokuReachLimitMemberConfirmPopup>(members);
}
/// No map of the sample content excludes so many.
PREVIEW(SugorokuExcludedCharacters) {
    co_await ShowPopupAsync<SugorokuConstrainedCharacterConfirmPopup>(std::vector{1, 2, 3, 4, 5});
}

} // namespace Zav
