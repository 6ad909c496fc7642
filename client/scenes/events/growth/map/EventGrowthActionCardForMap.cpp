#include "client/scenes/events/growth/map/EventGrowthActionCardForMap.h"

#include "client/ui/effects/TurnOver.h"
#include "engine/ui/GraphicTweens.h"
#include "shared/DefinedGameTextType.h"

COMPONENT(Zav::EventGrowthActionCardForMap)

namespace Zav {

constexpr float PickedHeight = 62, FlipSeconds = 0.2f;

void EventGrowthActionCardForMap::Initialize(Ptr<RectTransform> bottomBackground) {
    _defaultPos = transform().LocalPosition();
    _bottomBackgroundRectTrans = bottomBackground;
}

Task<> EventGrowthActionCardForMap::SetDataAsync(GrowthActionCard model, CancellationToken cancellationToken) {
    _isSelecting = false;
    RenderSelect(false);
    return EventGrowthActionCard::SetDataAsync(model, std::move(cancellationToken));
}

void EventGrowthActionCardForMap::RenderSelect(bool isSelect) {
    const auto color = [=, this](TextColorType normal) {
        return _textColors.at(size_t(isSelect ? TextColorType::Selected : normal));
    };
    _baseFrame->gameObject().SetActive(!isSelect);
    _selectedBaseFrame->gameObject().SetActive(isSelect);
    _moveCountFrame->SetSprite(_moveCountFrameSprites.at(isSelect ? 1 : 0));
    _moveCount->SetColor(color(TextColorType::MoveDefault));
    _level->SetColor(color(TextColorType::LevelDefault));
}

Task<> EventGrowthActionCardForMap::PlayPickAnimationAsync(bool isSelect, CancellationToken token) {
    RenderSelect(isSelect);
    if (std::exchange(_isSelecting, isSelect) == isSelect)
        return Done();
    return LocalMoveToY(transform(), _defaultPos.y + (isSelect ? PickedHeight : 0), 0.15f)
        .SetEase(isSelect ? Ease::OutBack : Ease::OutQuad)
        .Wait(std::move(token), WhenCanceled::CompleteQuietly);
}

Task<> EventGrowthActionCardForMap::PlayOpenAnimationAsync(bool isInverse, CancellationToken token) {
    SoundPlayer::SE().Play(OutgameSE::PokerCardOpen);
    return TurnOver(isInverse ? _confirmedStatus : _unconfirmedStatus,
                    isInverse ? _unconfirmedStatus : _confirmedStatus, FlipSeconds)
        .Wait(std::move(token), WhenCanceled::CompleteQuietly);
}

Task<> EventGrowthActionCardForMap::PlayTurnOverAnimationAsync(CancellationToken token) {
    _isSelecting = false;
    _canvasGroup->SetAlpha(1);
    co_await PlayOpenAnimationAsync(true, token);
    Sequence leave;
    leave.AppendInterval(0.25f);
    leave.Append(FadeTo(*_canvasGroup, 0, 0.2f));
    co_await leave.Wait(token, WhenCanceled::CompleteQuietly);
}

Task<> EventGrowthActionCardForMap::PlayAddNewCardAnimationAsync(CancellationToken token) {
    RenderSelect(false);
    _confirmedStatus->gameObject().SetActive(false);
    _unconfirmedStatus->gameObject().SetActive(true);
    _canvasGroup->SetAlpha(1);
    const Vector3 from = _bottomBackgroundRectTrans->LocalPosition();
    transform().SetLocalPosition({from.x, from.y, _defaultPos.z});
    SoundPlayer::SE().Play(OutgameSE::GrowthDealCard);
    Sequence deal;
    deal.Append(LocalMoveToY(transform(), _defaultPos.y, 0.4f).SetEase(Ease::OutSine));
    deal.Join(LocalMoveToX(transform(), _defaultPos.x, 0.4f));
    deal.AppendInterval(0.2f);
    co_await deal.Wait(token, WhenCanceled::CompleteQuietly);
    co_await PlayOpenAnimationAsync(false, token);
}

Task<> EventGrowthActionCardForMap::PlayEffectAsync(int before, int after, bool isBuff, CancellationToken token) {
    return _arrowAnimator->PlayEffectAsync(_level, before, after, isBuff, ToText(DefinedGameTextType::LevelUnit),
                                           std::move(token));
}

} // namespace Zav
