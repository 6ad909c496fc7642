/*
 * Plays a limit break from the old picture to the new one and lands the new star. AnimateAsync
 * first loads both pictures, and PrepareAfterAsync chooses the clip and the sound on the way. Then
 * the main clip, the star animation and the flight of the new star run in a row. They share one
 * skip token, so a single click also shortens the parts that haven't started yet. The rank rewards
 * come last, after the skip button is hidden.
 */
#include "client/scenes/cards/upgrade/LimitBreakAnimation.h"

#include "client/app/AndroidBackKey.h"
#include "client/app/extensions/Skippable.h"
#include "client/app/textures/CardTextures.h"
#include "client/ui/cards/CardMarks.h"
#include "client/ui/cards/premium/PremiumCardManager.h"
#include "client/ui/navigation/NavigationGadgetData.h"
#include "engine/core/Tween.h"
#include "shared/masters/CardMaster.h"
#include "shared/masters/RarityMaster.h"

COMPONENT(Zav::LimitBreakAnimation)

namespace Zav {
namespace {

constexpr float StarDistance = 80;

/// Renders the premium card only while its image is visible.
Task<> StartWhenVisibleAsync(Ptr<PremiumCard> premium, Ptr<RawImage> image) {
    // The wait also ends when either object is gone, so it can't go on forever; the card is
    // therefore checked again below.
    co_await Until([=] { return !premium || !image || image->IsActiveAndEnabled(); });
    if (premium)
        premium->gameObject().SetActive(true);
}

} // namespace

void LimitBreakAnimation::CrystalReplaceData::Apply(int attributeId) const {
    // An attribute without a sprite leaves the images unchanged.
    if (attributeId >= 0 && attributeId < int(_sprites.size()))
        for (const auto& image : _targetImages)
            image->SetSprite(_sprites[size_t(attributeId)]);
}

Task<> LimitBreakAnimation::AnimateAsync(std::shared_ptr<Card> cardBefore, std::shared_ptr<Card> cardAfter,
                                         int prevCharacterRank) {
    const CancellationSource canceller;
    const CancellationToken skip = canceller.Token(), destroyed = DestroyToken();
    _skipButton->gameObject().SetActive(true);
    AndroidBackKey::RegisterClickCallbackWhileShown(_skipButton);
    const Disposing click = _skipButton->OnClick().Subscribe([canceller] { canceller.Cancel(); });

    for (const auto& crystals : _crystalReplaces)
        crystals.Apply(cardAfter->Master()->AttributeId);
    // A copy, because the illustration type is changed below and the caller's card must keep its
    // own. A card with an earlier limit break starts from the upgraded picture.
    const auto before = std::make_shared<Card>(*cardBefore);
    if (before->LimitBreakCount >= 1)
        before->IllustType = CardIllustType::LimitBreak;
    const auto beforePicture = co_await LoadCardImageAsync(*before);
    const OutgameSE sound = co_await PrepareAfterAsync(before, cardAfter);
    // The screen may be closed while the pictures load; nothing below may run on a destroyed
    // object.
    destroyed.ThrowIfCanceled();
    if (beforePicture)
        CoverScreen(*_beforeImage, beforePicture);
    AdjustCardIllustFullScreenPosition(*before, _beforeImage->rect());
    AdjustCardIllustFullScreenPosition(*cardAfter, _afterImage->rect());
    // Only the newest star is left to land. From 1 to 2 limit breaks, max(1, 1) = 1 star is lit;
    // from 1 to 4 at once, max(1, 3) = 3 are lit.
    const int litCount = std::max(before->LimitBreakCount, cardAfter->LimitBreakCount - 1);
    ShowStars(*before, litCount);

    Playback playback = SoundPlayer::SE().Play(sound);
    co_await PlayOrSkipAsync(_animation, skip);
    if (skip.IsCanceled()) {
        // The crystals have their own animation, which skipping the main clip doesn't end, and the
        // sound would play on as well.
        FastForwardAndStop(*_crystalAnimation);
        playback.Stop();
    }
    co_await PlayOrSkipAsync(_starAnimation, skip);
    // A card with few stars can have more limit breaks than stars; the last star is then used again.
    co_await LandNewStarAsync(std::min(litCount, std::max(cardAfter->Master()->Rarity()->StarCount, 1) - 1), skip);
    _skipButton->gameObject().SetActive(false);
    // What the card has earned at its highest level counts now, and may raise the rank.
    co_await ShowCharacterRankRewards(*cardAfter, prevCharacterRank);
}

Task<OutgameSE> LimitBreakAnimation::PrepareAfterAsync(std::shared_ptr<Card> before, std::shared_ptr<Card> after) {
    const bool isPremium = after->IllustType == CardIllustType::MaxLimitBreak;
    const auto picture = co_await (isPremium ? LoadPremiumAsync(after) : LoadCardImageAsync(*after));
    if (picture)
        CoverScreen(*_afterImage, picture);
    if (isPremium) {
        _animation->SetClip(_premiumClip);
        co_return OutgameSE::LimitBreakPremium;
    }
    // The default clip is kept only for the first limit break of a card that doesn't start
    // upgraded, since only then does the picture change.
    if (!after->Master()->Rarity()->HasOnlyUpgradedIllust() && before->LimitBreakCount == 0)
        co_return OutgameSE::LimitBreakCardChange;
    _animation->SetClip(_noChangeClip);
    co_return OutgameSE::LimitBreakDefault;
}

Task<std::shared_ptr<Texture>> LimitBreakAnimation::LoadPremiumAsync(std::shared_ptr<Card> after) {
    // The gadget's data is updated before the premium card is requested, so that it is ready when
    // the card loads.
    if (after->IsNavigationCard()) {
        NavigationGadgetData::Instance().SetNavigationCard(after);
        co_await NavigationGadgetData::Instance().UpdateDataAsync(DestroyToken());
    }
    BirthdayFrameViewData::Instance().SetCard(after, false);
    const Ptr<PremiumCard> premium = PremiumCardManager::Instance().GetOrCreate(*after, *this);
    const std::shared_ptr<Texture> picture = co_await premium->LoadAsync();
    // Falls back to the ordinary picture. The caller still uses the premium clip and sound.
    if (!picture)
        co_return co_await LoadCardImageAsync(*after);
    // Inactive until the image is visible. The task that waits for this isn't awaited, because the
    // clip can start only after this method has returned.
    premium->gameObject().SetActive(false);
    StartWhenVisibleAsync(premium, _afterImage).Forget();
    co_return picture;
}

void LimitBreakAnimation::ShowStars(const Card& before, int litCount) {
    const auto rarity = before.Master()->Rarity();
    // Navigation cards are tested first, so they get style 2 even if they also start upgraded.
    const size_t style = rarity->IsNavigationCard() ? 2 : rarity->HasOnlyUpgradedIllust() ? 1 : 0;
    if (style < _limitBreakRarityStarSprites.size())
        _limitBreakRarityStar->SetSprite(_limitBreakRarityStarSprites[style]);
    _stars->Show(*rarity, litCount);
}

Task<> LimitBreakAnimation::LandNewStarAsync(int slot, CancellationToken skip) {
    // Slots are 80 units apart, counted from 0: slot 3 is at height 240.
    const Vector3 end{0, StarDistance * float(slot), 0};
    Transform& star = _newStar->transform();
    star.SetPosition(transform().Position());
    // Shared with the event handler, which fills in the tween when the animation triggers it,
    // perhaps never if the player skips early.
    const auto flight = std::make_shared<Tween>();
    _newStarEventReceiver->OnTrigger()
        .Subscribe([flight, end, target = Ptr<Transform>(star)] { *flight = LocalMoveTo(*target, end, 0.5f); })
        .AddTo(*this);
    co_await PlayOrSkipAsync(_newStar, skip);
    if (!skip.IsCanceled())
        co_return;
    // The flight must stop before the final position is set, or it would go on moving the star.
    flight->Stop();
    _newStarMov->SetActive(true);
    _newStar->transform().SetLocalPosition(end);
}

} // namespace Zav
