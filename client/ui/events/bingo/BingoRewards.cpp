/*
 * Looks up the rewards of bingo cards and shows them, both as a list of what each phase still
 * offers and as a popup of what a draw has won. In the list, a card type leads to `RenderView`,
 * which selects a phase; phase and category changes publish a `Selection`, whose subscriber fills
 * the cells from `GetRewards`. `_shownType`, `_currentPhase` and `_selection` carry the state
 * between these steps, so the subscriptions are made before the tabs are bound.
 */
#include "client/ui/events/bingo/BingoRewards.h"

#include "client/app/extensions/ComponentExtensions.h"
#include "client/data/player/Player.h"
#include "client/ui/controls/Marquee.h"
#include "framework/extensions/CollectionExtensions.h"
#include "framework/helpers/EnumHelper.h"
#include "shared/DefinedGameTextType.h"
#include "shared/masters/StockMaster.h"

COMPONENT(Zav::BingoRewardPhaseSelectButton)
COMPONENT(Zav::BingoRewardPhaseSelector)
COMPONENT(Zav::BingoRewardCell)
COMPONENT(Zav::BingoRewardList)
COMPONENT(Zav::BingoRewardConfirmPopup)
COMPONENT(Zav::RewardWithName)
COMPONENT(Zav::BingoAcquiredRewardsPopup)

