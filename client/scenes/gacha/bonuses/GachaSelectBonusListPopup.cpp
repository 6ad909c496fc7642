#include "client/scenes/gacha/bonuses/GachaSelectBonusListPopup.h"

#include "client/api/ApiClient.h"
#include "client/app/popups/ShowPopup.h"
#include "client/app/popups/SimplePopup.h"
#include "client/app/screens/TryAsync.h"
#include "client/app/sound/SoundExtensions.h"
#include "client/data/player/Player.h"
#include "client/ui/rewards/ConvertedRewardsPopup.h"
#include "client/ui/rewards/RewardListPopup.h"
#include "client/ui/stocks/StockDetailPopup.h"
#include "shared/masters/CardMaster.h"
#include "shared/masters/GachaMaster.h"
#include "shared/masters/RewardMaster.h"
#include "shared/services/IGachaService.h"

COMPONENT(Zav::GachaSelectBonusConfirmPopup)
COMPONENT(Zav::GachaSelectBonusItemView)
COMPONENT(Zav::GachaSelectBonusListView)
COMPONENT(Zav::GachaSelectBonusListPopup)

namespace Zav {

using Text = DefinedGameTextType;

namespace {

Task<> AnnounceAsync(int number) {
    const auto popup = co_await PopupCreator::CreateAsync<SimplePopup>();
    co_await popup->AddTextAsync(Format(Text::SelectBonusCount, number));
    co_await popup->AddCloseButtonAsync();
    co_await popup->ShowAsync();
    co_await popup->WaitHideAsync();
}

} // namespace

Task<bool> GachaSelectBonusConfirmPopup::ShowAsync(Reward reward) {
    SetTitle(Text::Confirm);
    _icon->SetIconAsync(reward).Forget();
    _name->SetText(reward.NameAndNum());
    const auto cancel = co_await AddCancelButtonAsync(), ok = co_await AddOKButtonAsync(true);
    MarkAsCommitting(*ok);
    co_return co_await AskAsync({cancel->Button(), ok->Button()}) == 1;
}

void GachaSelectBonusItemView::UpdateData(const Reward& data) {
    const bool isOwned = data.Num == 0;
    _icon->SetIconAsync(data, false, _loadIconCanceller.Token()).Forget();
    _name->SetText(BreakBehindPrefix(data.NameAndNum()));
    _ownedCover->SetActive(isOwned);
    _buttonName->SetText(ToText(isOwned ? Text::AlreadyGot : Text::Receive));
    _button->SetInteractable(!isOwned);
}

/// The state of one visit. It is shared, because a pending choice may outlive the popup.
struct GachaSelectBonusListPopup::Run {
    GachaMaster::Row master;
    Status status;
    std::vector<Reward> cards{}, items{}; ///< cards are listed first
    std::optional<Reward> received{};     ///< from the last choice
    bool isChoosing = false;

