// Slots of a deck of the board game.
#include "client/data/player/Player.h"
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

} // namespace Zav
