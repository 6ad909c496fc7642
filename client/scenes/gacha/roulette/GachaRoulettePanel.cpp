/*
 * Builds a wheel with equal sectors, turns it to the prize and enters the prize in a list of
 * steps. Show must come before SpinAsync: it fills the disk and picks the list item to which
 * SpinAsync moves the icon and which it then fills.
 */
#include "client/scenes/gacha/roulette/GachaRoulettePanel.h"

#include "client/app/extensions/ComponentExtensions.h"
#include "client/app/sound/SoundExtensions.h"
#include "client/app/textures/TextureCache.h"
#include "client/app/textures/TextureExtensions.h"
#include "engine/core/Log.h"
#include "engine/core/Tween.h"
#include "shared/DefinedGameTextType.h"

COMPONENT(Zav::GachaRouletteItemView)
COMPONENT(Zav::GachaRouletteItemListView)
COMPONENT(Zav::GachaRoulettePanel)

namespace Zav {

using Text = DefinedGameTextType;

GachaRouletteItemView& GachaRouletteItemView::Clone(int stepCount) const {
    auto& item = Zav::Clone(*this);
    for (const auto& text : item._stepTexts)
        text->SetText(Format(Text::Step, stepCount));
    item.gameObject().SetActive(true);
    return item;
}

void GachaRouletteItemView::Render(GachaRouletteMaster::Row master, int totalSteps) {
    _activeObject->SetActive(true);
    _icon->SetIconAsync(std::move(master), totalSteps).Forget();
}

void GachaRouletteItemListView::Render(int totalSteps, const std::vector<GachaRouletteMaster::Row>& masters) {
    // The children are copied first, because destroying them can change the collection being
    // walked. The template stays, as the new items are cloned from it.
    for (Transform* child : std::vector(transform().Children()))
        if (child != &_base->transform())
            child->gameObject().Destroy();
    _nextItem = nullptr;
    // With 5 steps and 2 earlier prizes, 4 items are made: two are filled, the third becomes
    // `_nextItem` and the fourth stays empty. With 4 prizes or more, `_nextItem` stays null.
    for (int i = 0; i < totalSteps - 1; ++i) {
        auto& item = _base->Clone(i + 1);
        if (size_t(i) < masters.size())
            item.Render(masters[size_t(i)], totalSteps);
        else if (size_t(i) == masters.size())
            _nextItem = item;
    }
}

void GachaRoulettePanel::Show(GachaDrawMaster::Row nextStep, int totalSteps,
                              std::vector<GachaRouletteMaster::Row> roulettes) {
    _diskAttention->SetText(Format(Text::GachaRouletteAttention, totalSteps));
    DestroyChildren(*_disk);
    _disk->SetLocalEulerAngles({});
    const auto targets = nextStep->RouletteTargets();
    // Each target adds a picture and a line, and each of these advances the angle by half a
    // sector. With 4 targets the unit is 45 degrees, so the pictures stand at 0, 90, 180 and 270,
    // with the lines halfway between. The maximum prevents a division by zero.
    const float unit = 180 / float(std::max<size_t>(targets.size(), 1));
    auto add = [&, angle = 0.f](const GameObject& original) mutable -> GameObject& {
        GameObject& part = original.Copy(_disk.Get());
        part.transform().SetLocalEulerAngles({0, 0, angle});
        part.SetActive(true);
        angle += unit;
        return part;
    };
    for (const auto& target : targets) {
        add(*_diskItemBase).GetComponentInChildren<StockIcon>(true)->SetIconAsync(target, totalSteps).Forget();
        add(*_diskLineBase);
    }
    _itemList->Render(totalSteps, roulettes);
    gameObject().SetActive(true);
}

Task<> GachaRoulettePanel::SpinAsync(GachaDrawMaster::Row step, int totalSteps, GachaRouletteMaster::Row hitRoulette) {
    const auto& targets = step->RouletteTargetIds;
    const auto hit = std::ranges::find(targets, hitRoulette->Id);
    if (hit == targets.end()) {
        Log::Warning(Format("the wheel of draw {0} lacks the prize {1}", step->Id, hitRoulette->Id));
        // Show has already opened the panel, so it must be hidden here.
        gameObject().SetActive(false);
        co_return;
    }
    const auto hitPath = Format("ondemand/gacha/roulette/hit_{0}.png", totalSteps);
    Hold([this, hitPath](Held) -> Task<> {
        co_await BindAsync(TextureCache::Instance().GetOrLoadAsync(hitPath), *_hitImage, DestroyToken(), true);
        _hitImage->SetNativeSize();
    }).Forget();
    _popupIcon->SetIconAsync(hitRoulette, totalSteps, false).Forget();
    _popupItemName->SetText(Format(Text::GachaRouletteGet, hitRoulette->GetName()));
    _popupItemDescription->SetText(hitRoulette->GetDescription(totalSteps));

    // As the sectors are equal, index over count gives the position: the second of 4 targets
    // yields 0.25, which matches its 90 degrees in Show.
    co_await RouletteBase::SpinAsync(float(hit - targets.begin()) / float(targets.size()), !hitRoulette->IsStock());
    if (!IsOpen())
        co_return;
    SoundPlayer::SE().Play(hitRoulette->IsStock() ? OutgameSE::RouletteBonusConfirm2
                                                  : OutgameSE::RouletteBonusConfirm1);
    // Null if the list has no free item. The icon then stays in place and no item is filled.
    const auto next = _itemList->NextItem();
    if (next)
        MoveTo(_popupIcon->transform(), next->ImagePosition(), 0.5f);
    co_await PlayStageAsync(Stage::End);
    if (next)
        next->Render(hitRoulette, totalSteps);
    co_await WaitUntilClosedAsync();
}

} // namespace Zav
