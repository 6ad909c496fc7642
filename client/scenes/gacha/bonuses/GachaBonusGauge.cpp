#include "client/scenes/gacha/bonuses/GachaBonusGauge.h"

#include "client/app/extensions/ComponentExtensions.h"
#include "client/app/extensions/TextElementExtensions.h"
#include "engine/ui/layout/Layout.h"
#include "shared/masters/FesGachaMasters.h"
#include "shared/masters/GachaMaster.h"

COMPONENT(Zav::GachaBonusGauge)
COMPONENT(Zav::GachaBonusGaugeContainer)

namespace Zav {
namespace {

void MoveTo(RectTransform& balloon, int value, int maxValue) {
    const Vector2 anchor{float(value) / float(maxValue), 0.5f};
    balloon.SetAnchorMin(anchor);
    balloon.SetAnchorMax(anchor);
}

} // namespace

void GachaBonusGauge::Render(int maxValue, int current) {
    gameObject().SetActive(maxValue > 0);
    if (maxValue <= 0)
        return;
    _gauge->SetFillAmount(std::clamp(float(current) / float(maxValue), 0.f, 1.f));
    SetInt(*_bonusMaxValueText, maxValue);
    SetInt(*_currentValueText, current);
}

void GachaBonusGauge::RenderBalloons(const GachaMaster& gachaMaster) {
    const auto main = gachaMaster.MainBonus(), sub = gachaMaster.SubBonus();
    _bonusBalloon->gameObject().SetActive(!main->Text.empty());
    _bonusBalloonText->SetText(main->Text);
    for (const auto& balloon : std::exchange(_instantiatedSubBalloons, {}))
        if (balloon)
            balloon->gameObject().Destroy();

    if (gachaMaster.Type == GachaType::FesRoulette) {
        _subBonusBalloon->gameObject().SetActive(false);
        RenderTriggerBalloons(gachaMaster);
    } else {
        _subBonusBalloon->gameObject().SetActive(!sub->Text.empty());
        _subBonusBalloonText->SetText(sub->Text);
        if (main->MaxValue <= 0 || sub->MaxValue <= 0)
            return;
        MoveTo(*_subBonusBalloon->RectTransform, sub->MaxValue, main->MaxValue);
        SetInt(*_subBonusBalloon->Text, sub->MaxValue);
        Layout::Rebuild(*_subBalloonFame);
    }
    Layout::Rebuild(*_balloonFame);
}

void GachaBonusGauge::RenderTriggerBalloons(const GachaMaster& gachaMaster) {
    const int maxValue = FesGachaBuffTriggerMaster::GetGaugeMaxValue(gachaMaster);
    for (const auto& trigger : FesGachaBuffTriggerMaster::GetTriggers(gachaMaster)) {
        if (trigger->TriggerAmount <= 0 || trigger->TriggerAmount >= maxValue)
            continue;
        GaugeSubBalloon& balloon = Clone(*_subBonusBalloon);
        balloon.gameObject().SetActive(true);
        balloon.Balloon->SetActive(false);
        MoveTo(*balloon.RectTransform, trigger->TriggerAmount, maxValue);
        SetInt(*balloon.Text, trigger->TriggerAmount);
        _instantiatedSubBalloons.emplace_back(balloon);
    }
    for (const auto& balloon : _instantiatedSubBalloons)
        Layout::Rebuild(*balloon->RectTransform);
}

void GachaBonusGaugeContainer::Render(const GachaMaster& master, int bonusCount, GachaSelectBonusStatus selectBonus,
                                      int randomBonusCount, int fesRouletteBonusCount) {
    const int mainMax = master.MainBonus()->MaxValue, fesMax = FesGachaBuffTriggerMaster::GetGaugeMaxValue(master);
    gameObject().SetActive(mainMax > 0 || master.SelectBonusMaxValue > 0 || master.RandomBonusMaxValue > 0 ||
                           fesMax > 0);
    _bonusGauge->Render(mainMax, bonusCount);
    _bonusGauge->RenderBalloons(master);
    _selectableCardBonusGauge->Render(selectBonus.CurrentMaxValue, selectBonus.DrawCount);
    _randomBonusGauge->Render(master.RandomBonusMaxValue, randomBonusCount);
    _fesRouletteBonusGauge->Render(fesMax, fesRouletteBonusCount);
    _fesRouletteBonusGauge->RenderBalloons(master);
}

} // namespace Zav
