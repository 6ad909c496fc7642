/*
 * Lets the player choose a bet and start single or automatic play, and shows what the present bet
 * costs. It never spins: OnPlay and IsAuto tell the owner, which updates the shared EventSlotData
 * and calls Render. The bet index selects the multiplier, the play count, the sprites and the
 * background alike. Initialize must run before the other methods, since they use the data and the
 * master it stores.
 */
#include "client/scenes/events/slot/EventSlotMachineView.h"

#include "client/app/EventTermFilter.h"
#include "client/app/popups/Popup.h"
#include "client/app/sound/SoundExtensions.h"
#include "client/app/textures/TextureExtensions.h"
#include "client/data/player/Player.h"
#include "client/scenes/events/slot/EventSlotVanticBonusGaugeView.h"
#include "client/ui/stocks/StockIcon.h"

COMPONENT(Zav::EventSlotMachineView)
TYPE_NAME(Zav::EventSlotMachineSaveData)

namespace Zav {
namespace {

using Text = DefinedGameTextType;

constexpr int BetCount = int(EventSlotData::SelectableMultipliers.size());

} // namespace

void EventSlotMachineView::Initialize(std::shared_ptr<EventSlotData> slotData, EventMaster::Row master,
                                      std::function<Task<>(int)> setBackgroundTexture,
                                      std::function<void(bool)> setBlocker) {
    _slotData = std::move(slotData);
    _master = std::move(master);
    _setBackgroundTexture = std::move(setBackgroundTexture);
    _setBlocker = std::move(setBlocker);
    _slotData->SlotPlayCounts.resize(BetCount);

    auto choices = EventSlotMachineSaveData::Load();
    // Chance time belongs to the bet it was won with, so that bet replaces the saved choice.
    if (_slotData->ChanceTimeCount > 0) {
        choices.BetIndex = _slotData->SelectedToggleIndexInChanceTime;
        choices.Save();
    }
    if (const auto stock = StockMaster::GetOrDefault(_master->StockId))
        BindFramelessIconAsync(*stock, *_stockIcon).Forget();
    // A saved index may not fit the present list: with 3 multipliers, 5 becomes 2. Multiplier and
    // Render use the index without another check.
    _betIndex = std::clamp(choices.BetIndex, 0, BetCount - 1);
    _setBackgroundTexture(_betIndex).Forget();
    Render(true);
    BindBets();
    BindAuto();
    BindShortEffects();
}

Stream<> EventSlotMachineView::OnPlay() const { return AddSE(_playButton->OnClick()); }

// ---- the bet

void EventSlotMachineView::BindBets() {
    AddSE(_nextBetButton->OnClick()).Subscribe([this] {
        SwitchBetAsync((_betIndex + 1) % BetCount, LeftAnimationName).Forget();
    });
    AddSE(_prevBetButton->OnClick()).Subscribe([this] {
        // Adding BetCount first keeps the remainder from being negative: with 3 bets, index 0
        // gives (0 + 3 - 1) % 3 = 2. Render disables the buttons at both ends, so wrapping round
        // is not normally reached.
        SwitchBetAsync((_betIndex + BetCount - 1) % BetCount, RightAnimationName).Forget();
    });
}

void EventSlotMachineView::ChangeBet(int index) {
    _betIndex = index;
    // Loaded again rather than kept, so that a change of the short effects in the meantime is not
    // overwritten.
    auto choices = EventSlotMachineSaveData::Load();
    choices.BetIndex = index;
    choices.Save();
    Render(true);
    _setBackgroundTexture(index).Forget();
}

// The bet changes when the animation sends its first event, not at the tap; without an event it
// stays as it was. The subscription comes before Play so the event can't be missed, and ends with
// this method. `release` is a copy of the callback, so it works even if the view is destroyed
// during the wait.
Task<> EventSlotMachineView::SwitchBetAsync(int index, std::string animation) {
    const Disposing trigger =
        _betAnimationReceiver->OnTrigger().Take(1).Subscribe([this, index](const std::string&) { ChangeBet(index); });
    _setBlocker(true);
    const Disposing unblock = Disposable([release = _setBlocker] { release(false); });
    _betAnimation->Play(animation);
    co_await _betAnimation->WaitUntilStopped(DestroyToken());
}

void EventSlotMachineView::Render(bool renderGauge) {
    const int stock = Player::GetStockNum(_master->StockId, true), cost = Multiplier() * _master->StockAmountPerUse;
    const int chanceTime = _slotData->ChanceTimeCount;
    _stockAmountText->SetText(Format("{0:#,##0}", stock));
    _multiplierText->SetText(Format(Text::SlotMultiplier, Multiplier()));
    _useAmountText->SetText(std::to_string(cost));
    _playableAmountText->SetText(Format(Text::SlotPlayableAmount, cost));
    _prevBetButton->SetInteractable(chanceTime < 1 && _betIndex > 0);
    _nextBetButton->SetInteractable(chanceTime < 1 && _betIndex < BetCount - 1);

    // Chance time must cover the whole multiplier: at multiplier 10, 10 left is enough but 5 is
    // not, however many medals the player has.
    const bool canPlay = stock >= cost && (chanceTime < 1 || chanceTime >= Multiplier());
    _playButton->SetInteractable(canPlay);
    _autoStartButton->SetInteractable(canPlay);
    // This is also what stops an automatic run when the medals run out.
    if (!canPlay)
        IsAuto.SetValue(false);
    if (renderGauge)
        RenderGauge(false).Forget();
    BindSprite(_titleTextSprites.at(size_t(_betIndex)), *_titleText);
    BindSprite(_gaugeTitleTextSprites.at(size_t(_betIndex)), *_gaugeTitleText);
}

Task<> EventSlotMachineView::RenderGauge(bool afterPlay) {
    return _gauge->Render(_slotData->SlotPlayCounts.at(size_t(_betIndex)), afterPlay, _slotData->ChanceTimeCount > 0);
}

// ---- automatic play

void EventSlotMachineView::BindAuto() {
    TermFilter(AddSE(_autoStartButton->OnClick()), _master).Subscribe([this] {
        // Automatic play needs chance time that divides evenly by the bet: at multiplier 10, 30
        // may start, while 25 leaves 5 and brings up the popup. Without chance time, 0 always
        // passes.
        if (_slotData->ChanceTimeCount % Multiplier() == 0)
            return IsAuto.SetValue(true);
        Popup().ShowOkPopupAsync(Format(Text::SlotAutoCantUseError, Multiplier()), Text::Close).Forget();
    });
    AddSE(_autoStopButton->OnClick()).Subscribe([this] { IsAuto.SetValue(false); });
    IsAuto.Subscribe([this](bool isAuto) { _autoStopButton->SetInteractable(isAuto); }).AddTo(*this);
}

void EventSlotMachineView::BindShortEffects() {
    const bool isShort = EventSlotMachineSaveData::Load().IsShortEffects;
    _shortEffectsToggle->SetOnSilently(isShort);
    IsShortEffects.SetValue(isShort);
    AddSE(_shortEffectsToggle->OnChanged()).Subscribe([this](bool isOn) {
        IsShortEffects.SetValue(isOn);
        auto choices = EventSlotMachineSaveData::Load();
        choices.IsShortEffects = isOn;
        choices.Save();
    });
}

} // namespace Zav
