#include "client/scenes/gacha/box/BoxGachaPopups.h"

#include "client/app/AndroidBackKey.h"
#include "client/app/popups/Popup.h"
#include "client/app/sound/SoundExtensions.h"
#include "client/data/player/Player.h"
#include "client/ui/controls/Marquee.h"
#include "shared/masters/RewardMaster.h"

COMPONENT(Zav::BoxGachaCheckRewardListCellView)
COMPONENT(Zav::BoxGachaCheckRewardListView)
COMPONENT(Zav::BoxGachaCheckRewardPopup)
COMPONENT(Zav::BoxGachaGetRewardListCellView)
COMPONENT(Zav::BoxGachaGetRewardListView)
COMPONENT(Zav::BoxGachaGetRewardPopup)
COMPONENT(Zav::BoxGachaJackpotListCellView)
COMPONENT(Zav::BoxGachaJackpotListView)
COMPONENT(Zav::BoxGachaSelectJackpotPopup)

namespace Zav {
namespace {

using Text = DefinedGameTextType;

bool CanGet(const Reward& reward) { return Player::Data()->CanGetReward(reward.Category, reward.Id); }

/// Sorts the rows accepted by `comesFirst` before the others, and each group in table order.
template <class T, class F> void SortRewards(std::vector<T>& rows, F comesFirst) {
    std::ranges::stable_sort(rows, {}, [&](const T& row) {
        return std::tuple(!comesFirst(row), row.TableMaster->AscendingSortId, row.TableMaster->Id);
    });
}

} // namespace

BoxGachaJackpotListModel::BoxGachaJackpotListModel(BoxGachaTableMaster::Row row)
    : TableMaster(std::move(row)), Reward(ToReward(*TableMaster)) {}

// ---- contents of the box

void BoxGachaCheckRewardListCellView::SetData(const BoxGachaRewardListModel& row, const BoxGachaMaster& master) {
    _stockName->SetText(row.Reward.NameAndNum());
    _rewardIcon->SetIconAsync(row.Reward, false, _loadCanceller.Token()).Forget();
    _stockNum->SetText(Format("{0}/{1}", row.LeftCount, row.TableMaster->MaxCount));
    for (const auto& mark : _getImages)
        mark->SetActive(row.LeftCount == 0);
    if (_jackpotEffect)
        _jackpotEffect->SetActive(row.TableMaster->IsJackpot(master.Id));
}

void BoxGachaCheckRewardListView::SetData(const std::vector<BoxGachaRewardListModel>& rows,
                                          const BoxGachaMaster& master) {
    Clear();
    for (const auto& row : rows) {
        auto& cell = GetCell();
        cell.SetData(row, master);
        cell.gameObject().SetActive(true);
    }
}

Task<> BoxGachaCheckRewardPopup::ShowAsync(BoxGachaMaster::Row master, BoxGachaStatus status) {
    SetTitle(Text::BoxGachaRewardList);
    co_await AddCloseButtonAsync();
    std::vector<BoxGachaRewardListModel> rows;
    for (const auto& [id, left] : status.LeftRewards)
        if (const auto row = BoxGachaTableMaster::GetOrDefault(id))
            rows.emplace_back(row, left);
    SortRewards(rows, [](const BoxGachaRewardListModel& row) { return row.LeftCount > 0; });
    const auto others = std::ranges::stable_partition(
        rows, [&](const BoxGachaRewardListModel& row) { return row.TableMaster->Id == status.SelectedJackpotId; });
    _rewardLists.at(0)->SetData({rows.begin(), others.begin()}, *master);
    _rewardLists.at(1)->SetData({others.begin(), others.end()}, *master);
    co_await ZavPopupContentBase::ShowAsync();
}

// ---- results of a draw

void BoxGachaGetRewardListCellView::SetData(const Entry& row) {
    _rewardIcon->SetIconAsync(row.first, false, _loadCanceller.Token(), true).Forget();
    _text->SetText(row.second);
}

void BoxGachaGetRewardListView::SetData(const std::vector<BoxGachaGetRewardListCellView::Entry>& rows) {
    Clear();
    for (const auto& row : rows) {
        auto& cell = GetCell();
        cell.SetData(row);
        cell.gameObject().SetActive(true);
    }
}

Task<> BoxGachaGetRewardPopup::ShowAsync(std::vector<Entry> data) {
    SetTitle(Text::BoxGachaResult);
    std::vector<BoxGachaGetRewardListCellView::Entry> rows;
    for (const auto& [row, before, after] : data) {
        const Reward reward = ToReward(*row);
        const std::string left =
            after <= 0 ? ToText(Text::BoxGachaAllGet) : Format(Text::BoxGachaLeftCount, before, after, row->MaxCount);
        rows.emplace_back(reward, reward.NameAndNum() + " " + left);
    }
    _list->SetData(rows);
    co_await AddCloseButtonAsync();
    co_await ZavPopupContentBase::ShowAsync();
    co_await WaitHideAsync();
}

// ---- choosing the featured reward

void BoxGachaJackpotListCellView::UpdateData(const BoxGachaJackpotListModel& row) {
    PlayMarquee(*_nameText, row.Reward.Name(), _nameLoopTextCanceller.Token());
    const bool canGet = CanGet(row.Reward);
    _button->SetInteractable(canGet);
    for (const auto& mark : _getImages)
        mark->SetActive(!canGet);
    _selectedFrame->SetActive(Context()->SelectedId() == row.TableMaster->Id);
    _rewardIcon->SetIconAsync(row.Reward, false, _loadCanceller.Token()).Forget();
    _rewardIcon->OnClick().Replace([this] { AndroidBackKey::TryClick(*_button); });
}

Task<int> BoxGachaSelectJackpotPopup::ShowAsync(std::vector<BoxGachaTableMaster::Row> jackpots) {
    SetTitle(Text::BoxGachaJackpotList);
    const auto context = std::make_shared<BoxGachaJackpotListContext>();
    co_await AddCancelButtonAsync();
    const auto select = co_await AddBottomButtonAsync(true);
    select->SetText(ToText(Text::Select));
    select->Button().SetInteractable(false);
    AddSE(select->Button().OnClick()).Subscribe([this, context] { ConfirmAsync(context).Forget(); });

    _list->Initialize(context);
    std::vector<BoxGachaJackpotListModel> rows(jackpots.begin(), jackpots.end());
    SortRewards(rows, [](const BoxGachaJackpotListModel& row) { return CanGet(row.Reward); });
    _list->SetList(std::move(rows));
    _list->OnSelected().Subscribe([this, context, select](const BoxGachaJackpotListModel& row) {
        SoundPlayer::SE().Play(OutgameSE::Select);
        if (context->SelectedId() == row.TableMaster->Id)
            context->SelectedData.reset();
        else
            context->SelectedData = row;
        select->Button().SetInteractable(context->SelectedId() > 0);
        _list->UpdateViews();
    });
    co_await ZavPopupContentBase::ShowAsync();
    co_await WaitHideAsync();
    co_return context->IsConfirmed ? context->SelectedId() : 0;
}

Task<> BoxGachaSelectJackpotPopup::ConfirmAsync(std::shared_ptr<BoxGachaJackpotListContext> context) {
    if (!co_await Popup().ShowOkCancelPopupAsync(Text::BoxGachaSetJackpotConfirm))
        co_return;
    context->IsConfirmed = true;
    HideAsync().Forget();
}

} // namespace Zav
