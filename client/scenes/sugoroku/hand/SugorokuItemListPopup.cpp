/*
 * Lists items and kept skills with a button to use each, either on the board or to choose the
 * memory that takes a new skill. Both uses build rows and a context, and `ShowRowsAsync` passes a
 * pressed row to the given callback, one at a time. The context tells the cells which use it is
 * and which move counts are in the hand. Keeping a skill shows the list only when the player has a
 * real choice; otherwise the memory is picked directly. Both of these ways end in
 * `UpdateSugorokuSkillMemoryAsync`.
 */
#include "client/scenes/sugoroku/hand/SugorokuItemListPopup.h"

#include "client/api/ApiClient.h"
#include "client/app/popups/FailedCalls.h"
#include "client/app/popups/ShowPopup.h"
#include "client/app/sound/SoundExtensions.h"
#include "client/data/player/Player.h"
#include "client/scenes/sugoroku/board/SugorokuMapLayoutModel.h"
#include "client/scenes/sugoroku/hand/SugorokuExchangeSkillPopUp.h"
#include "client/scenes/sugoroku/hand/SugorokuSkillConfirmPopups.h"
#include "client/scenes/title/TitlePresenter.h"
#include "client/ui/stocks/StockIcon.h"
#include "framework/extensions/CollectionExtensions.h"
#include "shared/masters/CommonValueMaster.h"
#include "shared/services/ISugorokuService.h"

COMPONENT(Zav::SugorokuItemListCell)
COMPONENT(Zav::SugorokuItemListView)
COMPONENT(Zav::SugorokuItemListPopup)

