#include "shared/events/SugorokuDeckPower.h"

#include "framework/extensions/CollectionExtensions.h"
#include "shared/masters/SugorokuMasters.h"
#include "shared/player/ClubItemRecommender.h"

namespace Shared {

DeckParameterDetail GetSugorokuDeckPower(const UserResponse& player, const std::vector<std::shared_ptr<Card>>& cards,
                                         OrderedMap<int, int>& clubItems, SugorokuDeckLimits limits) {
    std::vector<std::shared_ptr<Card>> main;
    std::vector<DeckMember> members;
    for (size_t slot = 0; slot < cards.size(); ++slot) {
        if (!cards[slot])
            continue;
        const bool isSupport = slot >= SugorokuConsts::MainMemberMustCount;
        members.push_back({cards[slot], cards[slot]->GetParameters(player), isSupport});
        if (!isSupport)
            main.push_back(cards[slot]);
    }
    ClubItemRecommender::Calculate(player, main, clubItems);
    std::vector<ClubItemDetailMaster::Row> details;
    if (!limits.ForbidsClubItems)
        for (const auto& [spot, id] : clubItems)
            if (const auto item = Zarodor::Extensions::GetOrDefault(player.Inventory.ClubItems, id))
                if (auto detail = item->GetDetail())
                    details.push_back(std::move(detail));
    return {members, details, nullptr, nullptr, !limits.ForbidsPassiveSkills, CountSympathyCards(player)};
}

} // namespace Shared
