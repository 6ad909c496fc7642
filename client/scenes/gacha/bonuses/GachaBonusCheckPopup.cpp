#include "client/scenes/gacha/bonuses/GachaBonusCheckPopup.h"

#include "client/app/extensions/UIEventExtensions.h"
#include "client/app/sound/SoundExtensions.h"
#include "client/ui/controls/Marquee.h"
#include "client/ui/controls/Tab.h"
#include "engine/ui/layout/GridLayoutGroup.h"
#include "engine/ui/scroll/ScrollView.h"
#include "shared/masters/RewardMaster.h"

#include <numeric>

COMPONENT(Zav::GachaDrawBonusStockCheckListView)
COMPONENT(Zav::GachaDrawBonusStockCheckPopup)
COMPONENT(Zav::GachaExtraBonusCheckCell)
COMPONENT(Zav::GachaExtraBonusCheckPopup)
COMPONENT(Zav::GachaExtraBonusTargetListPopup)
COMPONENT(Zav::GachaBonusCheckPopup)

namespace Zav {

using Text = DefinedGameTextType;

namespace {

void AddDrawBonuses(const GachaMaster& gacha, const ScrollView& scrollRect,
                    const GachaDrawBonusStockCheckListView& listBase) {
    for (const auto& draw : gacha.GetDraws()) {
        auto& list = Copy(listBase, scrollRect.Content().Get());
        list.gameObject().SetActive(true);
        list.SetData(*draw);
    }
}

/// Lists the open rewards, then the collected ones. Returns false for a gacha without rewards.
bool AddExtraBonuses(const GachaMaster& gacha, int drawCount, const Button& targetListButton,
                     const ScrollView& scrollRect, const GachaExtraBonusCheckCell& cellBase) {
    const auto group = FindExtraBonusGroup(gacha);
    if (!group)
        return false;
    targetListButton.gameObject().SetActive(group->GachaIds.size() > 1);
    SetShowPopup<GachaExtraBonusTargetListPopup>(
        AddSE(targetListButton.OnClick()),
        [group](GachaExtraBonusTargetListPopup& popup) { return popup.ShowAsync(group); });

    auto details = GachaExtraBonusDetailMaster::Where([&](auto& row) { return row->GroupId == group->Id; }).ToList();
    std::ranges::stable_sort(details, {},
                             [&](auto& row) { return std::pair(drawCount >= row->NeededCount, row->NeededCount); });
    for (const auto& detail : details) {
        auto& cell = Copy(cellBase, scrollRect.Content().Get());
        cell.gameObject().SetActive(true);
        cell.SetData(*detail, drawCount);
    }
    return true;
}

} // namespace

GachaExtraBonusGroupMaster::Row FindExtraBonusGroup(const GachaMaster& gacha) {
    return GachaExtraBonusGroupMaster::FirstOrDefault(
        [&](auto& group) { return std::ranges::count(group->GachaIds, gacha.Id) > 0; });
}

void GachaDrawBonusStockCheckListView::SetData(const GachaDrawMaster& drawMaster) {
    gameObject().SetActive(!drawMaster.BonusStockIds.empty());
    for (const auto& icon : std::exchange(_icons, {}))
        icon->gameObject().Destroy();
    if (drawMaster.BonusStockIds.empty())
        return;
    const int cards = std::accumulate(drawMaster.DrawAmounts.begin(), drawMaster.DrawAmounts.end(), 0);
    _header->SetText(Format(Text::GachaBonusStockGetDetail, drawMaster.Stock()->Name, cards));
    PlayMarquee(*_header, _headerLoopTextCanceller.Token());

    const size_t count = std::min(drawMaster.BonusStockIds.size(), drawMaster.BonusStockAmounts.size());
    _scrollRect->SetHorizontal(int(count) > _gridLayoutGroup->ConstraintCount());
    for (size_t i = 0; i < count; ++i) {
        auto& icon = *_icons.emplace_back(Copy(*_rewardIcon, _scrollRect->Content().Get()));
        icon.gameObject().SetActive(true);
        icon.SetIconAsync({RewardCategory::Stock, drawMaster.BonusStockIds[i], drawMaster.BonusStockAmounts[i]})
            .Forget();
    }
}

Task<> GachaDrawBonusStockCheckPopup::ShowAsync(GachaMaster::Row gachaMaster) {
    SetTitle(Text::GachaDrawBonusList);
    AddDrawBonuses(*gachaMaster, *_scrollRect, *_listBase);
    co_await AddCloseButtonAsync();
    co_await ZavPopupContentBase::ShowAsync();
}

void GachaExtraBonusCheckCell::SetData(const GachaExtraBonusDetailMaster& master, int currentDrawCount) {
    const auto reward = RewardMaster::GetOrDefault(master.RewardIds.empty() ? 0 : master.RewardIds.front());
    gameObject().SetActive(reward != nullptr);
    if (!reward)
        return;
    _rewardIcon->SetIconAsync(ToReward(*reward)).Forget();
    _title->SetText(Format(Text::BoxGachaDraw, master.NeededCount));
    const int progress = std::min(currentDrawCount, master.NeededCount);
    _gauge->SetFillAmount(master.NeededCount > 0 ? float(progress) / float(master.NeededCount) : 1);
    _gaugeText->SetText(Format("{0}/{1}", progress, master.NeededCount));
    _completeObject->SetActive(currentDrawCount >= master.NeededCount);
}

Task<> GachaExtraBonusCheckPopup::ShowAsync(GachaMaster::Row gachaMaster, int currentDrawCount) {
    SetTitle(Text::GachaDrawBonusList);
    if (!AddExtraBonuses(*gachaMaster, currentDrawCount, *_targetGachaListButton, *_scrollRect, *_cellBase))
        co_return;
    co_await AddCloseButtonAsync();
    _gachaNameText->SetText(gachaMaster->Name);
    co_await ZavPopupContentBase::ShowAsync();
    PlayMarquee(*_gachaNameText, DestroyToken());
}

Task<> GachaExtraBonusTargetListPopup::ShowAsync(GachaExtraBonusGroupMaster::Row groupMaster) {
    SetTitle(Text::TargetGacha);
    std::string text;
    for (size_t i = 0; i < groupMaster->GachaIds.size(); ++i)
        if (const auto gacha = GachaMaster::GetOrDefault(groupMaster->GachaIds[i]))
            text +=
                Format(Text::GachaExtraBonusTarget, gacha->Name) + (i + 1 < groupMaster->GachaIds.size() ? "\n" : "");
    _text->SetText(text);
    co_await AddCloseButtonAsync();
    co_await ZavPopupContentBase::ShowAsync();
}

Task<> GachaBonusCheckPopup::ShowAsync(GachaMaster::Row gachaMaster, int currentDrawCount) {
    _bonusStockRoot->SetActive(false);
    _extraBonusRoot->SetActive(false);
    co_await InitializeBonusStockAsync(gachaMaster);
    co_await InitializeExtraBonusAsync(gachaMaster, currentDrawCount);
    SetTabContent(_tab->Create({ToText(Text::GachaMission), ToText(Text::GachaBonusPerDraw)}), true,
                  {_extraBonusRoot, _bonusStockRoot})
        .AddTo(*this);
    co_await AddCloseButtonAsync();
    _gachaNameText->SetText(gachaMaster->Name);
    co_await ZavPopupContentBase::ShowAsync();
    PlayMarquee(*_gachaNameText, DestroyToken());
}

Task<> GachaBonusCheckPopup::InitializeBonusStockAsync(GachaMaster::Row gachaMaster) {
    SetTitle(Text::GachaDrawBonusList);
    AddDrawBonuses(*gachaMaster, *_bonusStockScrollRect, *_listBase);
    return Done();
}

Task<> GachaBonusCheckPopup::InitializeExtraBonusAsync(GachaMaster::Row gachaMaster, int currentDrawCount) {
    SetTitle(Text::GachaDrawBonusList);
    AddExtraBonuses(*gachaMaster, currentDrawCount, *_targetGachaListButton, *_extraBonusScrollRect, *_cellBase);
    return Done();
}

} // namespace Zav
