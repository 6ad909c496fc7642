/*
 * Plays the limit break animation on the preview stage for a card made from its id. Each preview
 * names the count reached and the illustration, and ShowLimitBreakAsync derives the states before
 * and after.
 */
#include "client/scenes/cards/upgrade/LimitBreakAnimation.h"
#include "engine/scene/Template.h"
#include "shared/masters/CardMaster.h"
#include "tests/journeys/runner/Preview.h"

namespace Zav {
namespace {

/// The show of the limit break that leads to this count.
Task<> ShowLimitBreakAsync(int cardId, int count, CardIllustType illustType) {
    auto& show = AssetStore::BuiltIn()
                     ->Load<Template>("scenes/cards/upgrade/LimitBreakShow")
                     ->Instantiate<LimitBreakAnimation>(&Preview::Stage());
    const auto before = Card::CreateMinimumCard(cardId, CardIllustType::Normal);
    before->LimitBreakCount = count - 1;
    // Copied after the count is set, so the two differ only in count and illustration: 3 and 4 for
    // PremiumLimitBreak.
    const auto after = std::make_shared<Card>(*before);
    after->LimitBreakCount = count;
    after->IllustType = illustType;
    co_await show.AnimateAsync(before, after, 0);
}

} // namespace

PREVIEW(FirstLimitBreak) { co_await ShowLimitBreakAsync(30001, 1, CardIllustType::LimitBreak); }
PREVIEW(PremiumLimitBreak) { co_await ShowLimitBreakAsync(70001, 4, CardIllustType::MaxLimitBreak); }

} // namespace Zav
