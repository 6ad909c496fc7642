/*
 * Gathers what the board game's screens need to know about skills, bonuses, items and cards, and
 * asks the player before an item is used. The functions hold no state of their own; they read the
 * master tables, the player's data and the save record when called. The item queries share one
 * walk over item and stock rows, so they agree on which items count for an effect. The pair from
 * `FindItem` is what `ShowConfirmPopupAsync` takes, but it has to be checked for null first,
 * because the popup code dereferences the rows.
 */
#include "client/scenes/sugoroku/SugorokuHelper.h"

#include "client/api/DateTimeHelper.h"
#include "client/app/popups/Popup.h"
#include "client/app/popups/ZavPopupContentBase.h"
#include "client/data/live/LiveStartInfo.h"
#include "client/data/live/ModeInfos.h"
#include "client/data/player/Player.h"
#include "client/live/results/LiveResultData.h"
#include "client/scenes/sugoroku/SugorokuSaveData.h"
#include "client/scenes/sugoroku/board/SugorokuMapLayoutModel.h"
#include "client/scenes/sugoroku/hand/SugorokuItemModel.h"
#include "framework/extensions/CollectionExtensions.h"

namespace Zav {

using Text = DefinedGameTextType;
using Zarodor::Extensions::GetOrDefault;

// The number goes into the name only if more than one memory is possible: id 2 with a maximum of 3
// is formatted with "2", with a maximum of 1 with an empty text.
SugorokuExchangeMemorySkillInfo::SugorokuExchangeMemorySkillInfo(int skillMemoryId, int maxMemoryCount,
                                                                 SugorokuSkillMemoryInfo skillMemoryInfo,
                                                                 const SugorokuMapLayoutModel& mapLayoutModel)
    : SkillMemoryId(skillMemoryId),
      MemoryItemName(Format(Text::SkillMemoryItemNameFormat, maxMemoryCount > 1 ? std::to_string(skillMemoryId) : "")),
      MemoryInfo(skillMemoryInfo), MainCards(mapLayoutModel.MainCards()), MapId(mapLayoutModel.MapMaster->Id) {}

// Works only for a live that was started from the board, as `SugorokuInfo` is dereferenced
// unchecked. The inner braces fill the base `SugorokuExchangeSkillInfo`; the result and the score
// follow as the struct's own fields.
SugorokuLiveResultInfo SugorokuHelper::CreateSugorokuResultInfo(const LiveResultData& resultData) {
    const LiveStartSugorokuInfo& live = *resultData.LiveStartInfo->SugorokuInfo;
    return {
        {live.LiveData, live.MainCards(), live.MapMaster}, live.Result, resultData.LiveFinishRequest.ScoreData.Score};
}

// The response must hold at least one live; `at(0)` throws on an empty list.
SugorokuExchangeSkillInfo
SugorokuHelper::ConvertExchangeSkillInfoFromMapResponse(const SugorokuMapStatusResponse& mapStatusResponse,
                                                        const SugorokuMapLayoutModel& mapLayoutModel) {
    return {mapStatusResponse.Lives.at(0), mapLayoutModel.MainCards(), mapLayoutModel.MapMaster};
}

std::string SugorokuHelper::GetBonusDetailText(const SugorokuBonus& bonusData) {
    switch (bonusData.BonusTimeType()) {
    case SugorokuBonusTimeType::Infinite:
        return ToText(Text::SugorokuBonusEternity);
    case SugorokuBonusTimeType::MoveCount:
        return Format(Text::SugorokuBonusMoveCount, bonusData.BonusRemainValue);
    case SugorokuBonusTimeType::Time:
        // A timed bonus can run out while it is still listed, so its end is compared with the
        // current time on each call.
        return bonusData.IsValid(DateTimeHelper::Now()) ? Format(Text::SugorokuBonusLeftTime, bonusData.BonusEndDate)
                                                        : ToText(Text::SugorokuBonusExpired);
    case SugorokuBonusTimeType::Once:
        return ToText(Text::SugorokuBonusEndOnActivation);
    }
    // Reached only by a type without a case above, which gets an empty text.
    return {};
}

// ---- items

namespace {

/// Calls back with each item of that effect that has a stock.
template <class F> void ForEachStock(SugorokuItemEffectType itemType, F call) {
    // An effect can belong to several items, so `call` may run more than once, in the order of the
    // item list. An item without a stock row is passed over, and of several rows for one item only
    // the first counts.
    for (const auto& item : SugorokuItemMaster::GetList())
        if (item->ItemEffectType == itemType)
            if (const auto stock =
                    StockMaster::FirstOrDefault([&](const auto& row) { return row->SugorokuItemId == item->Id; }))
                call(item, stock);
}

// Two effects have a switch of their own, and the rest share one. The record is loaded for each
// question, so a changed setting counts from the next item on.
bool IsQuestionSkipped(SugorokuItemEffectType itemType) {
    const auto settings = SugorokuSaveData::Load();
    switch (itemType) {
    case SugorokuItemEffectType::ChangeHand:
        return settings.DisplayChangeHandConfirmSkip;
    case SugorokuItemEffectType::ModifyMemberDeck:
        return settings.DisplayModifyMemberConfirmSkip;
    default:
        return settings.DisplayUseItemConfirmSkip;
    }
}

std::string GetQuestion(const SugorokuItemMaster& item, const std::string& name) {
    switch (item.ItemEffectType) {
    case SugorokuItemEffectType::ChangeHand:
        return Format(Text::ChangeHandConfirmDescription, name);
    case SugorokuItemEffectType::DoubleMoveCount:
        // The text names the move count before and after: a `TargetMoveCount` of 3 is shown as 3
        // and 6.
        return Format(Text::DoubleMoveCountConfirmDescription, name, item.TargetMoveCount, item.TargetMoveCount * 2);
    case SugorokuItemEffectType::GetBonus:
        return Format(Text::GetBonusConfirmDescription, name);
    case SugorokuItemEffectType::ModifyMemberDeck:
        return Format(Text::ModifyMemberDeckConfirmDescription, name);
    }
    return {};
}

} // namespace

// One usable item is enough. Both conditions must hold for the same stock: a waiting item that the
// player holds and a ready one that has run out do not add up to a usable one.
bool SugorokuHelper::GetIsUsableItem(const SugorokuItemModel& model, SugorokuItemEffectType itemType) {
    bool isUsable = false;
    ForEachStock(itemType, [&](const auto&, const auto& stock) {
        isUsable |=
            Player::GetStockNum(stock->Id) > 0 && GetOrDefault(model.ItemUseStatuses, stock->Id).LeftMoveCount < 1;
    });
    return isUsable;
}

int SugorokuHelper::GetUseItemAmount(SugorokuItemEffectType itemType) {
    int amount = 0;
    ForEachStock(itemType, [&](const auto&, const auto& stock) { amount += Player::GetStockNum(stock->Id); });
    return amount;
}

std::pair<SugorokuItemMaster::Row, StockMaster::Row> SugorokuHelper::FindItem(SugorokuItemEffectType itemType) {
    std::pair<SugorokuItemMaster::Row, StockMaster::Row> found;
    ForEachStock(itemType, [&](const auto& item, const auto& stock) {
        // Later matches must not replace the first, since the walk cannot be stopped early.
        if (!found.first)
            found = {item, stock};
    });
    return found;
}

Task<bool> SugorokuHelper::ShowConfirmPopupAsync(SugorokuItemMaster::Row itemMaster, StockMaster::Row stockMaster) {
    if (IsQuestionSkipped(itemMaster->ItemEffectType))
        co_return true;
    const bool changesMembers = itemMaster->ItemEffectType == SugorokuItemEffectType::ModifyMemberDeck;
    co_return co_await Popup(changesMembers ? Text::MemberChangeConfirm : Text::UseItemConfirm)
        .ShowOkCancelPopupAsync(GetQuestion(*itemMaster, stockMaster->Name));
}

// Only the OK button is passed as an answer, so any value means OK and an empty result means that
// the popup was closed without it.
Task<bool> SugorokuHelper::AskAsync(Ptr<ZavPopupContentBase> popup) {
    co_await popup->AddCancelButtonAsync();
    const auto ok = co_await popup->AddOKButtonAsync(true);
    co_return (co_await popup->AskAsync({ok->Button()})).has_value();
}

// The result has one slot for each id, in the same order, so callers can match the two by index.
SugorokuCards SugorokuHelper::GetOwnCards(std::span<const int> cardIds) {
    SugorokuCards cards;
    for (const int id : cardIds)
        cards.push_back(GetOrDefault(Player::Data()->Cards(), id));
    return cards;
}

// Takes the vector by value and swaps each card for the one the player holds now under the same
// id. A card that is no longer there becomes null, and the slots keep their positions.
SugorokuCards SugorokuHelper::GetOwnCards(SugorokuCards copies) {
    for (auto& card : copies)
        if (card)
            card = GetOrDefault(Player::Data()->Cards(), card->Id);
    return copies;
}

} // namespace Zav
