/*
 * Builds a popup with the details of a song and a row of buttons that depends on the callbacks
 * given. ShowAsync stores the song, target user and callbacks in the order, fills the views, adds
 * the buttons and only then opens the popup. AddShopButtonsAsync decides whether buying and giving
 * are offered, and CreateButtonAsync makes a priced button whose clicks the caller handles.
 * Order::Report finally picks the callback that fits the receiver.
 */
#include "client/ui/music/MusicDetailPopup.h"

#include "client/api/DateTimeHelper.h"
#include "client/app/popups/PopupButtonElements.h"
#include "client/app/sound/SoundExtensions.h"
#include "client/data/player/Player.h"
#include "client/ui/controls/Marquee.h"
#include "client/ui/music/MusicDetailViews.h"
#include "client/ui/stocks/StockIcon.h"
#include "engine/ui/layout/LayoutElement.h"
#include "shared/outgame/SongPrices.h"

namespace Zav {

/// The second button with a price.
class GiftButtonElement : public BuyButtonElement {};

namespace {

// Fixes both the minimum and the preferred width but keeps the current height. An element without
// a LayoutElement is left alone.
void Narrow(ButtonElement& element) {
    if (auto layout = element.GetComponent<LayoutElement>()) {
        const Vector2 size{MusicDetailPopup::ButtonWidth, element.gameObject().rect().Size().y};
        layout->SetMinSize(size);
        layout->SetPreferredSize(size);
    }
}

/// A song that is only temporarily free can still be bought.
bool IsOwnedOutright(const MusicMaster& music) {
    // Songs of the Original category count as owned without an entry in the player's list, unless
    // they have a limited unlock or unlock information at present.
    return Player::Data()->Musics().contains(music.Id) ||
           (music.Category == MusicCategory::Original && !music.IsLimitedUnlock &&
            !music.HasUnlockInfo(DateTimeHelper::Now()));
}

} // namespace

const Stream<>& MusicDetailPopup::OnUpdateFavorite() const { return _favoriteButton->OnUpdate(); }

Task<> MusicDetailPopup::ShowAsync(MusicMaster::Row music, Action onBuy, std::optional<int64_t> buyTargetId,
                                   Action onGift, std::pair<std::string, Action> other, bool isFromExchangeShop) {
    // Must be set before any button is added, since the shop buttons read the song, target and
    // callbacks from it. Without a target, the player is the buyer.
    _order = {music, buyTargetId.value_or(Player::Data()->Profile->Id), std::move(onBuy), std::move(onGift)};
    SetTitle(DefinedGameTextType::MusicDetail);
    Fill(*music);

    Narrow(*co_await AddCloseButtonAsync());
    // Without onBuy there are no shop buttons at all, even if onGift is given.
    if (_order.onBuy && !other.second && !music->IsLesson() && !music->IsVanticLesson() && !music->IsHidden)
        co_await AddShopButtonsAsync(isFromExchangeShop);
    if (_order.onGift && other.second) {
        auto extra = co_await AddCloseButtonAsync(other.first, true);
        Narrow(*extra);
        extra->Button().OnClick().Subscribe(other.second);
    }
    co_await ShowAsync();
}

void MusicDetailPopup::Fill(const MusicMaster& music) {
    _jacket->SetDataChangeDifficulty(music.Id);
    PlayMarquee(*_musicName, music.Name, DestroyToken());
    PlayMarquee(*_unitName, music.UnitName(), DestroyToken());
    _authors->SetText(music.GetAuthors("\n"));
    _favoriteButton->SetData(music.Id);
    for (size_t i = 0; i < _difficulties.size(); ++i) {
        if (!_difficulties[i])
            continue;
        const auto chart = ChartMaster::Get(music.Id, ChartDifficulty(i));
        _difficulties[i]->SetActive(chart != nullptr);
        // Levels are read only for charts that exist; at() throws if the level list is too short
        // for one of them.
        if (chart)
            _levels.at(i)->SetText(chart->LevelText());
    }
}

Task<> MusicDetailPopup::AddShopButtonsAsync(bool isFromExchangeShop) {
    const MusicMaster& music = *_order.music;
    // An exchange entry permits buying for any target. Otherwise the target must be the player and
    // the category must be purchasable.
    const bool canBuy = MusicCellExchangeMaster::GetOrDefault(music.Id) ||
                        (_order.targetId == Player::Data()->Profile->Id && CanPurchase(music.Category));
    if (canBuy && !IsOwnedOutright(music))
        co_await CreateBuyButtonAsync(isFromExchangeShop);
    if (_order.onGift && CanPresent(music.Category) && !music.IsLimitedUnlock)
        co_await CreatePresentButtonAsync(_order.targetId);
    _purchaseBonusButton->SetData(_order.music);
}

Task<std::pair<StockMaster::Row, Stream<>>> MusicDetailPopup::CreateButtonAsync(std::string text, int stockId) {
    const auto stock = StockMaster::Get(stockId);
    const int price = GetPrice(*_order.music, *stock);
    // GiftButtonElement derives from BuyButtonElement, so this search finds a priced button of
    // either type. A second one is therefore created as a gift button.
    const bool isFirst = !_popup->BottomButtonContainer().GetComponentInChildren<BuyButtonElement>();
    const Ptr<BuyButtonElement> element =
        isFirst ? co_await AddBuyButtonAsync() : co_await CreateComponentToBottomAreaAsync<GiftButtonElement>();
    if (!isFirst)
        element->transform().SetSiblingIndex(1); // the buy button is at the right
    Narrow(*element);
    element->SetText(std::move(text));
    element->SetStockCount(price);
    // Holding exactly the price is enough: with a price of 300, a stock of 300 enables the button
    // and 299 does not.
    element->Button().SetInteractable(stock->GetStockNumOnConsume(Player::Data()->Inventory) >= price);
    co_await BindFramelessIconAsync(*stock, element->StockImage());
    const Stream<> clicks = AddSE(element->Button().OnClick());
    co_return std::pair(stock, clicks);
}

void MusicDetailPopup::Order::Report(std::optional<int64_t> receiverId) const {
    // An empty receiver never equals the target. With target 7, receiver 7 runs onBuy, while
    // receiver 9 or none runs onGift; a callback that was not given is skipped.
    if (const Action& report = receiverId == targetId ? onBuy : onGift)
        report();
}

} // namespace Zav

COMPONENT(Zav::GiftButtonElement)
COMPONENT(Zav::MusicDetailPopup)
