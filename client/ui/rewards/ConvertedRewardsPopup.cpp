#include "client/ui/rewards/ConvertedRewardsPopup.h"

#include "client/app/extensions/ComponentExtensions.h"
#include "client/app/extensions/UIEventExtensions.h"
#include "client/app/popups/ShowPopup.h"
#include "client/app/sound/SoundExtensions.h"
#include "client/ui/lists/FittedList.h"
#include "client/ui/popups/LongTextPopup.h"
#include "client/ui/rewards/RewardIcon.h"
#include "framework/AutoCancellationTokenSource.h"
#include "framework/list/ListManager.h"
#include "shared/masters/CommonValueMaster.h"
#include "shared/masters/HelpMasters.h"

namespace Zav {

class ConvertedRewardListCell : public Zarodor::List::ListItemViewBase<ConvertedRewardsPopup::Row> {
  public:
    void UpdateData(const ConvertedRewardsPopup::Row& data) override {
        const auto& [before, after] = data;
        const CancellationToken token = _canceller.Token();
        SetActiveFromParent(*_beforeIcon, before.has_value());
        if (before) {
            _beforeIcon->SetIconAsync(*before, false, token).Forget();
            _beforeText->SetText(before->NameAndNum());
        }
        _afterIcon->SetIconAsync(after, false, token).Forget();
        _afterText->SetText(after.NameAndNum());
    }

    FIELDS(_beforeIcon, _afterIcon, _beforeText, _afterText)

  private:
    Ptr<RewardIcon> _beforeIcon, _afterIcon;
    Ptr<Label> _beforeText, _afterText;
    Zarodor::AutoCancellationTokenSource _canceller{*this};
};

class ConvertedRewardListView
    : public Zarodor::List::VerticalGridListManager<ConvertedRewardListCell, ConvertedRewardsPopup::Row> {};

Task<> ConvertedRewardsPopup::ShowAsync(Conversions convertedData, bool ignoreCard) {
    if (ignoreCard)
        std::erase_if(convertedData, [](const auto& pair) { return pair.first.Category == RewardCategory::Card; });
    if (convertedData.empty())
        co_return;
    std::vector<Row> rows;
    for (const auto& [granted, converted] : convertedData)
        for (size_t i = 0; i < converted.size(); ++i)
            rows.emplace_back(i == 0 ? std::optional(granted) : std::nullopt, converted[i]);
    co_await ShowPopupAndWaitAsync<ConvertedRewardsPopup>(std::move(rows));
}

Task<> ConvertedRewardsPopup::ShowAsync(std::vector<Row> data) {
    SetTitle(DefinedGameTextType::ItemConvert);
    // If the explanation is missing, the granted rewards must still be shown.
    const auto help = HelpMaster::GetOrDefault(GetValue(CommonValueType::ConvertedRewardHelpId));
    _helpButton->gameObject().SetActive(help != nullptr);
    SetShowPopup<LongTextPopup>(AddSE(_helpButton->OnClick()),
                                [help](LongTextPopup& popup) { return popup.ShowAsync(help->Title, help->Content); });
    _listFrame->Fit(int(data.size()));
    _listView->Initialize();
    _listView->SetList(std::move(data), 0);
    co_await AddCloseButtonAsync();
    co_await ShowAsync();
}

} // namespace Zav

COMPONENT(Zav::ConvertedRewardListCell)
COMPONENT(Zav::ConvertedRewardListView)
COMPONENT(Zav::ConvertedRewardsPopup)