    bool IsOnceExchangeable() const { return master->SelectBonusNumber < 2; }
    bool IsDue() const { return GachaSelectBonusListPopup::IsDue(*master, status.first); }
};

bool GachaSelectBonusListPopup::IsDue(const GachaMaster& master, const std::optional<GachaSelectBonusStatus>& status) {
    return master.SelectBonusMaxValue >= 1 && status && status->DrawCount >= status->CurrentMaxValue;
}

Task<GachaSelectBonusListPopup::Status>
GachaSelectBonusListPopup::ShowAsync(int count, GachaSelectBonusStatus currentValue, GachaMaster::Row master) {
    const Ptr<GachaSelectBonusListPopup> self = *this;
    const auto run = std::make_shared<Run>(Run{master, {currentValue, count}});
    _cardDetailSubscription = StockDetailPopup::OnBeforeCardDetail().Subscribe([this] { SaveScrollForCardDetail(); });
    _list->Initialize();
    AddSE(_list->OnSelected()).Subscribe([this, run](const Reward& item) { ChooseAsync(run, item).Forget(); });

    bool isShown = false;
    while (run->IsDue()) {
        ShowTitle(*run);
        run->received.reset();
        if (!ShowItems(*run))
            break;
        if (!std::exchange(isShown, true))
            co_await ZavPopupContentBase::ShowAsync();
        if (!run->IsOnceExchangeable())
            co_await TryAsync(*this, [number = run->status.second + 1] { return AnnounceAsync(number); });
        co_await Until([self, run] { return run->received || !self; });
        if (!run->received)
            co_return run->status;
        co_await TryAsync(*this, [item = *run->received] {
            return RewardListPopup::ShowAsync(Text::AcquiredRewards, Text::RewardReceived, {item});
        });
    }
    if (self && isShown)
        co_await HideAsync();
    co_return run->status;
}

void GachaSelectBonusListPopup::ShowTitle(const Run& run) {
    SetTitle(run.IsOnceExchangeable() ? Format(Text::GachaSelectBonusOnce, run.master->Name)
                                      : Format(Text::GachaSelectBonus, run.master->Name, run.status.second + 1,
                                               run.master->SelectBonusNumber));
}

bool GachaSelectBonusListPopup::ShowItems(Run& run) {
    run.cards.clear(), run.items.clear();
    for (const auto& card : run.master->SelectBonusCards())
        run.cards.push_back(Player::Data()->GetCardReward(card->Id));
    for (const auto& reward : run.master->SelectBonusRewards())
        run.items.push_back(ToReward(*reward));
    std::vector<Reward> all = run.cards;
    all.insert(all.end(), run.items.begin(), run.items.end());
    if (std::ranges::none_of(all, [](const Reward& item) { return item.Num != 0; }))
        return false;
    _list->SetList(std::move(all), std::exchange(*_savedScrollPosition, 0.f));
    return true;
}

Task<> GachaSelectBonusListPopup::ChooseAsync(std::shared_ptr<Run> run, Reward item) {
    if (run->received || std::exchange(run->isChoosing, true))
        co_return;
    const Ptr<GachaSelectBonusListPopup> self = *this;
    const Disposing end = Disposable([run] { run->isChoosing = false; });
    if (!co_await ShowPopupAsync<GachaSelectBonusConfirmPopup>(item))
        co_return;

    std::optional<int> cardId, rewardId;
    if (item.Category == RewardCategory::Card || item.Category == RewardCategory::DuplicateCard)
        cardId = item.Id;
    else {
        const auto isItem = [&](const Reward& other) {
            return std::tie(other.Category, other.Id, other.Num) == std::tie(item.Category, item.Id, item.Num);
        };
        const auto position = std::ranges::find_if(run->items, isItem) - run->items.begin();
        rewardId = run->master->SelectBonusRewards().at(size_t(position))->Id;
    }
    GachaSelectBonusResponse answer;
    try {
        answer = co_await ApiClient::Create<IGachaService>().SelectBonusAsync(run->master->Id, cardId, rewardId);
    } catch (...) {
        if (self)
            AllowClosingAsync().Forget();
        throw;
    }
    Player::UpdateInventory(answer.Inventory);
    run->status = {answer.SelectBonusCount, answer.SelectGachaBonusCounts};
    co_await TryAsync(*this, [=] { return ConvertedRewardsPopup::ShowAsync(answer.Inventory, true); });
    run->received = item;
}

Task<> GachaSelectBonusListPopup::AllowClosingAsync() {
    if (std::exchange(_canClose, true))
        return Done();
    return Hold([this](Held) -> Task<> { co_await AddCloseButtonAsync(); });
}

void GachaSelectBonusListPopup::SaveScrollForCardDetail() {
    if (!_list)
        return;
    *_savedScrollPosition = _list->GetContentPosition();
    _savedFromCardDetail = true;
}

void GachaSelectBonusListPopup::OnDestroy() {
    _cardDetailSubscription.Dispose();
    if (!_savedFromCardDetail)
        *_savedScrollPosition = 0;
}

} // namespace Zav
