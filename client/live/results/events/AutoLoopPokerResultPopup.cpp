/*
 * Fills a popup with two lists, the poker hands and the link bonuses, and a coin total. Each row
 * is a copy of one template view, placed under the list it belongs to, and an empty list gets a
 * row of dashes.
 */
#include "client/live/results/events/AutoLoopPokerResultPopup.h"

#include "framework/helpers/EnumHelper.h"

COMPONENT(Zav::PokerCountResultView)
COMPONENT(Zav::AutoLoopPokerResultPopup)

namespace Zav {

void PokerCountResultView::SetData(const std::string& targetText, const std::string& countText) {
    _targetText->SetText(targetText);
    _countText->SetText(countText);
}

void AutoLoopPokerResultPopup::AddRow(const Ptr<RectTransform>& rows, const std::string& name,
                                      const std::string& count) {
    PokerCountResultView& row = Copy(*_countResultView, rows.Get());
    // Activates the copy whatever the template's own state is.
    row.gameObject().SetActive(true);
    row.SetData(name, count);
}

Task<> AutoLoopPokerResultPopup::ShowAsync(OrderedMap<PokerHandCategory, int> pokerHandCountDic,
                                           std::optional<PokerEventLinkBonusData> linkBonusData) {
    // Without bonus data a default object stands in, so the code below needs no further checks.
    const PokerEventLinkBonusData bonuses = linkBonusData.value_or(PokerEventLinkBonusData());
    SetTitle(DefinedGameTextType::AutoLoopLiveRewards);
    _getCoinsText->SetText(std::to_string(bonuses.TotalLinkBonus));
    if (pokerHandCountDic.empty())
        AddRow(_pokerHandsRect, "-", "-");
    // Hands with a count of 0 get no row: with 2 of one hand and 0 of another, one row appears.
    for (const auto& [hand, count] : pokerHandCountDic)
        if (count > 0)
            AddRow(_pokerHandsRect, Zarodor::Helpers::EnumHelper::GetName(hand), std::to_string(count));
    if (bonuses.PokerLinkBonuses.empty())
        AddRow(_linkBonusesRect, "-", "-");
    for (const auto& [name, count] : bonuses.PokerLinkBonuses)
        AddRow(_linkBonusesRect, name, std::to_string(count));
    // The template has served its purpose once the rows are copied, and must not show up as a row
    // itself.
    _countResultView->gameObject().SetActive(false);
    co_await AddCloseButtonAsync();
    co_await ShowAsync();
}

} // namespace Zav
