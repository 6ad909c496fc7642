/*
 * Shows one action card of the hand, turns touches into calls of `_onSelect` and `_onHold`, and
 * plays the card's animations. Handlers for taps and flicks are both connected, and each checks
 * the select type at the touch, so a changed setting needs no new setup. Moves share `_motion` and
 * are measured from `_defaultPos`, which `InitializeData` must store first. `IsUsed` is set when
 * the card leaves and cleared only when a new one has been dealt and turned.
 */
#include "client/scenes/sugoroku/hand/SugorokuActionCardForMap.h"

#include "client/app/sound/SoundExtensions.h"
#include "client/app/textures/CardTextures.h"
#include "client/app/textures/TextureExtensions.h"
#include "client/data/GameText.h"
#include "client/data/player/Player.h"
#include "client/ui/effects/TurnOver.h"
#include "engine/core/Time.h"
#include "engine/ui/GraphicTweens.h"
#include "framework/extensions/CollectionExtensions.h"

COMPONENT(Zav::SugorokuActionCardForMap)

namespace Zav {

void SugorokuActionCardForMap::InitializeData(int playCharacterCardId, SugorokuActionCard card, Callback onSelect,
                                              Callback onHold) {
    // Must be read while the card is at rest, since later moves start from or return to this
    // place.
    _defaultPos = transform().LocalPosition();
    _onSelect = std::move(onSelect);
    _onHold = std::move(onHold);
    if (const auto own = Zarodor::Extensions::GetOrDefault(Player::Data()->Cards(), playCharacterCardId))
        BindAsync(LoadSDImageAsync(*own, Card::SDPose::Normal, true), *_cardSDImage).Forget();

    AddSE(_button->OnClick()).Subscribe([this] {
        if (_selectable && CurrentSelectType() == SugorokuActionCardSelectType::DoubleTap)
            _onSelect(*this);
    });
    _swipeDetector->OnSwipe()
        .Subscribe([this](SwipeDetector::Direction direction) {
            if (!_selectable || CurrentSelectType() != SugorokuActionCardSelectType::Flick)
                return;
            // An upward swipe selects the card, and any other direction drops the picked one.
            // `OnPointerUp` uses the flag to decide whether the touch also plays the card.
            _isSwipe = direction == SwipeDetector::Direction::Up;
            _onSelect(_isSwipe ? this : nullptr);
        })
        .AddTo(*this);
    UpdateCardDataAsync(card).Forget();
}

Task<> SugorokuActionCardForMap::UpdateCardDataAsync(SugorokuActionCard cardData) {
    CardData = cardData;
    const bool hasCharacter = cardData.CharacterId().has_value();
    _selectedFrame->SetActive(false);
    _moveCount->SetText(std::to_string(cardData.MoveCount));
    _cardType.at(0)->SetActive(!hasCharacter);
    _cardType.at(1)->SetActive(hasCharacter);
    _characterImage->gameObject().SetActive(hasCharacter);
    _bonusText->SetText(hasCharacter ? ToText(DefinedGameTextType::CharacterActionCardText) : "");
    if (!hasCharacter)
        return Done();
    // The action card may show a card that the player doesn't own. Then a minimal card is made,
    // just to load its picture.
    auto card = Zarodor::Extensions::GetOrDefault(Player::Data()->Cards(), cardData.CardId);
    if (!card)
        card = Card::CreateMinimumCard(cardData.CardId, CardIllustType::Normal);
    return BindAsync(LoadIconImageAsync(*card, CardIconTextureSize::Big), *_characterImage);
}

void SugorokuActionCardForMap::SetSelectable(bool isSelectable) {
    _selectable = isSelectable;
    _button->SetInteractable(isSelectable);
}

void SugorokuActionCardForMap::Hide() {
    IsUsed = true;
    _canvasGroup->SetAlpha(0);
}

// ---- touches

void SugorokuActionCardForMap::OnPointerDown(const PointerEvent&) {
    _tapStartTime = Time::Now();
    // A press is reported even when the card isn't selectable, but not while the place is empty.
    if (!IsUsed && _onHold)
        _onHold(*this);
}

void SugorokuActionCardForMap::OnPointerUp(const PointerEvent&) {
    if (!_onSelect || CurrentSelectType() != SugorokuActionCardSelectType::Flick)
        return;
    // The exchange clears the flag however long the touch was, so a swipe can't count for the next
    // touch. With the default of 0.5 seconds, a swipe up released after 0.3 gives the second call,
    // which plays the card; after 0.7 it gives null, which drops it.
    const bool isFlick = std::exchange(_isSwipe, false) && Time::Now() - _tapStartTime < _cardReleaseTimeSecond;
    _onSelect(isFlick && _selectable ? this : nullptr);
}

// ---- animations

Task<> SugorokuActionCardForMap::MoveAsync(Tween motion, CancellationToken token) {
    // The old motion jumps to its end, so that two motions never pull at the card together.
    std::exchange(_motion, motion).Complete();
    return motion.Wait(token, WhenCanceled::CompleteQuietly);
}

Task<> SugorokuActionCardForMap::PlayPickAnimationAsync(bool isSelect, CancellationToken token) {
    _selectedFrame->SetActive(isSelect);
    // The target is counted from the resting place, not from the present height, so repeated picks
    // don't add up.
    return MoveAsync(LocalMoveToY(transform(), _defaultPos.y + (isSelect ? PickedHeight : 0), 0.1f)
                         .SetEase(isSelect ? Ease::OutBack : Ease::OutQuad),
                     token);
}

Task<> SugorokuActionCardForMap::PlayUseAnimationAsync(CancellationToken token) {
    // Set before the motion, so that a press on the leaving card no longer reaches `_onHold`.
    IsUsed = true;
    _isSwipe = false;
    Sequence leave;
    leave.Append(LocalMoveToY(transform(), _defaultPos.y + UsedHeight, 0.4f));
    leave.Join(FadeTo(*_canvasGroup, 0, 0.4f));
    return MoveAsync(leave, token);
}

Task<> SugorokuActionCardForMap::PlayOpenAnimationAsync(bool isInverse, CancellationToken token) {
    SoundPlayer::SE().Play(OutgameSE::PokerCardOpen);
    return TurnOver(isInverse ? _cardFaceSide : _cardBackSide, isInverse ? _cardBackSide : _cardFaceSide, FlipSeconds)
        .Wait(std::move(token), WhenCanceled::CompleteQuietly);
}

Task<> SugorokuActionCardForMap::PlayExchangeAnimationAsync(SugorokuActionCard exchangedCard,
                                                            std::function<CancellationToken()> getToken) {
    // A fresh token is taken for each turn, because the first may have been cancelled by the time
    // of the second. The data changes in between, while the back is showing.
    co_await PlayOpenAnimationAsync(true, getToken());
    co_await UpdateCardDataAsync(exchangedCard);
    co_await Delay(WaitDuration);
    co_await PlayOpenAnimationAsync(false, getToken());
}

Task<> SugorokuActionCardForMap::PlayReplenishAnimationAsync(SugorokuActionCard replenishCard) {
    // A use animation that is still running would go on moving and fading the new card.
    _motion.Complete();
    _cardFaceSide->gameObject().SetActive(false);
    _cardBackSide->gameObject().SetActive(true);
    co_await UpdateCardDataAsync(replenishCard);
    // The card was faded out when it left. It becomes visible only after its picture is loaded,
    // back side up, and slides in from 124 below its place.
    _canvasGroup->SetAlpha(1);
    transform().SetLocalPosition(_defaultPos + Vector3{0, DealtHeight, 0});
    SoundPlayer::SE().Play(OutgameSE::GrowthDealCard);
    co_await MoveAsync(LocalMoveTo(transform(), _defaultPos, 0.1f).SetEase(Ease::OutSine), {});
    co_await Delay(WaitDuration);
    co_await PlayOpenAnimationAsync(false, {});
    IsUsed = false;
}

} // namespace Zav
