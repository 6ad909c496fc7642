/*
 * Computes a deck's power in two stages. The constructor first adds up each member's own
 * parameters with event, other and equipment bonuses, and then multiplies the sums by the sympathy
 * rate, which therefore has to come last. Two sets of sums run side by side, with and without the
 * event bonus, while Details records the same amounts by source. CountSympathyCards supplies the
 * card count that scales the sympathy rate.
 */
#include "shared/player/DeckParameterDetail.h"

#include "shared/masters/CardMaster.h"
#include "shared/masters/CommonValueMaster.h"
#include "shared/masters/IParameterBonusMaster.h"
#include "shared/player/IParameterCalculable.h"

#include <numeric>

namespace Shared {
namespace {

using Percents = std::array<int, 3>;

/// The rate of the strongest sympathy skill, which applies once for each sympathy card that the player owns.
float StrongestSympathy(std::span<const DeckMember> members) {
    // Rates of several sympathy skills do not add up; only the highest one counts. The result is 0
    // if no member has a usable one.
    float strongest = 0;
    for (const DeckMember& member : members) {
        auto skill = member.Card ? member.Card->Master()->PassiveSkill() : nullptr;
        // A support card brings in its skill only with a StackCount of at least 1; a main card
        // needs none.
        if (!skill || !IsSympathy(skill->Type) || (member.IsSupport && member.Card->StackCount < 1))
            continue;
        // Looks through the whole deck, including the card with the skill itself and support cards
        // whose own skill does not count.
        const bool hasBonusCharacter = std::ranges::any_of(members, [&](const DeckMember& other) {
            return other.Card && other.Card->Master()->Character()->IsAnyOf({&skill->BonusCharacterId, 1});
        });
        strongest =
            std::max(strongest, member.Card->GetPassiveSkillValue() + (hasBonusCharacter ? skill->SubValue : 0));
    }
    return strongest;
}

} // namespace

DeckParameterDetail::DeckParameterDetail(std::span<const DeckMember> members,
                                         std::span<const ClubItemDetailMaster::Row> clubItems,
                                         const EventSpecificBonusMaster* eventBonusMaster,
                                         const IParameterBonusMaster* otherBonusMaster, bool activeSympathy,
                                         int sympathyCardCount) {
    // The single place where the first stage adds values, so that Details and Parameters keep the
    // same sum. Event amounts stay out of ParametersIgnoreEventBuff.
    auto add = [&](DetailIndex source, size_t parameter, int value) {
        Details[source] += value;
        Parameters[parameter] += value;
        if (source != EventIndex)
            ParametersIgnoreEventBuff[parameter] += value;
    };
    for (const DeckMember& member : members) {
        if (!member.Card)
            continue;
        auto& parameters = member.Parameters;
        if (member.IsSupport) {
            for (size_t i = 0; i < parameters.size(); ++i)
                add(SupportIndex, i, parameters[i] / 4);
            continue;
        }
        auto master = member.Card->Master();
        const Percents event = eventBonusMaster ? eventBonusMaster->GetParameterBonusPercents(*master) : Percents();
        const Percents other = otherBonusMaster
                                   ? otherBonusMaster->GetParameterBonusPercents(*master, member.Card->StackCount)
                                   : Percents();
        // Each bonus is taken from the card's own value, so bonuses do not compound. For 1234 and
        // 15 percent the event adds 185, as the division drops the rest; the product is 64 bits
        // wide to avoid overflow.
        for (size_t i = 0; i < parameters.size(); ++i) {
            add(MainIndex, i, parameters[i]);
            add(EventIndex, i, int(int64_t(parameters[i]) * event[i] / 100));
            add(OtherBonusIndex, i, int(int64_t(parameters[i]) * other[i] / 100));
        }
        for (auto& clubItem : clubItems) {
            auto added = clubItem->GetEffectDiff(*master, parameters);
            for (size_t i = 0; i < added.size(); ++i)
                add(ClubItemIndex, i, added[i]);
        }
    }

    if (float sympathy = activeSympathy && sympathyCardCount > 0 ? StrongestSympathy(members) : 0; sympathy > 0) {
        // The number of owned cards is capped by the table value. At a rate of 0.125 and 2 cards
        // the factor is 0.25.
        sympathy *= float(std::min(sympathyCardCount, GetValue(CommonValueType::SympathyCardMaxCount)));
        for (size_t i = 0; i < Parameters.size(); ++i) {
            const int added = Truncate(float(Parameters[i]) * sympathy);
            Details[SympathyIndex] += added;
            Parameters[i] += added;
            // Scaled from its own sum, because sympathy also raises the event's share. With a
            // factor of 0.25, sums of 1000 with and 800 without the event become 1250 and 1000, so
            // WithoutEventTotal is not simply the total minus the event detail.
            ParametersIgnoreEventBuff[i] += Truncate(float(ParametersIgnoreEventBuff[i]) * sympathy);
        }
    }
    Total = std::accumulate(Parameters.begin(), Parameters.end(), 0);
    WithoutEventTotal = std::accumulate(ParametersIgnoreEventBuff.begin(), ParametersIgnoreEventBuff.end(), 0);

    // Passed on for later use and not part of the total; without an event row these fields keep
    // their 0.
    if (eventBonusMaster) {
        EventPointParameterId = eventBonusMaster->EventPointParameterBonusId;
        EventPointParameterBonusValue = eventBonusMaster->EventPointParameterBonusValue;
        EventPointParameterBaseValue = eventBonusMaster->EventPointParameterBaseValue;
        EventPointParameterRate = eventBonusMaster->EventPointParameterBonusRate;
    }
}

int CountSympathyCards(const IParameterCalculable& owner) {
    // Goes through the ids of all owned cards, in the deck or not, and ignores ids that have no
    // table row.
    return int(std::ranges::count_if(owner.Cards(), [](auto& entry) {
        const auto row = CardMaster::GetOrDefault(entry.first);
        return row && IsSympathy(row->PassiveSkillType());
    }));
}

} // namespace Shared
