/*
 * Shows the balls of a bingo draw, first closed and then open. The container copies a template for
 * each number and keeps the copies in draw order, so `OpenAnimations` returns the animations in
 * that order for a caller to play, while `AllOpenImmediately` skips them.
 */
#include "client/ui/events/bingo/BingoBalls.h"

#include "client/app/extensions/AnimationExtensions.h"
#include "shared/events/EventBingo.h"

COMPONENT(Zav::BingoBallView)
COMPONENT(Zav::BingoBallContainer)

namespace Zav {

void BingoBallView::RenderHidingNumber(int num) {
    if (!_columnSprites.empty()) {
        // Splits the numbers evenly among the sprites, starting with 1 at index 0. Numbers below 1
        // get the first sprite, and those above the maximum the last.
        const size_t column = size_t(std::max(0, num - 1)) * _columnSprites.size() / EventBingo::BingoMaxNumber;
        _ball->SetSprite(_columnSprites[std::min(column, _columnSprites.size() - 1)]);
    }
    _numberText->SetText(std::to_string(num));
    _numberText->gameObject().SetActive(false);
    _hideImage->SetActive(true);
}

void BingoBallView::OpenImmediately() {
    // The animation is ended first, so that the states set below are the ones that remain.
    FastForwardAndStop(*_openAnimation);
    _numberText->gameObject().SetActive(true);
    _hideImage->SetActive(false);
}

void BingoBallContainer::RenderHidingNumbers(const std::vector<uint8_t>& numbers) {
    // Only forgets the earlier balls; `Clear` is what destroys their objects.
    _balls.clear();
    for (const int number : numbers) {
        auto& ball = Copy(*_ballBase, _container.Get());
        ball.RenderHidingNumber(number);
        // Activated only after its content is set, so that the ball appears closed and with its
        // own number.
        ball.gameObject().SetActive(true);
        _balls.push_back(ball);
    }
}

void BingoBallContainer::AllOpenImmediately() {
    for (const auto& ball : _balls)
        ball->OpenImmediately();
}

void BingoBallContainer::Clear() {
    for (const auto& ball : std::exchange(_balls, {}))
        ball->gameObject().Destroy();
}

std::vector<Ptr<Animation>> BingoBallContainer::OpenAnimations() const {
    std::vector<Ptr<Animation>> animations;
    for (const auto& ball : _balls)
        animations.push_back(ball->OpenAnimation());
    return animations;
}

} // namespace Zav
