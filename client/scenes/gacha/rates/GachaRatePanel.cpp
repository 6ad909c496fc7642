/*
 * Turns a tab of server odds into a header line and a list of rows. GeneratePanel joins the rarity
 * rates, flattens the card sections into one list, moves the featured cards to the front and
 * converts each entry to a row.
 */
#include "client/scenes/gacha/rates/GachaRatePanel.h"

#include "engine/core/Log.h"
#include "engine/core/Text.h"
#include "shared/masters/CardMaster.h"

COMPONENT(Zav::GachaRatePanel)

namespace Zav {

std::vector<int> GachaRatePanel::PickedCardIds() const {
    // Without a choice and without a gacha, this returns the empty choice.
    if (!_userPickedCards.empty() || !_gachaMaster)
        return _userPickedCards;
    return _gachaMaster->PickUpCardIds;
}

void GachaRatePanel::GeneratePanel(const GachaRateTab& tabInfo, GachaMaster::Row gachaMaster) {
    // Stored first, because PickedCardIds reads it further down.
    _gachaMaster = std::move(gachaMaster);
    std::vector<std::string> rarities;
    for (const auto& rarity : tabInfo.RarityRates)
        rarities.push_back(rarity.RarityName + "\u00A0:\u00A0" + rarity.Rate + "%"); // with non-breaking spaces
    _rateHeaderText->SetText(Join(rarities, "　　"));

    std::vector<GachaSingleCardRate> rates;
    for (const auto& section : tabInfo.LotteryCardSections)
        rates.insert(rates.end(), section.CardRates.begin(), section.CardRates.end());
    // Stable, so both groups keep the server's order. With card 7 featured, 3, 7, 5 becomes 7, 3,
    // 5.
    std::ranges::stable_partition(rates, [picked = PickedCardIds()](const GachaSingleCardRate& rate) {
        return std::ranges::count(picked, rate.CardMasterId) > 0;
    });

    std::vector<GachaMemberData> members;
    for (const auto& rate : rates) {
        // A missing rate stays blank instead of showing a lone percent sign.
        const std::string text = rate.RateNumber.empty() ? "" : rate.RateNumber + "%";
        // An alternative name wins even if the card exists, and its row has no title, rarity or
        // attribute.
        if (!rate.AltCardName.empty())
            members.emplace_back(rate.AltCardName, "", text, "", nullptr);
        else if (const auto card = CardMaster::GetOrDefault(rate.CardMasterId))
            members.emplace_back(*card, text);
        else
            Log::Warning(Format("the odds contain the unknown card {0}", rate.CardMasterId));
    }
    _manager->Initialize();
    _manager->DisplayList(std::move(members));
}

} // namespace Zav
