/*
 * Adds up the diamond rewards still obtainable on the player's playable charts and shows them in a
 * table. The popup collects the charts once and hands the same list to each difficulty row, which
 * filters it, sums its columns and sets its labels. The row's own total then goes into the grand
 * total, so a row must have its data before its total is read.
 */
#include "client/ui/menu/ObtainableDiamondCheckPopup.h"

#include "client/app/extensions/NumberExtensions.h"
#include "client/data/Term.h"
#include "client/data/music/ChartModel.h"
#include "client/data/player/Player.h"
#include "client/live/modes/LiveModeSelectPresenter.h"

namespace Zav {
namespace {

using Charts = std::vector<std::shared_ptr<ChartModel>>;

// A chart counts if its song exists, is within its term and, where the song needs a limited
// unlock, is among the player's songs.
Charts GetPlayableCharts() {
    Charts charts;
    for (const auto& chart : ChartMaster::GetList())
        if (const auto music = MusicMaster::GetOrDefault(chart->MusicPrimaryKey);
            music && IsValidTerm(*music) && (!music->IsLimitedUnlock || Player::Data()->Musics().contains(music->Id)))
            charts.push_back(ChartModel::Create(chart));
    return charts;
}

} // namespace

/// The row for one difficulty.
class ObtainableDiamondCheckPopupGroupList : public Component {
  public:
    void SetData(ChartDifficulty difficulty, const Charts& models) {
        // Starting from zeros lets SetData be called again without adding to the old sums.
        _values = {};
        const auto add = [this](size_t column, const std::vector<AchieveInfo>& achievements) {
            for (const AchieveInfo& achievement : achievements) {
                // Each reward goes into its column and into the last element. An S reward of 50
                // and an SS reward of 100 give 50, 100, 0, 0, 150.
                _values[column] += achievement.Master->RewardAmount;
                _values.back() += achievement.Master->RewardAmount;
            }
        };
        for (const auto& chart : models) {
            if (chart->Master->Difficulty != difficulty)
                continue;
            add(0, chart->GetScoreRankObtainableDiamondAchieveInfos(ScoreRank::S));
            add(1, chart->GetScoreRankObtainableDiamondAchieveInfos(ScoreRank::SS));
            add(2, chart->GetComboRankObtainableDiamondAchieveInfos(ComboRank::SS));
            add(3, chart->GetClearCountObtainableDiamondAchieveInfos());
        }
        // The row needs a label for each of the five values, as at() throws if one is missing.
        for (size_t column = 0; column < _values.size(); ++column)
            _valueTexts.at(column)->SetText(ToCommaString(_values[column]));
    }
    int TotalValue() const { return _values.back(); }

    FIELDS(_valueTexts)

  private:
    std::vector<Ptr<Label>> _valueTexts;
    std::array<int, 5> _values{}; ///< for score S, score SS, combo SS, clear count, and the total
};

Task<> ObtainableDiamondCheckPopup::ShowAsync() {
    SetTitle(DefinedGameTextType::ObtainableDiamondCheck);
    co_await AddCloseButtonAsync();
    const auto live = co_await AddCloseButtonAsync(DefinedGameTextType::Live, true);
    live->Button().OnClick().Subscribe([] {
        if (!dynamic_cast<LiveModeSelectPresenter*>(SceneManager::CurrentScene().Get()))
            SceneManager::LoadSceneAsync<LiveModeSelectPresenter>().Forget();
    });

    const Charts charts = GetPlayableCharts();
    int total = 0;
    // The index is cast to the difficulty, so the order of the groups must follow the values of
    // ChartDifficulty.
    for (size_t difficulty = 0; difficulty < _groups.size(); ++difficulty)
        if (const auto& group = _groups[difficulty]) {
            group->SetData(ChartDifficulty(difficulty), charts);
            total += group->TotalValue();
        }
    _textTotal->SetText(ToCommaString(total));
    co_await ZavPopupContentBase::ShowAsync();
}

} // namespace Zav

COMPONENT(Zav::ObtainableDiamondCheckPopupGroupList)
COMPONENT(Zav::ObtainableDiamondCheckPopup)
