/*
 * Shows one chart as a jacket with a coloured frame, and fills the label, level and selection
 * frame where the template has them.
 */
#include "client/ui/music/MedleyChartView.h"

#include "client/api/DateTimeHelper.h"
#include "client/app/textures/TextureCache.h"
#include "client/app/textures/TextureExtensions.h"

COMPONENT(Zav::MedleyChartView)

namespace Zav {

Task<> MedleyChartView::SetDataAsync(const ChartMaster& chart, bool isSelected, bool isForceShow, bool isSecret) {
    const auto difficulty = size_t(chart.Difficulty);
    // Without a colour for the difficulty the frame becomes clear, whereas the label below keeps
    // its previous sprite.
    _jacketFrame->SetColor(difficulty < _jacketColors.size() ? _jacketColors[difficulty] : Color::Clear);
    if (_difficultyLabel && difficulty < _difficultySprites.size())
        _difficultyLabel->SetSprite(_difficultySprites[difficulty]);
    if (_levelText)
        _levelText->SetText(chart.LevelText());
    if (_selectedFrame)
        _selectedFrame->SetActive(isSelected);
    std::string path = isSecret ? "music_jacket/music_jacket_hidden.jpg"
                                : chart.Music()->GetTexturePath(DateTimeHelper::Now(), isForceShow);
    // This is not a coroutine, so everything except the jacket is already set when the task is
    // returned.
    return BindAsync(TextureCache::Instance().GetOrLoadAsync(std::move(path)), *_jacket);
}

} // namespace Zav
