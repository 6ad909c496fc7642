/*
 * Shows how a training changed the card's parameters, one view for each. SetCard writes the old
 * and new values, and SlideInParameters then activates the views in turn and starts their
 * timelines. All of them get the same token, so one cancellation ends the running timelines and
 * cuts short the waits between them.
 */
#include "client/scenes/cards/upgrade/CardUpgradeParameterDetailView.h"

#include "client/app/extensions/Skippable.h"
#include "client/data/player/Player.h"
#include "engine/ui/GraphicTweens.h"

COMPONENT(Zav::CardUpgradeParameterDetailView)
COMPONENT(Zav::CardUpgradeParameterDetailViewGroup)

namespace Zav {
namespace {

/// Scales an object up, then back to its size.
Sequence Pop(Transform& transform, float peak, float growth, float shrinking) {
    Sequence pop;
    pop.Append(ScaleTo(transform, peak, growth));
    pop.Append(ScaleTo(transform, 1, shrinking));
    return pop;
}

Sequence Flash(Graphic& light) {
    Sequence flash;
    flash.Append(FadeTo(light, 1, 0.15f));
    flash.Append(FadeTo(light, 0, 0.5f));
    return flash;
}

} // namespace

void CardUpgradeParameterDetailView::SetData(int before, int after) {
    _beforeParameterText->SetText(std::to_string(before));
    _afterParameterText->SetText(std::to_string(after));
}

Task<> CardUpgradeParameterDetailView::PlayParameterAnimation(CancellationToken token) {
    // Seconds from the start of the timeline. The slide begins at 0.083 and takes 0.5, so it ends
    // at 0.583, exactly when the new value appears.
    constexpr float Start = 0.083f, Reveal = 0.583f, Emphasis = 1.166f;
    Sequence all;
    all.Insert(Start, AnchoredMoveToX(gameObject().rect(), 0, 0.5f));
    all.Insert(Start, FadeTo(*_backImage, 0.5f, 0.5f));
    all.InsertCallback(Reveal, [this] {
        for (Component* part :
             std::initializer_list<Component*>{_afterParameterText.Get(), _arrowImage.Get(), _flashLightImage.Get()})
            part->gameObject().SetActive(true);
    });
    all.Insert(Emphasis, Pop(_afterParameterText->transform(), 1.1f, 0.15f, 0.3f));
    all.Insert(Emphasis, Pop(_arrowImage->transform(), 1.4f, 0.07f, 0.3f));
    all.Insert(Emphasis, Flash(*_flashLightImage));
    return all.Wait(std::move(token), WhenCanceled::CompleteQuietly);
}

void CardUpgradeParameterDetailViewGroup::SetCard(const Card& beforeCard, const Card& afterCard) {
    // The upgraded card alone decides how both cards are read, so that the two values remain
    // comparable.
    const auto& growth = afterCard.SugorokuUpdateParameter;
    const bool isRaised = growth && growth->UpRateToDouble() > 0;
    const auto read = [&](const Card& card) {
        const UserResponse& player = *Player::Data();
        return isRaised ? card.GetParametersWithoutOverwrite(player) : card.GetParameters(player);
    };
    const auto before = read(beforeCard), after = read(afterCard);
    // The bound covers the views and the old values; the new values must be at least as many.
    for (size_t i = 0; i < std::min(_parameterViews.size(), before.size()); ++i)
        _parameterViews[i]->SetData(before[i], after[i]);
}

Task<> CardUpgradeParameterDetailViewGroup::SlideInParameters(CancellationToken token) {
    constexpr int IntervalMilliseconds = 250;
    for (size_t i = 0; i < _parameterViews.size(); ++i) {
        _parameterViews[i]->gameObject().SetActive(true);
        // Not awaited, so the timelines overlap: three views start at 0, 250 and 500 ms, while
        // each runs for about 1.8 s.
        _parameterViews[i]->PlayParameterAnimation(token).Forget();
        co_await DelayOrSkipAsync(IntervalMilliseconds, token);
    }
}

} // namespace Zav
