/*
 * Draws raid bosses side by side, each with its remaining health, its possible drops and the bonus
 * for the player's next live. The context of the list applies to every cell and separates the
 * selection of a boss from the list of bosses already fought. A cell can be given another boss
 * later, so an update first drops the old click handler and the old drops.
 */
#include "client/scenes/events/raid/RaidBossSelectList.h"

#include "client/app/sound/SoundExtensions.h"
#include "client/app/textures/RecordTextures.h"
#include "client/app/textures/TextureCache.h"
#include "client/app/textures/TextureExtensions.h"
#include "client/scenes/events/ranking/EventRankingPresenter.h"
#include "client/ui/rewards/RewardIcon.h"
#include "framework/extensions/CollectionExtensions.h"
#include "shared/masters/RaidBossMaster.h"

COMPONENT(Zav::RaidBossSelectCellDropStockListCell)
COMPONENT(Zav::RaidBossSelectCellDropStockList)
COMPONENT(Zav::RaidBossSelectCell)
COMPONENT(Zav::RaidBossSelectListView)

namespace Zav {

using Text = DefinedGameTextType;

// ---- drops

void RaidBossSelectCellDropStockListCell::SetData(const RaidBossDropInfo& data) {
    // The load is not awaited; its token ties it to the canceller of this cell.
    _icon->SetIconAsync(data.Reward, false, _loadCanceller.Token()).Forget();
    _rareFrame->SetActive(data.IsRare);
}

void RaidBossSelectCellDropStockList::SetData(const std::vector<RaidBossDropInfo>& infos) {
    // Without this the drops of the previous boss would stay among the new ones.
    Clear();
    for (const RaidBossDropInfo& info : infos) {
        auto& cell = GetCell();
        cell.gameObject().SetActive(true);
        cell.SetData(info);
    }
}

// ---- a boss

void RaidBossSelectCell::UpdateData(const RaidBossSelectItem& data) {
    const auto& [info, drops] = data;
    const auto master = RaidBossMaster::Get(info.BossId);
    _roomTypeHeader->gameObject().SetActive(Context().IsBossSelect);
    _roomTypeHeader->SetText(Context().IsMulti ? "Multi" : "Solo");
    _bossNumber->SetText(Format(Text::RaidBossNoWithFormat, info.Number));
    _gauge->Initialize(info);
    _gauge->SetFillAmount(master->GetHpRate(info.CurrentHp()));
    _hpPercentageBeforePoint->SetText(master->GetHpPercentageString(info.CurrentHp()));
    _dimmerOverlay->SetActive(!Context().IsBossSelect && info.IsPastRaid());
    // If the old handlers stayed, one click would open a ranking for each boss that the cell has
    // shown. The new handler keeps its own copy of the info, since data belongs to the caller.
    _showRankingButton->OnClick().Clear();
    AddSE(_showRankingButton->OnClick()).Subscribe([info] { EventRankingPresenter::LoadRaid(info); });
    _dropStockList->gameObject().SetActive(!drops.empty());
    _dropStockList->SetData(drops);
    ShowDropBonus(*master);
    BindAsync(TextureCache::Instance().GetOrLoadAsync(master->GetRoomBannerTexturePath()), *_backgroundImage,
              _loadIconCanceller.Token())
        .Forget();
}

// The number of today's lives against the boss is the index of the next bonus. With two
// multipliers, 0 or 1 lives show a bonus and 2 or more hide the view. A boss without an entry
// counts as 0 lives, while missing counts as a whole mean no bonus.
void RaidBossSelectCell::ShowDropBonus(const RaidBossMaster& boss) {
    const auto& counts = Context().TodayAttackCounts;
    const auto attack = size_t(counts ? Zarodor::Extensions::GetOrDefault(*counts, boss.Id) : 0);
    const bool hasBonus = counts && attack < boss.DailyRewardMultipliers.size();
    _dropBonusView->gameObject().SetActive(hasBonus);
    if (!hasBonus)
        return;
    // The sprites may be fewer than the multipliers, so the index is checked against both.
    if (attack < _dropBonuses.size())
        BindSprite(_dropBonuses[attack], *_dropBonusView);
    const auto own = EventRaidResourceOverwriteMaster::Where([&](auto& row) { return row->EventId == boss.EventId; });
    // Every bonus after the first shares the second type, even a third one.
    const auto type = attack == 0 ? RaidResourceType::FirstTimeDrop : RaidResourceType::SecondTimeDrop;
    OverwriteResourceImageAsync(own.ToList(), *_dropBonusView, type).Forget();
}

// ---- the list

void RaidBossSelectListView::Select(const RaidBossInfo& info) {
    // The list must have been filled before, as its data is dereferenced here.
    const auto& items = *DataList();
    if (!_cellCursor || items.size() < 2)
        return;
    const int index = Zarodor::Extensions::FirstIndexOf(
        items, [&](const RaidBossSelectItem& item) { return item.first.BossId == info.BossId; });
    // A boss that is not in the list gives a negative index, which hides the cursor.
    _cellCursor->gameObject().SetActive(index >= 0);
    if (index < 0)
        return;
    _cellCursor->SetAnchoredPosition(GetListItemPosition(index));
    // As the last sibling the cursor is drawn over the cells.
    _cellCursor->SetAsLastSibling();
}

} // namespace Zav
