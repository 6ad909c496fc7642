/*
 * Shows the raid boss whose bonus counts for a deck and lets the player change it. The select view
 * holds the current boss in `_master`, publishes each change and has the boss view draw it; the
 * popup draws one clone of the same kind of view per boss. A new choice is saved and published but
 * not drawn here, so the owner must answer the event by calling UpdateDeck.
 */
#include "client/ui/decks/bonus/RaidEventSpecificSelectView.h"

#include "client/app/extensions/ComponentExtensions.h"
#include "client/app/extensions/UIEventExtensions.h"
#include "client/app/sound/SoundExtensions.h"
#include "client/app/textures/TextureCache.h"
#include "client/app/textures/TextureExtensions.h"
#include "client/data/saves/EventSpecificSelectSaveData.h"
#include "client/ui/decks/bonus/SpecificBonusCardPopup.h"

COMPONENT(Zav::RaidBonusView)
COMPONENT(Zav::RaidEventSpecificBossView)
COMPONENT(Zav::RaidEventSpecificSelectView)
COMPONENT(Zav::RaidEventSpecificSelectPopup)

namespace Zav {

void RaidBonusView::SetBonusInfo(RaidBossMaster::Row raidBossMaster) {
    gameObject().SetActive(!raidBossMaster->CardMatchParameterBonuses().empty());
    // The same view is rendered again on each UpdateDeck. Without this, the handlers would add up
    // and one tap would open several popups.
    _infoButton->OnClick().Clear();
    SetShowPopup<SpecificBonusCardPopup>(AddSE(_infoButton->OnClick()),
                                         [raidBossMaster](SpecificBonusCardPopup& popup) {
                                             popup.SetTitle(raidBossMaster->Name);
                                             return popup.ShowAsync(raidBossMaster);
                                         });
}

Task<> RaidEventSpecificBossView::RenderAsync(RaidBossMaster::Row master) {
    _label->SetText(ToText(master->IsSpecial() ? DefinedGameTextType::RaidSpecialBoss : DefinedGameTextType::RaidBoss));
    _raidBonusView->SetBonusInfo(master);
    const CancellationToken token = _canceller.Token();
    auto& textures = TextureCache::Instance();
    // Both pictures load at the same time. The native size is known only once the name texture is
    // bound, so it is set after the wait.
    co_await WhenAll(BindAsync(textures.GetOrLoadAsync(master->GetResultTexturePath()), *_bossImage, token),
                     BindAsync(textures.GetOrLoadAsync(master->GetNameTexturePath()), *_bossNameImage, token));
    if (!token.IsCanceled())
        _bossNameImage->SetNativeSize();
}

// ---- the choice

Task<> RaidEventSpecificSelectView::InitializeAsync(EventMaster::Row eventMaster,
                                                    RowOf<IParameterBonusMaster> bonusMaster) {
    const auto given = std::dynamic_pointer_cast<const RaidBossMaster>(bonusMaster);
    // A bonus that is null or not a raid boss casts to null, which leads to the event's own
    // selection.
    _master = given ? given : GetSelectedRaidBoss(eventMaster->Id);
    gameObject().SetActive(_master != nullptr);
    if (!_master)
        return Done();
    // Subscribed only when there is a boss, which is why ChangeBossAsync can use `_master` without
    // a check.
    AddSE(_bossView->OnClick()).Subscribe([this] { ChangeBossAsync().Forget(); });
    _onChangeSpecific.Publish(_master);
    UpdateDeck();
    return Done(); // the deck can be used without the pictures
}

void RaidEventSpecificSelectView::UpdateDeck() {
    if (_master)
        _bossView->RenderAsync(_master).Forget();
}

Task<> RaidEventSpecificSelectView::ChangeBossAsync() {
    const auto chosen =
        co_await ShowPopupAsync<RaidEventSpecificSelectPopup>(GetSelectableRaidBosses(_master->EventId));
    if (!chosen || !IsAlive())
        co_return;
    _master = chosen;
    EventSpecificSelectSaveData record;
    // The medley view writes its set list's id to the same field, so the latest choice in either
    // view replaces the other.
    record.AggregationId = chosen->Id;
    record.Save();
    _onChangeSpecific.Publish(chosen); // which shows the deck again, and with it the boss
}

Task<RaidBossMaster::Row> RaidEventSpecificSelectPopup::ShowAsync(std::vector<RaidBossMaster::Row> masters) {
    SetTitle(DefinedGameTextType::RaidBossChange);
    for (const auto& master : masters) {
        RaidEventSpecificBossView& view = Clone(*_viewBase);
        view.gameObject().SetActive(true);
        view.RenderAsync(master).Forget();
        // The row is captured by value, because the loop variable is gone when the click comes.
        AddSE(view.OnClick()).Subscribe([this, master] {
            // The first tap counts. The popup takes time to close, and a second tap meanwhile must
            // not change the result.
            if (_chosen)
                return;
            _chosen = master;
            HideAsync().Forget();
        });
    }
    co_await AddCancelButtonAsync();
    co_await ShowAsync();
    co_await WaitHideAsync();
    co_return _chosen;
}

} // namespace Zav
