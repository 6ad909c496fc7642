/*
 * Draws how close the player is to chance time: a fill bar, a frame for each chance rate, and a
 * separate look when the gauge is full. Render first plays the change into or out of the full
 * state, then lets ShowFrames set the resting look, and finally sets the fill. A newer Render
 * cancels the waits of an older one, which then leaves the rest to it.
 */
#include "client/scenes/events/slot/EventSlotVanticBonusGaugeView.h"

#include "client/app/extensions/Skippable.h"
#include "client/app/sound/SoundPlayer.h"
#include "client/app/textures/TextureExtensions.h"
#include "engine/ui/GraphicTweens.h"
#include "shared/masters/SlotMasters.h"

COMPONENT(Zav::EventSlotNumberFrame)
COMPONENT(Zav::EventSlotVanticBonusGaugeView)

namespace Zav {

void EventSlotNumberFrame::SetChance(int percent) { _numberText->SetText(Format("{0}%", percent)); }

// The last state is remembered, so rendering the same state again starts no new fade. Both begin
// as false, so the first call fades only what is on.
void EventSlotNumberFrame::Display(bool isLight, bool isInBonus) {
    if (std::exchange(_recordedLight, isLight) != isLight) {
        FadeTo(*_lightImage, isLight ? 1 : 0, FadeTime);
        ColorTo(*_numberText, isLight ? _lightTextColor : _darkTextColor, FadeTime);
    }
    if (std::exchange(_recordedInBonus, isInBonus) != isInBonus)
        FadeTo(*_darkerMask, isInBonus ? DarkAlpha : 0, FadeTime);
}

Task<> EventSlotVanticBonusGaugeView::Render(int currentPlaySlotCount, bool afterPlay, bool isInBonus) {
    const CancellationToken token = _canceller.Token();
    // At least 1, because the fill is divided by it.
    const int most = std::max(1, SlotVanticBonusGaugeMaster::MaxChanceRateBorder());
    const bool isFull = currentPlaySlotCount >= most;
    const auto fadeNote = [&](float alpha) {
        return FadeTo(*_hundredPersentNote, alpha, NoteAnimationDuration).Wait(token, WhenCanceled::CompleteQuietly);
    };
    // ShowFrames has not run yet, so the frame still tells whether the gauge was full before. The
    // animation therefore plays only when a spin fills it, not on each later spin.
    if (!_hundredFrame->IsActive() && isFull && afterPlay) {
        SoundPlayer::SE().Play(OutgameSE::se_Slot_VanticBonusChange);
        co_await PlayOrSkipAsync(_gaugeAnimation, token);
        co_await fadeNote(1);
    } else if (_hundredPersentNote->Alpha() == 1 && !isFull && afterPlay)
        co_await fadeNote(0);
    if (token.IsCanceled())
        co_return; // a newer count is shown

    ShowFrames(currentPlaySlotCount, isFull, isInBonus);
    const float fill = float(currentPlaySlotCount) / float(most);
    // Only a spin that resets the count to 0 drains the bar slowly. Other counts are set at once:
    // 30 of 120 fills a quarter.
    if (currentPlaySlotCount == 0 && afterPlay && _valueImage->FillAmount() > 0)
        co_await FillTo(*_valueImage, 0, _imageFillAnimationTime)
            .SetEase(Ease::InOutSine)
            .Wait(token, WhenCanceled::CompleteQuietly);
    else
        _valueImage->SetFillAmount(fill);
}

void EventSlotVanticBonusGaugeView::ShowFrames(int count, bool isFull, bool isInBonus) {
    _hundredFrame->SetActive(isFull);
    _hundredFrameDarker->SetActive(isInBonus);
    _hundredPersentNote->SetAlpha(isFull ? 1 : 0);
    BindSprite(isFull ? _fullGaugeSprite : _normalGaugeSprite, *_valueImage);
    for (const auto& image : {_valueImage, _gaugeFrameImage, _titleImage})
        image->SetColor(isInBonus ? _darkBonusColor : Color::White);

    const auto current = SlotVanticBonusGaugeMaster::CurrentChanceRateMaster(count);
    const auto rows = SlotVanticBonusGaugeMaster::GetList().ToList();
    for (size_t i = 0; i < _chanceRateFrames.size(); ++i) {
        // With 5 frames and 4 rows the fifth stays hidden, and a full gauge hides them all in
        // favour of the full frame.
        const bool isShown = i < rows.size() && !isFull;
        _chanceRateFrames[i]->gameObject().SetActive(isShown);
        if (!isShown)
            continue;
        _chanceRateFrames[i]->SetChance(rows[i]->ChanceRate);
        _chanceRateFrames[i]->Display(rows[i] == current, isInBonus);
    }
}

} // namespace Zav
