#include "client/ui/events/poker/TrumpCard.h"

#include "client/app/extensions/Skippable.h"
#include "client/app/textures/CardTextures.h"
#include "client/app/textures/TextureCache.h"
#include "client/app/textures/TextureExtensions.h"
#include "client/ui/effects/TurnOver.h"
#include "engine/core/Log.h"
#include "engine/ui/GraphicTweens.h"
#include "shared/masters/TrumpCharacterMaster.h"

COMPONENT(Zav::TrumpCard)

namespace Zav {

DEFINE_FIELDS(TrumpCard, _confirmed, _unconfirmed, _numberTexts, _textColors, _characterImage, _highlightAnimation,
              optional(_nextFrame), _leftSuitImages, _rightSuitImages, _characterHandFrame, _handFrame, _highlight,
              _trumpCardFrontSide, _trumpCardFlipSide)

void TrumpCard::Start() {
    const auto load = [this](const Ptr<RawImage>& side, const char* path) {
        BindAsync(TextureCache::Instance().GetOrLoadAsync(path), *side, DestroyToken()).Forget();
    };
    load(_trumpCardFrontSide, "ondemand/event/trump_front.png");
    load(_trumpCardFlipSide, "ondemand/event/trump_back.png");
}

std::string TrumpCard::ConvertTrumpNumberToString(int number) {
    switch (number) {
    case 1:
        return "A";
    case 11:
        return "J";
    case 12:
        return "Q";
    case 13:
        return "K";
    default:
        return std::to_string(number);
    }
}

Task<> TrumpCard::SetDataAsync(std::optional<EventTrump> card, bool isOpen) {
    _data = card;
    if (!card)
        return Done();
    for (const auto& text : _numberTexts) {
        text->SetText(ConvertTrumpNumberToString(card->Number));
        text->SetColor(_textColors.at(size_t(card->Suit)));
    }
    for (const auto* marks : {&_leftSuitImages, &_rightSuitImages})
        for (size_t suit = 0; suit < marks->size(); ++suit)
            (*marks)[suit]->gameObject().SetActive(int(suit) == card->Suit);
    if (isOpen)
        PlayOpenAnimation(0, false).Complete();
    return LoadPictureAsync(*card);
}

Task<> TrumpCard::LoadPictureAsync(EventTrump card) {
    const auto look = card.Master();
    _characterImage->gameObject().SetActive(look != nullptr);
    if (!look)
        co_return;
    try {
        const auto figure = Card::CreatePerfectCard(look->ImageId);
        co_await BindAsync(LoadSDImageAsync(*figure, Card::SDPose(look->Pose)), *_characterImage, DestroyToken());
    } catch (const OperationCanceled&) {
        throw;
    } catch (const Error& error) { // number and suit are enough to play
        Log::Warning(Format("a playing card has no picture: {0}", error.what()));
    }
}

Tween TrumpCard::PlayOpenAnimation(float duration, bool isInverse) {
    if (!_data)
        return {};
    return TurnOver(isInverse ? _confirmed : _unconfirmed, isInverse ? _unconfirmed : _confirmed, duration);
}

Task<> TrumpCard::PlayHighlightAnimationAsync(CancellationToken skip) {
    return _data ? PlayOrSkipAsync(_highlightAnimation, std::move(skip)) : Done();
}

void TrumpCard::Fade(Graphic& frame, bool isActive) { FadeTo(frame, isActive ? 1 : 0, TweenDuration); }

void TrumpCard::ShowNextFrame(bool isHidden) {
    if (_nextFrame)
        _nextFrame->SetActive(!isHidden);
}

Task<> TurnAsync(std::vector<Ptr<TrumpCard>> cards, bool isInverse, CancellationToken skip) {
    constexpr float Duration = 0.2f;
    std::vector<Task<>> turns;
    for (const auto& card : cards)
        turns.push_back(card->PlayOpenAnimation(Duration, isInverse).Wait(skip, WhenCanceled::CompleteQuietly));
    return WhenAll(std::move(turns));
}

} // namespace Zav
