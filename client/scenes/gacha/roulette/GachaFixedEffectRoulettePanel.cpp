/*
 * Runs one wheel panel in two modes: when viewing, a drop-down list switches the displayed wheel,
 * and in a draw the wheel turns to a given prize with the list locked. Both modes set the pictures
 * and the name through UpdateView. Viewing shares a context with the list cells, so
 * InitializeConfirmation must run before ShowConfirmation, while SpinAsync does not touch that
 * context.
 */
#include "client/scenes/gacha/roulette/GachaFixedEffectRoulettePanel.h"

#include "client/app/sound/SoundExtensions.h"
#include "client/app/textures/TextureCache.h"
#include "client/app/textures/TextureExtensions.h"
#include "client/scenes/gacha/roulette/RouletteSpin.h"
#include "engine/core/Log.h"
#include "framework/extensions/TransformExtensions.h"
#include "shared/DefinedGameTextType.h"
#include "shared/masters/GachaDrawMaster.h"

COMPONENT(Zav::GachaFixedEffectRoulettePanel)

namespace Zav {

using Text = DefinedGameTextType;

void GachaFixedEffectRoulettePanel::InitializeConfirmation() {
    _context = std::make_shared<FesGachaRouletteListContext>();
    _rouletteList->Initialize(_context);
    AddSE(_rouletteList->OnSelected()).Subscribe([this](const FesGachaRouletteModel& chosen) {
        UpdateView(chosen.TriggerMaster);
        // The cells compare themselves with this trigger, so it must be set before UpdateViews, or
        // the old row would stay marked.
        _context->PresentedTrigger = chosen.TriggerMaster;
        _rouletteList->UpdateViews();
        OpenList(false);
    });
    AddSE(_rouletteListOpenButton->OnClick()).Subscribe([this] { OpenList(!_rouletteList->IsActiveAndEnabled()); });
}

void GachaFixedEffectRoulettePanel::OpenList(bool isOpen) {
    _rouletteList->gameObject().SetActive(isOpen);
    Zarodor::Extensions::SetLocalScaleY(*_rouletteListOpenButtonArrow, isOpen ? 1 : -1);
    _screenSizeButtonCover->gameObject().SetActive(isOpen);
    _defaultButtonCover->gameObject().SetActive(!isOpen);
    // The button's graphic follows the active cover. As a click toggles the list, a tap on the
    // cover of the open list closes it.
    _rouletteListOpenButton->SetTargetGraphic(isOpen ? _screenSizeButtonCover : _defaultButtonCover);
}

void GachaFixedEffectRoulettePanel::EnableList(bool isEnabled) {
    _rouletteListOpenButton->SetInteractable(isEnabled);
    _rouletteListOpenButtonArrow->gameObject().SetActive(isEnabled);
}

void GachaFixedEffectRoulettePanel::ShowConfirmation(GachaMaster::Row gachaMaster, int gaugeAmount) {
    const auto triggers = FesGachaBuffTriggerMaster::GetTriggers(*gachaMaster);
    // The fallback in `find` takes the first trigger, so an empty list must end here. The panel
    // then stays as it was.
    if (triggers.empty())
        return;
    const auto gain = FesGachaPointGainMaster::FirstOrDefault([&](auto& row) {
        const auto draw = row->TargetDraws();
        return draw && draw->GachaId == gachaMaster->Id;
    });
    const auto find = [&](auto condition) {
        const auto found = gain ? std::ranges::find_if(triggers, condition) : triggers.end();
        return found == triggers.end() ? triggers.front() : *found;
    };
    // With a gauge of 80, a gain of 10 and triggers at 0, 50 and 100, `next` is 90. No trigger
    // equals it, so the first one counts as current, and 100 is the next special wheel with 20
    // remaining. At a gauge of 90, the trigger at 100 is both.
    const int next = gaugeAmount + (gain ? gain->GainAmount : 0);
    const auto current = find([=](auto& trigger) { return trigger->TriggerAmount == next; });
    const auto nextSpecial = find([=](auto& trigger) { return trigger->TriggerAmount >= next; });

    _context->PresentedTrigger = current;
    UpdateView(current);
    std::vector<FesGachaRouletteModel> models;
    for (const auto& trigger : triggers)
        models.push_back({trigger, trigger == current, trigger == nextSpecial, trigger->TriggerAmount - gaugeAmount});
    gameObject().SetActive(true);
    EnableList(true);
    _rouletteList->SetList(std::move(models));
    OpenList(false);
}

void GachaFixedEffectRoulettePanel::UpdateView(FesGachaBuffTriggerMaster::Row triggerMaster) {
    for (auto& [image, path] : {std::pair(_diskImage, triggerMaster->GetDiskTexturePath()),
                                std::pair(_rewardImage, triggerMaster->GetRewardsTexturePath())})
        BindAsync(TextureCache::Instance().GetOrLoadAsync(path), *image, DestroyToken(), true).Forget();
    _currentRouletteName->SetText(triggerMaster->Name);
}

Task<> GachaFixedEffectRoulettePanel::SpinAsync(int triggerId, int hitId) {
    const auto trigger = FesGachaBuffTriggerMaster::GetOrDefault(triggerId);
    const auto lotteries = trigger ? trigger->Lotteries() : std::vector<FesGachaBuffLotteryMaster::Row>();
    const auto found = std::ranges::find(lotteries, hitId, [](auto& row) { return row->Id; });
    // An unknown trigger yields an empty list and ends here too. Nothing has been displayed yet,
    // so the panel is left unchanged.
    if (found == lotteries.end()) {
        Log::Warning(Format("the wheel of trigger {0} lacks the prize {1}", triggerId, hitId));
        co_return;
    }
    const auto hit = *found;
    UpdateView(trigger);
    EnableList(false);
    gameObject().SetActive(true);
    _popupIcon->SetIconAsync(hit).Forget();
    _popupItemName->SetText(Format(Text::GachaRouletteGet, hit->Name));
    _popupItemDescription->SetText(ToText(Text::FesGachaRouletteBonusAttention));

    // The prize is passed as an index, so the rates must keep the order of `lotteries`.
    std::vector<int> rates;
    for (const auto& row : lotteries)
        rates.push_back(row->Rate);
    co_await RouletteBase::SpinAsync(GetSectorPosition(rates, size_t(found - lotteries.begin())), hit->HasPrizeEffect);
    if (IsOpen())
        co_await PlayStageAsync(Stage::End);
    gameObject().SetActive(false);
}

} // namespace Zav