namespace Zav {
namespace {

using Text = DefinedGameTextType;

int GetMemoryCount() { return GetValue(CommonValueType::SugorokuSkillMemoryStockCount); }

// Walks the ids from 1 up instead of the map, so the rows are in order of id. An id without an
// entry gives no row: with a count of 3 and entries 1 and 3, there are two rows. The item and
// stock of these rows stay null.
std::vector<SugorokuItemListModel> ListMemories(const SugorokuItemListPopup::Memories& memories) {
    std::vector<SugorokuItemListModel> rows;
    for (int id = 1; id <= GetMemoryCount(); ++id)
        if (const auto memory = memories.find(id); memory != memories.end())
            rows.push_back({.IsSkillMemory = true, .SkillMemoryId = id, .MemoryInfo = memory->second});
    return rows;
}

} // namespace

// ---- rows

void SugorokuItemListCell::UpdateData(const SugorokuItemListModel& model) {
    // A memory shows a description and an item shows its limit, so only one of the two texts is
    // visible.
    _itemUseLimitText->gameObject().SetActive(!model.IsSkillMemory);
    _itemDescriptionText->gameObject().SetActive(model.IsSkillMemory);
    model.IsSkillMemory ? ShowMemory(model) : ShowStock(model);
}

void SugorokuItemListCell::ShowMemory(const SugorokuItemListModel& model) {
    const bool hasSkill = model.MemoryInfo.IsAvailable;
    _stockIcon->SetMemoryIconAsync().Forget();
    // The number only helps to tell memories apart, so it is left out when there can be just one.
    _itemName->SetText(Format(Text::SkillMemoryItemNameFormat,
                              Context().MaxStockSkillCount < 2 ? "" : std::to_string(model.SkillMemoryId)));
    _itemDescriptionText->SetText(hasSkill ? model.MemoryInfo.SkillDescription() : ToText(Text::Unregistered));
    _useButton->gameObject().SetActive(true);
    // An empty memory can take a skill but has none to give, so on the board its button is
    // disabled.
    _useButton->SetInteractable(hasSkill || Context().IsKeepSkillPhase);
}

void SugorokuItemListCell::ShowStock(const SugorokuItemListModel& model) {
    _stockIcon->SetIconAsync(model.StockMaster->Id).Forget();
    _stockIcon->SetNumText(model.StockCount);
    _itemName->SetText(model.StockMaster->Name);
    // With 2 moves left, the text names them and the button below is disabled. At 0 the text is
    // empty.
    _itemUseLimitText->SetText(
        model.LeftMoveCount < 1 ? "" : Format(Text::ItemEffectTypeAndUseLimitMessage, model.LeftMoveCount));
    _useButton->gameObject().SetActive(model.StockCount > 0);
    // Only an item that doubles a move count needs a matching card. If its target is 3 and the
    // hand has 1, 2 and 5, it can't be used; with a 3 in the hand it can. Other items pass this
    // check with any hand.
    const auto& steps = Context().CurrentCardMoveCounts;
    const bool hasTarget = model.ItemMaster->ItemEffectType != SugorokuItemEffectType::DoubleMoveCount ||
                           std::ranges::find(steps, model.ItemMaster->TargetMoveCount) != steps.end();
    _useButton->SetInteractable(model.LeftMoveCount == 0 && hasTarget);
}

// ---- using them on the board

Task<> SugorokuItemListPopup::ShowAsync(std::shared_ptr<SugorokuMapLayoutModel> mapLayoutModel,
                                        std::vector<SugorokuActionCard> currentHandCards,
                                        std::function<Task<>(SugorokuItemListModel)> executeAction) {
    const auto status =
        co_await ApiClient::Create<ISugorokuService>().GetItemStatusesAsync(mapLayoutModel->MapMaster->Id);
    // Kept skills come first, then the items.
    auto rows = ListMemories(status.SkillMemoryInfos);
    // An item without a stock row is skipped, because its cell reads name and icon from the stock.
    // The use statuses are looked up by the id of the stock, not of the item. Items that the
    // player has none of are still listed, but without a button.
    for (const auto& item : SugorokuItemMaster::GetList())
        if (const auto stock =
                StockMaster::FirstOrDefault([&](const auto& row) { return row->SugorokuItemId == item->Id; }))
            rows.push_back(
                {.ItemMaster = item,
                 .StockMaster = stock,
                 .StockCount = Player::GetStockNum(stock->Id),
                 .LeftMoveCount = Zarodor::Extensions::GetOrDefault(status.ItemUseStatuses, stock->Id).LeftMoveCount});

    SugorokuItemListContext context{.MaxStockSkillCount = GetMemoryCount()};
    for (const auto& card : currentHandCards)
        context.CurrentCardMoveCounts.push_back(card.MoveCount);
    co_await ShowRowsAsync(std::move(rows), std::move(context), [=, this](SugorokuItemListModel row) {
        return Hold([=, this](Held) -> Task<> {
            if (row.IsSkillMemory) {
                const SugorokuExchangeMemorySkillInfo info(row.SkillMemoryId, GetMemoryCount(), row.MemoryInfo,
                                                           *mapLayoutModel);
                // The popup returns true only when a member has learned the skill. After a decline
                // the list stays open for another choice.
                if (co_await ShowPopupAsync<SugorokuExchangeSkillPopUp>(info))
                    co_await HideAsync();
            } else if (co_await SugorokuHelper::ShowConfirmPopupAsync(row.ItemMaster, row.StockMaster)) {
                // The list is hidden before the action starts. The action then runs on its own, so
                // neither the list nor its guard waits for it.
                co_await HideAsync();
                executeAction(row).Forget();
            }
        });
    });
}

Task<> SugorokuItemListPopup::ShowRowsAsync(std::vector<SugorokuItemListModel> rows, SugorokuItemListContext context,
                                            std::function<Task<>(SugorokuItemListModel)> use) {
    SetTitle(Text::UseItemSelect);
    // The cells read the context while they are filled, so it is set before the rows.
    _itemListView->Initialize(std::move(context));
    _itemListView->SetList(std::move(rows));
    AddSE(_itemListView->OnClickedUseButton())
        .Subscribe([=, this](const SugorokuItemListModel& row) { UseOneAsync(use, row).Forget(); })
        .AddTo(*this);
    co_await AddCancelButtonAsync();
    // Returns when the popup is shown, not when it is closed. A caller that needs a result has to
    // wait for the hiding itself.
    co_await ZavPopupContentBase::ShowAsync();
}

Task<> SugorokuItemListPopup::UseOneAsync(std::function<Task<>(SugorokuItemListModel)> use, SugorokuItemListModel row) {
    // Ignores presses on any row until the current use has ended, so that two confirmations or
    // calls can't overlap.
    if (std::exchange(_isUsing, true))
        co_return;
    const Disposing end = Disposable([this] { _isUsing = false; });
    co_await use(row);
}

// ---- keeping a skill

Task<bool> SugorokuItemListPopup::ShowAsync(SugorokuSkillMemoryInfoResponse response,
                                            SugorokuExchangeSkillInfo exchangeSkillInfo, CardPtr card) {
    // Refers into `response`, which is a parameter by value and so lives until this coroutine
    // ends, also across the awaits below.
    const Memories& memories = response.SkillMemoryInfos;
    // Without a memory there is nowhere to keep the skill. False leaves the caller's popup open,
    // so the player can decide otherwise.
    if (memories.empty())
        co_return false;
    // Ids start at 1, so 0 means that no memory is empty. An empty one is taken without showing
    // the list.
    if (const int id = response.ExistsEmptyMemoryId)
        co_return co_await UpdateSugorokuSkillMemoryAsync(Zarodor::Extensions::GetOrDefault(memories, id), id,
                                                          exchangeSkillInfo, card);
    // A single memory leaves nothing to choose, so the player goes straight to the confirmation
    // for it.
    if (GetMemoryCount() == 1)
        co_return co_await UpdateSugorokuSkillMemoryAsync(memories.begin()->second, memories.begin()->first,
                                                          exchangeSkillInfo, card);
    co_return co_await ShowPopupAsync<SugorokuItemListPopup>(memories, exchangeSkillInfo, card);
}

Task<bool> SugorokuItemListPopup::ShowAsync(Memories skillMemoryInfos, SugorokuExchangeSkillInfo exchangeSkillInfo,
                                            CardPtr card) {
    // Shared with the handler, which sets it while this coroutine waits for the list to be hidden.
    // If the player closes the list without keeping the skill, it stays false.
    const auto isKept = std::make_shared<bool>(false);
    const SugorokuItemListContext context{.MaxStockSkillCount = GetMemoryCount(), .IsKeepSkillPhase = true};
    co_await ShowRowsAsync(ListMemories(skillMemoryInfos), context, [=, this](SugorokuItemListModel row) {
        return Hold([=, this](Held) -> Task<> {
            *isKept =
                co_await UpdateSugorokuSkillMemoryAsync(row.MemoryInfo, row.SkillMemoryId, exchangeSkillInfo, card);
            // After a refused overwrite the list stays open, and another memory can be chosen.
            if (*isKept)
                co_await HideAsync();
        });
    });
    co_await WaitHideAsync();
    co_return *isKept;
}

Task<bool> SugorokuItemListPopup::UpdateSugorokuSkillMemoryAsync(SugorokuSkillMemoryInfo memoryInfo, int skillMemoryId,
                                                                 SugorokuExchangeSkillInfo exchangeSkillInfo,
                                                                 CardPtr card) {
    // Nothing is sent before the player agrees, since the call replaces whatever the memory holds.
    if (!co_await SugorokuMemorySkillOverwriteConfirmPopup::ShowAsync(exchangeSkillInfo, memoryInfo, card))
        co_return false;
    if (co_await OrShowErrorAsync(ApiClient::Create<ISugorokuService>().UpdateSugorokuSkillMemoryAsync(
            exchangeSkillInfo.MapMaster->Id, skillMemoryId, exchangeSkillInfo.LiveData.EnemyId)))
        co_return true;
    // Reached only when the call has failed. The popups that led here are removed as well, and the
    // false result keeps their handlers from hiding them again.
    PopupRoot::DestroyAllPopups(); // the board asks again when it opens
    SceneManager::LoadSceneAsync<TitlePresenter>().Forget();
    co_return false;
}

} // namespace Zav
