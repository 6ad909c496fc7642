/*
 * Shows difficulties by index, as a sprite for one difficulty or as level texts for all charts of
 * a song.
 */
#include "client/ui/music/DifficultyLabel.h"

#include "shared/masters/ChartMaster.h"

COMPONENT(Zav::DifficultyLabel)
COMPONENT(Zav::AllDifficultyView)

namespace Zav {

void DifficultyLabel::SetData(int difficulty) {
    // A negative difficulty turns into a huge size_t, so it fails the range check like one that is
    // too large and yields null, which hides the image below.
    _iconImage->SetSprite(size_t(difficulty) < _difficultySprites.size() ? _difficultySprites[size_t(difficulty)]
                                                                         : nullptr);
    _iconImage->gameObject().SetActive(_iconImage->Sprite() != nullptr);
}

void AllDifficultyView::SetData(const MusicMaster& music) {
    for (size_t i = 0; i < _texts.size(); ++i)
        if (_texts[i]) {
            const auto chart = ChartMaster::Get(music.Id, ChartDifficulty(i));
            _texts[i]->SetText(chart ? chart->LevelText() : "-");
        }
}

void AllDifficultyView::Clear() {
    for (const auto& text : _texts)
        if (text)
            text->SetText("");
}

} // namespace Zav
