/*
 * Flattens the sections of a draw table into one list of cards, in section order, and passes it to
 * the list manager.
 */
#include "client/scenes/gacha/remaster/RemasterGachaSelectableMemberPanel.h"

#include "client/scenes/gacha/rates/GachaMemberList.h"
#include "shared/masters/CardMaster.h"

COMPONENT(Zav::RemasterGachaSelectableMemberPanel)

namespace Zav {

void RemasterGachaSelectableMemberPanel::Initialize(const std::vector<GachaSingleCardRatesSection>& sections) {
    std::vector<GachaMemberData> members;
    // Ids without a card row are skipped, so the list can be shorter than the table.
    for (const auto& section : sections)
        for (const auto& rate : section.CardRates)
            if (const auto card = CardMaster::GetOrDefault(rate.CardMasterId))
                members.emplace_back(*card, "");
    _manager->Initialize();
    _manager->DisplayList(std::move(members));
}

} // namespace Zav
