/*
 * Turns different kinds of result into a sprite index and a shine flag. The `SetUp` overloads and
 * `ShowGradeIcon` choose the sprite lists, and `Show` applies them to the images, the shine effect
 * and the no-record object.
 */
#include "client/ui/controls/RankIcon.h"

#include "client/data/music/ChartModel.h"

COMPONENT(Zav::RankIcon)

namespace Zav {
namespace {

template <class T> std::optional<int> ToIndex(std::optional<T> rank) {
    return rank ? std::optional(int(*rank)) : std::nullopt;
}

// Gives null for a missing rank or one beyond the list. A negative index becomes a huge `size_t`
// and gives null too.
std::shared_ptr<Sprite> SpriteAt(const RankIcon::Sprites& sprites, std::optional<int> index) {
    return index && size_t(*index) < sprites.size() ? sprites[size_t(*index)] : nullptr;
}

} // namespace

void RankIcon::Show(std::optional<int> rank, const Sprites& sprites, const Sprites& baseSprites, bool shines) {
    if (_rankIconBaseImage) {
        _rankIconBaseImage->SetSprite(SpriteAt(baseSprites, rank));
        // The background needs both the flag and a sprite, so a rank without a base sprite leaves
        // no blank image.
        _rankIconBaseImage->SetEnabled(_isShowBackground && _rankIconBaseImage->Sprite());
    }
    _rankIconImage->SetSprite(SpriteAt(sprites, rank));
    _rankIconImage->SetEnabled(_rankIconImage->Sprite() != nullptr);
    // Depends on the rank and not on the sprite: a rank without a sprite does not count as a
    // missing record.
    if (_noRecord)
        _noRecord->SetActive(!rank);
    if (_shinyEffect)
        _shinyEffect->SetEnabled(shines);
}

// An empty optional compares as less than any rank, so a missing score never shines.
void RankIcon::SetUp(std::optional<ScoreRank> scoreRank, ScoreViewType viewType, const Sprites& overrideBaseSprites) {
    Show(ToIndex(scoreRank),
         viewType == ScoreViewType::TechnicalScore ? _technicalScoreRankIconSprites : _scoreRankIconSprites,
         overrideBaseSprites.empty() ? _scoreRankIconBaseSprites : overrideBaseSprites, scoreRank > ScoreRank::A);
}

void RankIcon::SetUp(const ChartModel* model, ScoreViewType viewType) {
    SetUp(model ? model->GetScoreRank(viewType) : std::nullopt, viewType);
}

void RankIcon::SetUp(std::optional<ComboRank> comboRank, ClearRank clearRank, ScoreViewType viewType) {
    SetUp(comboRank, clearRank,
          viewType == ScoreViewType::TechnicalScore ? ComboRankViewType::FullCombo : ComboRankViewType::Rank);
}

void RankIcon::SetUp(std::optional<ComboRank> comboRank, ClearRank clearRank, ComboRankViewType viewType) {
    if (viewType == ComboRankViewType::FullCombo) {
        // Clear ranks below `FullCombo` are passed on as no rank, which hides the icon and shows
        // the no-record object if there is one.
        const bool isFullCombo = clearRank >= ClearRank::FullCombo;
        return Show(isFullCombo ? std::optional(int(clearRank)) : std::nullopt, _fullComboIconSprites,
                    _comboRankIconBaseSprites, isFullCombo);
    }
    Show(ToIndex(comboRank), _comboRankIconSprites, _comboRankIconBaseSprites, comboRank > ComboRank::A);
    // Must follow `Show`, which would otherwise put the regular SS sprite back.
    if (clearRank == ClearRank::AssistFullCombo && comboRank == ComboRank::SS)
        _rankIconImage->SetSprite(_assistSSSprite);
}

void RankIcon::ShowGradeIcon(bool isPassed) {
    // Must precede `Show`, which reads the flag.
    _isShowBackground = false;
    Show(int(isPassed), _gradeRankIconSprites, {}, isPassed);
    // Moves the icon to where the hidden background is.
    if (_rankIconBaseImage)
        _rankIconImage->transform().SetPosition(_rankIconBaseImage->transform().Position());
}

} // namespace Zav