namespace Zav {

using Text = DefinedGameTextType;
using Zarodor::Helpers::EnumHelper;

std::vector<BingoCardMaster::Row> GetBingoPhases(BingoCardType type) {
    auto phases = BingoCardMaster::Where([=](auto& row) { return row->CardType == type; }).ToList();
    // Callers rely on this order: they take the neighbour of a phase as the one that follows it,
    // and use positions in the list as phase indexes.
    std::ranges::stable_sort(phases, {}, &BingoCardMaster::MinCardNumber);
    return phases;
}

Reward ToReward(const BingoRewardMaster& row) {
    return {.Category = row.RewardCategory, .Id = row.RewardId, .Num = row.RewardAmount};
}

std::optional<Reward> FindCompleteReward(const BingoCardMaster& card) {
    // Takes the first matching row; a phase without a `Complete` reward gives nothing, and the
    // card then hides that part.
    const auto row = BingoRewardMaster::FirstOrDefault([&](auto& reward) {
        return reward->RewardPhaseId == card.RewardPhaseId && reward->Category == BingoRewardCategory::Complete;
    });
    return row ? std::optional(ToReward(*row)) : std::nullopt;
}

bool HasSpecialCard() { return Player::GetStockNum(StockMaster::SpecialBingoCardId) > 0; }

// ---- the parts of the list

void BingoRewardPhaseSelectButton::UpdateContent(const BingoRewardPhaseSelectData& data, bool isSelected) {
    const int first = data.Master->MinCardNumber;
    const int next = data.NextMaster ? data.NextMaster->MinCardNumber : 0;
    // With phases starting at 1, 10 and 11, the first label runs from 1 to 10 - 1 = 9, the second
    // names card 10 alone because 11 - 10 = 1, and the last is open-ended.
    const std::string label = !data.NextMaster    ? Format(Text::BingoCardLoopNo, first)
                              : next - first <= 1 ? Format(Text::BingoCardNo, first)
                                                  : Format("{0} {1} {2}", Format(Text::BingoCardLoopNo, first),
                                                           ToText(Text::EngTo), Format(Text::BingoCardNo, next - 1));
    SetActiveFromParent(*_selectedLabel, isSelected);
    _selectedLabel->SetText(label);
    _unselectedLabel->SetText(label);
    const auto current = EventBingo::GetBingoCardMaster(data.CardNumber, data.CardType);
    // `data.CardNumber` is the player's card, not one of this phase, so phases that the player has
    // already left cannot be selected.
    _button->SetInteractable(first >= current->MinCardNumber);
}

void BingoRewardCell::UpdateData(const BingoRewardCellModel& data) {
    const Reward reward = ToReward(*data.Master);
    _itemIcon->SetIconAsync(reward, false, _iconCanceller.Token(), true).Forget();
    PlayMarquee(*_rewardName, reward.Name(), _rewardNameLoopTextCanceller.Token());
    _amount->SetText(Format("×{0}", reward.Num));
    // What is left out of the maximum: 3/5 after two of five have been won.
    _amountInBox->SetText(Format("{0}/{1}", data.RemainingNum, data.Master->MaxCount));
}

// ---- the list

Task<> BingoRewardConfirmPopup::ShowAsync(BingoCardTypeData cardTypeData) {
    _data = std::move(cardTypeData);
    SetTitle(Text::RewardsConfirm);
    _rewardList->Initialize();
    const auto showRewards = ScrollToggleExtensions::Bind<Selection>(_onSelected, *_rewardList);
    _onSelected
        .Subscribe([this, showRewards](const Selection& selection) {
            // Remembered so that a later change of the phase keeps the category, and the other way
            // round.
            _selection = selection;
            showRewards(GetRewards(selection), selection);
        })
        .AddTo(*this);
    _phaseSelector->OnSelectChanged()
        .Subscribe([this](int phase) { _onSelected.Publish({phase, _selection.second}); })
        .AddTo(*this);
    // Comes before the card types, because their tab leads to a phase selection that is published
    // with the category held in `_selection`.
    BindCategories();
    BindCardTypes();
    co_await AddCloseButtonAsync();
    co_await ShowAsync();
}

void BingoRewardConfirmPopup::BindCardTypes() {
    std::vector<std::string> names;
    int current = 0;
    for (const BingoModel& model : _data.BingoModels) {
        if (model.CardType == _data.CurrentCardType)
            current = int(names.size());
        names.push_back(EnumHelper::GetName(model.CardType));
    }
    _cardTypeTab->gameObject().SetActive(names.size() > 1);
    // The names were added in the order of `BingoModels`, so the index of a tab is also the index
    // of its model.
    OnSelectChanged(_cardTypeTab->Create(current, names))
        .Subscribe([this](int index) { RenderView(_data.BingoModels.at(size_t(index))); })
        .AddTo(*this);
}

void BingoRewardConfirmPopup::BindCategories() {
    Toggles toggles;
    const auto categories = EnumHelper::GetValues<BingoRewardCategory>();
    for (const BingoRewardCategory category : categories) {
        auto& toggle = Clone(*_categoryToggleBase);
        toggle.SetText(EnumHelper::GetName(category));
        toggle.gameObject().SetActive(true);
        toggles.push_back(toggle.Toggle());
    }
    // The template is needed only for cloning. As it is gone afterwards, this method can run just
    // once for each popup.
    _categoryToggleBase->gameObject().Destroy();
    ResetToggles(toggles);
    OnSelectChanged(toggles)
        .Subscribe([this, categories](int index) {
            _selection.second = categories.at(size_t(index));
            // Until `RenderView` has selected a phase there is no valid index to look rewards up
            // with; the category is stored and takes effect with that first selection.
            if (_phaseSelector->CurrentIndex() >= 0)
                _onSelected.Publish(_selection);
        })
        .AddTo(*this);
}

void BingoRewardConfirmPopup::RenderView(const BingoModel& model) {
    // Set before the phase is selected below, since `GetRewards` reads both the type and
    // `_currentPhase`.
    _shownType = model.CardType;
    _cardNumber->SetText(Format(Text::BingoCardNo, model.CardNumber));
    const auto rows = GetBingoPhases(model.CardType);
    const auto current = EventBingo::GetBingoCardMaster(model.CardNumber, model.CardType);
    std::vector<BingoRewardPhaseSelectData> phases;
    for (size_t i = 0; i < rows.size(); ++i) {
        if (rows[i] == current)
            _currentPhase = int(i);
        // The last phase gets no successor, which its button shows as an open-ended range.
        phases.push_back({rows[i], i + 1 < rows.size() ? rows[i + 1] : nullptr, model.CardNumber, model.CardType});
    }
    _phaseSelector->SetData(std::move(phases));
    _phaseSelector->Select(_currentPhase);
}

std::vector<BingoRewardCellModel> BingoRewardConfirmPopup::GetRewards(const Selection& selection) const {
    const auto& [phase, category] = selection;
    const auto model = std::ranges::find(_data.BingoModels, _shownType, &BingoModel::CardType);
    // `phase` is a position in the sorted list, the same one that `RenderView` handed to the
    // selector; `at` throws for any other.
    const int phaseId = GetBingoPhases(_shownType).at(size_t(phase))->RewardPhaseId;
    std::vector<BingoRewardCellModel> cells;
    for (const auto& row : BingoRewardMaster::GetList())
        if (row->RewardPhaseId == phaseId && row->Category == category) {
            // The counts belong to the present card, so they are subtracted in its own phase only.
            // With a maximum of 5 and 2 won, 3 remain there, while a later phase shows all of its
            // rewards.
            const int got = phase == _currentPhase ? Zarodor::Extensions::GetOrDefault(model->GotRewards, row->Id) : 0;
            cells.push_back({row, row->MaxCount - got});
        }
    return cells;
}

// ---- what was won

void RewardWithName::Render(const Reward& reward) {
    _icon->SetIconAsync(reward, false, {}, true).Forget();
    _name->SetText(reward.Name());
    _amount->SetText(Format("×{0}", reward.Num));
}

Task<> BingoAcquiredRewardsPopup::ShowAsync(OrderedMap<int, int> rewards) {
    SetTitle(Text::AcquiredRewards);
    // All containers start hidden, and the loop brings back those whose category has won
    // something.
    for (const auto& container : _rewardsContainers)
        SetActiveFromParent(*container, false);
    for (const auto& [id, count] : rewards) {
        const auto row = BingoRewardMaster::GetOrDefault(id);
        if (!row)
            continue;
        // The value of the category is the index, so the containers must be in the order of the
        // enum.
        const auto& container = _rewardsContainers.at(size_t(row->Category));
        // Shows one view for each win instead of a total: a count of 3 gives three equal entries,
        // each with the amount of a single reward.
        for (int i = 0; i < count; ++i) {
            auto& view = Copy(*_rewardViewBase, container.Get());
            view.Render(ToReward(*row));
            view.gameObject().SetActive(true);
        }
        SetActiveFromParent(*container, true);
    }
    co_await AddCloseButtonAsync();
    co_await ShowAsync();
}

} // namespace Zav
