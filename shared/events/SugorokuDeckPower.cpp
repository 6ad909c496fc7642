/*
 * Computes the power of a board-game deck and decides whether the deck may play under a live's
 * handicaps. The power follows from the cards by slot, the club items and the handicaps in force.
 * GetSugorokuVersusPower can then cap it at the opponent's total, while CanSugorokuDeckPlay takes
 * a power as an argument and does not compute one. A handicap has an effect only while its
 * IsSelected is set.
 */
#include "shared/events/SugorokuDeckPower.h"

#include "framework/extensions/CollectionExtensions.h"
#include "shared/masters/CardMaster.h"
#include "shared/masters/SugorokuHandicapMaster.h"
#include "shared/masters/SugorokuMasters.h"
#include "shared/masters/UnitMaster.h"
#include "shared/player/ClubItemRecommender.h"

namespace Shared {

// The result points into the caller's vector, so it is valid only until that vector changes.
const VersusHandicap* FindHandicap(const SugorokuHandicaps& handicaps, SugorokuHandicapType type) {
    const auto found = std::ranges::find(handicaps, type, &VersusHandicap::HandicapType);
    return found == handicaps.end() ? nullptr : &*found;
}

bool IsSelected(const SugorokuHandicaps& handicaps, SugorokuHandicapType type) {
    const auto* handicap = FindHandicap(handicaps, type);
    return handicap && handicap->IsSelected;
}

DeckParameterDetail GetSugorokuDeckPower(const UserResponse& player, const std::vector<std::shared_ptr<Card>>& cards,
                                         OrderedMap<int, int>& clubItems, const SugorokuHandicaps& handicaps) {
    std::vector<std::shared_ptr<Card>> main;
    std::vector<DeckMember> members;
    for (size_t slot = 0; slot < cards.size(); ++slot) {
        if (!cards[slot])
            continue;
        // The slot decides, not the place in `members`: an empty slot moves later cards forward
        // there, but makes no support card a main one.
        const bool isSupport = slot >= SugorokuConsts::MainMemberMustCount;
        members.push_back({cards[slot], cards[slot]->GetParameters(player), isSupport});
        if (!isSupport)
            main.push_back(cards[slot]);
    }
    // This runs even when club items are restricted: the caller still gets `clubItems`, and only
    // `details` stays empty.
    ClubItemRecommender::Calculate(player, main, clubItems);
    std::vector<ClubItemDetailMaster::Row> details;
    if (!IsSelected(handicaps, SugorokuHandicapType::RestrictClubItem))
        for (const auto& [spot, id] : clubItems)
            if (const auto item = Zarodor::Extensions::GetOrDefault(player.Inventory.ClubItems, id))
                if (auto detail = item->GetDetail())
                    details.push_back(std::move(detail));
    return {members,
            details,
            nullptr,
            nullptr,
            !IsSelected(handicaps, SugorokuHandicapType::RestrictPassive),
            CountSympathyCards(player)};
}

int GetSugorokuVersusPower(int deckPower, int enemyTotal, const SugorokuHandicaps& handicaps) {
    // Against a total of 100, a power of 120 counts as 100 and one of 80 stays 80.
    return IsSelected(handicaps, SugorokuHandicapType::ArrangeTotal) ? std::min(deckPower, enemyTotal) : deckPower;
}

bool CanSugorokuDeckPlay(const std::vector<std::shared_ptr<Card>>& cards, int power,
                         const SugorokuHandicaps& handicaps) {
    // The length is clipped so that the span of a short list does not reach past its end; the next
    // check rejects such a list.
    const std::span main(cards.data(), std::min(cards.size(), size_t(SugorokuConsts::MainMemberMustCount)));
    // This must come before the handicaps, whose tests dereference each main card.
    if (main.size() < SugorokuConsts::MainMemberMustCount || std::ranges::count(main, nullptr) > 0)
        return false;
    return std::ranges::all_of(handicaps, [&](const VersusHandicap& handicap) {
        if (!handicap.IsSelected)
            return true;
        // The row is read before the type is looked at, so a selected handicap needs one even if
        // it ends in the default case.
        const int value = handicap.Master()->HandicapValue;
        switch (handicap.HandicapType) {
        case SugorokuHandicapType::RestrictUnit:
            return std::ranges::all_of(
                main, [=](const auto& card) { return card->Master()->Character()->LatestUnit()->Id == value; });
        case SugorokuHandicapType::RestrictStyle:
            return std::ranges::all_of(main, [=](const auto& card) { return card->Master()->AttributeId == value; });
        case SugorokuHandicapType::NeedTotal:
            return power >= value;
        default:
            return true;
        }
    });
}

} // namespace Shared
