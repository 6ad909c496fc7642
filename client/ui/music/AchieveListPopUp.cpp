/*
 * Builds a popup with one row each for score, combo and clear count, and fills it with a cell per
 * achievement. `AddSections` creates the rows and cells from templates and returns the newly
 * completed cells, grouped into animation steps. `ShowAsync` opens the popup and then plays these
 * steps one after another. A tap on a cell shows its reward.
 */
#include "client/ui/music/AchieveListPopUp.h"

#include "client/app/sound/SoundExtensions.h"
#include "client/data/options/AssistOption.h"
#include "client/ui/rewards/RewardListPopup.h"
#include "client/ui/stocks/StockIcon.h"
#include "framework/popup/PopupElements.h"

COMPONENT(Zav::AchieveListCell)
COMPONENT(Zav::AchieveListRow)
COMPONENT(Zav::AchieveListPopUp)

namespace Zav {
namespace {

// Turns the stored goal into what the player reads. A score goal becomes the name of its rank, and
// a combo goal becomes the number of notes in a row that the rank takes on this chart, which
// depends on the simple mode. A clear count of 10 is shown as "10".
std::string Describe(const ChartAchieveMaster& achieve, const ChartMaster::Row& chart) {
    if (achieve.Type == ChartAchieveType::Score)
        return ToText(ScoreRank(achieve.Value));
    if (achieve.Type == ChartAchieveType::Combo)
        return std::to_string(LiveCalculator::GetFloatingComboCount(
            GetPlayedCharts({&chart, 1}).front(), ComboRank(achieve.Value), AssistOption::Current().IsSimpleMode));
    return std::to_string(achieve.Value);
}

} // namespace

DEFINE_FIELDS(AchieveListCell, _text, _comboText, optional(_clear), _combo, _bg, _clearCover, own(_button), _stockIcon,
              _scoreRank, _scoreRankSprites)

void AchieveListCell::Awake() { AddSE(_button->OnClick()); }

void AchieveListCell::Show(ChartAchieveMaster::Row master, AchieveState state, const std::string& description) {
    _model = std::move(master);
    // For score and combo goals, the value is the index of the rank sprite. The cast turns a
    // negative value into a huge one, so this single comparison rejects both ends of the range.
    const bool showsRank =
        _model->Type != ChartAchieveType::ClearCount && size_t(_model->Value) < _scoreRankSprites.size();
    _scoreRank->gameObject().SetActive(showsRank);
    if (showsRank)
        _scoreRank->SetSprite(_scoreRankSprites[size_t(_model->Value)]);
    _text->gameObject().SetActive(_model->Type == ChartAchieveType::ClearCount);
    _text->SetText(description);
    _combo->SetActive(_model->Type == ChartAchieveType::Combo);
    _comboText->SetText(description);

    // A newly completed achievement already gets the cover here, but its check mark waits for
    // `PlayClearAnimation`.
    _bg->SetActive(state == AchieveState::None);
    _clearCover->SetActive(state != AchieveState::None);
    if (_clear)
        _clear->SetActive(state == AchieveState::Completed);
    _stockIcon->SetIconAsync(_model->RewardStockId).Forget();
    _stockIcon->SetNumText(_model->RewardAmount);
}

void AchieveListCell::PlayClearAnimation() {
    if (!_clear)
        return;
    _clear->SetActive(true);
    // The mark shrinks from 2.5 times its size to its normal size, and the tween is tied to the
    // cell so that it does not outlive it.
    Tween::Between<float>(2.5f, 1, 0.24f,
                          [mark = _clear](float scale) { mark->transform().SetLocalScale({scale, scale, 1}); })
        .SetEase(Ease::OutCubic)
        .TieTo(*this);
}

void AchieveListRow::SetData(const std::string& title, const std::string& value) {
    _title->SetText(title);
    _value->SetText(value);
}

Task<> AchieveListPopUp::ShowAsync(ChartMaster::Row master, std::vector<AchieveInfo> achieves,
                                   std::shared_ptr<ClearInfo> clearInfo) {
    std::string difficulty = ToText(master->Difficulty);
    for (char& letter : difficulty)
        letter = char(std::toupper(letter));
    SetTitle(Format(DefinedGameTextType::AchievementCompleteRewardList, difficulty, master->Music()->Name));
    // Without a record, a default one is used, which shows rank D where no rank is set.
    const AnimationSteps steps = AddSections(master, std::move(achieves), clearInfo ? *clearInfo : ClearInfo());

    // The flag is shared because the player may press the button long after this task has finished
    // with the last step.
    auto isClosed = std::make_shared<bool>(false);
    (co_await AddOKButtonAsync())->Button().OnClick().Subscribe([isClosed] { *isClosed = true; });
    co_await ShowAsync();
    for (const auto& cells : steps) {
        co_await Delay(ClearAnimationDelayMillisecond / 1000.0);
        // The popup may have been closed or destroyed during the delay, and its cells must not be
        // touched then.
        if (*isClosed || !IsAlive())
            break;
        for (const auto& cell : cells)
            cell->PlayClearAnimation();
    }
}

AchieveListPopUp::AnimationSteps AchieveListPopUp::AddSections(const ChartMaster::Row& chart,
                                                               std::vector<AchieveInfo> achieves,
                                                               const ClearInfo& record) {
    using enum ChartAchieveType;
    const std::tuple<ChartAchieveType, GameText, std::string> sections[] = {
        {Score, DefinedGameTextType::ScoreRank, ToText(record.ScoreRank.value_or(ScoreRank::D))},
        {Combo, DefinedGameTextType::ComboCount, ToText(record.ComboRank.value_or(ComboRank::D))},
        {ClearCount, DefinedGameTextType::ClearCount, std::to_string(record.ClearCount)}};
    // Sorting before the split puts the goals of each section in ascending order; equal goals keep
    // the order in which they came.
    std::ranges::stable_sort(achieves, {}, [](const AchieveInfo& info) { return info.Master->Value; });

    AnimationSteps steps;
    for (const auto& [type, title, value] : sections) {
        auto& row = Copy(*_rowBase, &transform());
        row.gameObject().SetActive(true);
        row.SetData(title, value);
        // Counting restarts in each section, so that the sections animate side by side. With two
        // new score cells and one new combo cell, step 0 holds the first score cell and the combo
        // cell, and step 1 the second score cell.
        size_t order = 0;
        for (const auto& [master, state] : achieves) {
            if (master->Type != type)
                continue;
            auto& cell = Copy(*_cellBase, &row.Context());
            cell.gameObject().SetActive(true);
            cell.Show(master, state, Describe(*master, chart));
            // The handler keeps its own copy of the reward, as `master` is a reference into the
            // local list, which is gone when the player taps.
            cell.OnPush().Subscribe(
                [reward = Reward{RewardCategory::Stock, master->RewardStockId, master->RewardAmount}] {
                    RewardListPopup::ShowOfferAsync(DefinedGameTextType::AchievedRewards, {reward}).Forget();
                });
            if (state == AchieveState::JustComplete) {
                // Grows the list when this section has more new cells than the earlier ones, and
                // never shortens it.
                steps.resize(std::max(steps.size(), order + 1));
                steps[order++].emplace_back(cell);
            }
        }
    }
    return steps;
}

} // namespace Zav
