/*
 * Turns the rows of a gacha into the buttons that the player sees. `GetDrawButtons` groups the
 * rows that share a button, drops those that the gacha's type does not offer now, and picks one
 * row from each group. Counts come from the player's status, where a missing entry reads as a
 * default value. Nothing here changes the status, so the buttons must be determined again after a
 * draw.
 */
#include "client/scenes/gacha/top/DrawButtons.h"

#include "framework/extensions/CollectionExtensions.h"

namespace Zav {
namespace {

using Zarodor::Extensions::GetOrDefault;
using Draws = std::vector<GachaDrawMaster::Row>;

int CountDraws(const GachaStatus& status, const Draws& draws) {
    int count = 0;
    for (const auto& draw : draws)
        count += GetOrDefault(status.LimitCounts, draw->Id);
    return count;
}

/// Groups the rows that share a button, in the order of their first rows.
std::vector<Draws> GroupDraws(const Draws& draws) {
    // A new group gets its first row at once, so `other[0]` exists for each group that is
    // compared.
    std::vector<Draws> groups;
    for (const auto& draw : draws) {
        const auto group = std::ranges::find_if(groups, [&](const Draws& other) {
            return other[0]->DrawAmounts == draw->DrawAmounts && other[0]->StockId == draw->StockId;
        });
        (group == groups.end() ? groups.emplace_back() : *group).push_back(draw);
    }
    return groups;
}

bool IsOffered(const GachaMaster& gacha, const GachaStatus& status, const Draws& draws, const GachaDrawMaster& draw) {
    switch (gacha.Type) {
    case GachaType::Normal:
        return true;
    case GachaType::Audition:
        return GetOrDefault(status.AuditionCounts, gacha.Id).AuditionCount < GetAuditionLimit(draw);
    // Only the drawable row with the lowest id is offered, so the steps come one after another
    // even if they are in different groups.
    case GachaType::StepUp:
        return CanDraw(status, draw) && std::ranges::none_of(draws, [&](auto& earlier) {
                   return earlier->Id < draw.Id && CanDraw(status, *earlier);
               });
    case GachaType::PickUpSelect: {
        const auto pickup = RemasterGachaPickupMaster::GetOrDefault(gacha.Id);
        return pickup && pickup->IsMaxSelected(GetOrDefault(status.RemasterGachaStatus, gacha.Id));
    }
    default:
        return CanDraw(status, draw);
    }
}

// The number of the step to show, or 0 for none. After two draws a step-up gacha is at step 3,
// whereas an audition shows the count itself.
int GetStep(const GachaMaster& gacha, const GachaStatus& status, const Draws& draws) {
    if (gacha.Type == GachaType::Normal || gacha.IsRerollableGacha())
        return 0;
    return gacha.IsAuditionGacha() ? GetOrDefault(status.AuditionCounts, gacha.Id).AuditionCount
                                   : CountDraws(status, draws) + 1;
}

} // namespace

bool IsWithinLimit(const GachaStatus& status, const GachaDrawMaster& draw) {
    // A limit of 0 means unlimited.
    return draw.DrawLimit == 0 || GetOrDefault(status.LimitCounts, draw.Id) < draw.DrawLimit;
}

bool CanDraw(const GachaStatus& status, const GachaDrawMaster& draw) {
    const auto gacha = draw.Gacha();
    if (!gacha->IsAuditionGacha())
        return IsWithinLimit(status, draw);
    return gacha->StepLoopCount == 0 ||
           GetOrDefault(status.AuditionCounts, gacha->Id).LimitCount < gacha->StepLoopCount;
}

std::vector<DrawButton> GetDrawButtons(const GachaMaster& gacha, const GachaStatus& status) {
    const Draws draws = gacha.GetDraws();
    const auto free = std::ranges::find(draws, 0, &GachaDrawMaster::StockAmount);
    // While a free draw is available, the buttons that cost something are disabled.
    const bool isFreeFirst = free != draws.end() && CanDraw(status, **free);
    const int step = GetStep(gacha, status, draws);

    std::vector<DrawButton> buttons;
    for (Draws& group : GroupDraws(draws)) {
        std::erase_if(group, [&](auto& draw) { return !IsOffered(gacha, status, draws, *draw); });
        // Prefers rows that can be drawn, then the cheapest. A drawable row for 300 wins over a
        // used-up row for 0, because `false` sorts before `true`.
        const auto target = std::ranges::min_element(
            group, {}, [&](auto& draw) { return std::pair(!CanDraw(status, *draw), draw->StockAmount); });
        if (target != group.end()) {
            const bool isEnabled = isFreeFirst ? (*target)->StockAmount == 0 : CanDraw(status, **target);
            buttons.push_back({*target, GetOrDefault(status.LimitCounts, (*target)->Id), step, isEnabled});
            continue;
        }
        // A step-up gacha with all steps used up offers no row. It still gets a single button, for
        // its last row, which stays disabled by default. The `break` keeps further groups from
        // adding the same button again.
        const bool isUsedUp = std::ranges::none_of(draws, [&](auto& draw) { return IsWithinLimit(status, *draw); });
        if (gacha.Type == GachaType::StepUp && isUsedUp) {
            buttons.push_back({draws.back(), GetOrDefault(status.LimitCounts, draws.back()->Id), int(draws.size())});
            break;
        }
    }
    // Searches from the end, so at most one button stands out, and none if no enabled button takes
    // diamonds.
    const auto main = std::find_if(buttons.rbegin(), buttons.rend(), [](const DrawButton& button) {
        return button.IsEnabled && std::ranges::count(StockMaster::DiamondIds, button.Draw->StockId) > 0;
    });
    if (main != buttons.rend())
        main->IsMain = true;
    return buttons;
}

} // namespace Zav
