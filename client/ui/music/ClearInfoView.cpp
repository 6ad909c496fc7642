/*
 * Puts a player's results into views by using ranks, difficulties and clear counts as indices into
 * lists of objects and sprites. A single chart goes through the ChartModel overload, which sets
 * the level and passes the rest to the overload for combined results. The song view looks up the
 * chart models of a song and draws one mark per difficulty. Both kinds of mark share one sprite
 * lookup, and the clear view type decides between rank and count.
 */
#include "client/ui/music/ClearInfoView.h"

#include "client/data/music/ChartModel.h"
#include "client/data/player/Player.h"

COMPONENT(Zav::ClearRankIcon)
COMPONENT(Zav::ClearInfoView)
COMPONENT(Zav::ClearRankStarsIcon)

namespace Zav {
namespace {

/// Returns the last sprite for a larger index.
std::shared_ptr<Sprite> SpriteOrLast(const RankIcon::Sprites& sprites, int index) {
    // The empty check comes first because std::clamp is undefined when its upper bound is below
    // the lower one. With three sprites, a count of 7 gives index 2 and a negative index gives 0.
    return sprites.empty() ? nullptr : sprites[size_t(std::clamp(index, 0, int(sprites.size()) - 1))];
}

} // namespace

void ClearRankIcon::SetData(ClearRank clearRank) {
    // A rank beyond the list, or one with a null slot, leaves all objects hidden.
    for (size_t i = 0; i < _clearRankObjects.size(); ++i)
        if (_clearRankObjects[i])
            _clearRankObjects[i]->SetActive(i == size_t(clearRank));
}

void ClearInfoView::UpdateData(const ChartModel& model, ScoreViewType scoreViewType, ClearViewType clearViewType,
                               ComboRankViewType comboRankViewType) {
    _level->SetText(model.Master->LevelText());
    UpdateData(model.ComboRank(), model.ClearInfo->ClearRank, model.GetScoreRank(scoreViewType),
               model.ClearInfo->ClearCount, scoreViewType, clearViewType, comboRankViewType);
}

void ClearInfoView::UpdateData(std::optional<ComboRank> comboRank, ClearRank clearRank,
                               std::optional<ScoreRank> scoreRank, int clearCount, ScoreViewType scoreViewType,
                               ClearViewType clearViewType, ComboRankViewType comboRankViewType) {
    _scoreRankIcon->SetUp(scoreRank, scoreViewType);
    _comboRankIcon->SetUp(comboRank, clearRank, comboRankViewType);
    _clearInfoIcon->SetSprite(clearViewType == ClearViewType::Count ? SpriteOrLast(_countStars, clearCount)
                                                                    : SpriteOrLast(_starSprites, int(clearRank)));
}

void ClearRankStarsIcon::Show(int musicId, ClearViewType clearViewType) {
    const auto charts = Player::GetAllDifficultyChartModels(musicId);
    for (size_t i = 0; i < _clearRankStars.size(); ++i) {
        if (!_clearRankStars[i])
            continue;
        const auto chart = charts.find(ChartDifficulty(i));
        // A difficulty that is not in the map uses a default record, so its star is still redrawn
        // and keeps nothing from the previous song.
        const ClearInfo record = chart == charts.end() ? ClearInfo() : *chart->second->ClearInfo;
        _clearRankStars[i]->SetSprite(clearViewType == ClearViewType::Count
                                          ? SpriteOrLast(_countSprites, record.ClearCount)
                                          : SpriteOrLast(_starSprites, int(record.ClearRank)));
    }
}

void ClearRankStarsIcon::Clear() {
    for (const auto& star : _clearRankStars)
        if (star)
            star->SetSprite(SpriteOrLast(_starSprites, 0));
}

} // namespace Zav
