/*
 * Builds a line about a player's score, scrolls it and keeps it up for a minimum time. PlayAsync
 * remembers whether the line can scroll, because SetTextAfterReview later swaps the text in place
 * and needs the overflow format for a scrolling line. Cancellation leaves PlayAsync as an
 * exception, which also stops a caller that loops over lines.
 */
#include "client/ui/modules/PlayerScoreLoopView.h"

#include "client/app/extensions/NumberExtensions.h"
#include "client/data/GameText.h"
#include "framework/extensions/StringExtensions.h"

COMPONENT(Zav::PlayerScoreLoopView)

namespace Zav {

std::string PlayerScoreLoopView::GetUserScoreInfoText(const std::string& userName, const ScoreAchivement& achievement,
                                                      bool isReviewed) {
    // Rich text in the name is disabled, so that tags in it cannot restyle the line.
    return Format(DefinedGameTextType::PlayerScoreLoopTextFormat, isReviewed ? ReviewedColorCode : NotReviewedColorCode,
                  Zarodor::Extensions::UnableRichText(userName),
                  ToTargetScoreTypeText(achievement.TargetAchievementType),
                  ToCommaString(achievement.TargetScoreValue));
}

Task<> PlayerScoreLoopView::PlayAsync(std::string userName, ScoreAchivement achievement, bool isReviewed,
                                      CancellationToken token) {
    const double earliestEnd = Time::Now() + MinimumSeconds;
    _loopText->SetText(GetUserScoreInfoText(userName, achievement, isReviewed));
    _isScrolling = _loopText->CanLoop();
    co_await _loopText->PlayAsync(token, LoopCount);
    // Waits for the rest of the minimum: after 3 of the 8 seconds, 5 remain. The difference is
    // negative once the scrolling has taken longer.
    co_await Delay(earliestEnd - Time::Now(), token);
    token.ThrowIfCanceled();
}

Task<> PlayerScoreLoopView::PlayFixedTextAsync(CancellationToken token) {
    _loopText->SetText(ToText(DefinedGameTextType::HighScoreBannerFixedText));
    return _loopText->PlayAsync(std::move(token));
}

void PlayerScoreLoopView::SetTextAfterReview(const std::string& userName, const ScoreAchivement& achievement) {
    const std::string line = GetUserScoreInfoText(userName, achievement, true);
    _text->SetText(_isScrolling ? Format(DefinedGameTextType::LoopTextOverflow, line) : line);
    SetInteractable(false);
}

void PlayerScoreLoopView::CloseView() {
    SetActiveTapEffect(false);
    gameObject().SetActive(false);
}

} // namespace Zav
