/*
 * Fills the song panel of a room with the player's records for each difficulty, and locks or
 * unlocks its buttons around a sent choice. OnSelectChart looks up all charts of the song and
 * gives each row of cells its chart, or null where the song has none. IsSelected ties the two
 * halves together: while it is set, another selection changes nothing on the panel, so the song
 * shown and the remembered button states stay as they were.
 */
#include "client/scenes/multi/songs/MultiMusicSelectWindowView.h"

#include "client/app/MultiTicker.h"
#include "client/app/extensions/TextElementExtensions.h"
#include "client/app/sound/SoundExtensions.h"
#include "client/data/Term.h"
#include "client/data/player/Player.h"
#include "client/ui/controls/RankIcon.h"
#include "client/ui/music/DifficultyLabel.h"
#include "client/ui/music/MusicDetailViews.h"
#include "client/ui/music/ScoreText.h"
#include "framework/extensions/CollectionExtensions.h"

COMPONENT(Zav::MultiMusicSelectScoreRankCell)
COMPONENT(Zav::MultiMusicSelectComboRankCell)
COMPONENT(Zav::MultiMusicSelectDifficultyCell)
COMPONENT(Zav::MultiMusicSelectWindowView)

namespace Zav {

void MultiMusicSelectScoreRankCell::SetData(const ChartModel* model, Shared::ScoreViewType scoreViewType) {
    _rankIcon->SetUp(model, scoreViewType);
    _text->SetInt(model ? model->ClearInfo.get() : nullptr, scoreViewType, "");
}

// Without a model a default record stands in, and the number is hidden. A full combo hides it too,
// leaving the mark to speak. The loop shows the mark whose index equals the clear rank and hides
// the others.
void MultiMusicSelectComboRankCell::SetData(const ChartModel* model) {
    const ClearInfo record = model ? *model->ClearInfo : ClearInfo();
    _rankIcon->SetUp(record.ComboRank, record.ClearRank, ComboRankViewType::Rank);
    SetInt(*_text, record.MaxCombo);
    _text->gameObject().SetActive(model && !IsFullCombo(record.ClearRank));
    for (size_t rank = 0; rank < _clearRankObjects.size(); ++rank)
        if (_clearRankObjects[rank])
            _clearRankObjects[rank]->SetActive(rank == size_t(record.ClearRank));
}

void MultiMusicSelectDifficultyCell::SetData(int difficulty, const std::string& levelText) {
    _difficultyLabel->SetData(difficulty);
    _text->SetText(levelText);
}

void MultiMusicSelectWindowView::Awake() {
    AddSE(_randomButton->OnClick());
    AddSE(_delegationButton->OnClick());
}

void MultiMusicSelectWindowView::OnSelectChart(std::shared_ptr<ChartModel> model) {
    if (IsSelected)
        return;
    // Must come first: `model` is moved away here, and the lines below read `_currentModel`
    // instead.
    MusicDetailWindowBase::OnSelectChart(std::move(model));
    const int musicId = _currentModel->Master->MusicPrimaryKey;
    _jacket->SetDataChangeDifficulty(musicId);
    const auto charts = Player::GetAllDifficultyChartModels(musicId);
    const auto type = ScoreViewType ? ScoreViewType->CurrentType() : Shared::ScoreViewType::Score;
    // Starts at 1 because index 0 stands for no difficulty and holds null. The size of
    // `_scoreCells` bounds all three lists, so the other two must be at least as long.
    for (size_t difficulty = 1; difficulty < _scoreCells.size(); ++difficulty) {
        const auto chart = Zarodor::Extensions::GetOrDefault(charts, ChartDifficulty(difficulty));
        _scoreCells[difficulty]->SetData(chart.get(), type);
        _comboCells[difficulty]->SetData(chart.get());
        _difficultyCells[difficulty]->SetData(int(difficulty), chart ? chart->Master->LevelText() : "-");
    }
    // The difficulty is chosen later, so a locked chart does not matter. What a story unlocks cannot be had from here.
    _decideButton->SetInteractable(IsOwned() && IsValidTerm(*_currentModel->Master->Music()));
    _buyButton->SetInteractable(!_currentModel->GetMusicUnlockInfo());
}

// Remembers just the buttons that were interactable. A delegation button that was already locked,
// as in a medley, therefore stays locked after Reopen.
void MultiMusicSelectWindowView::SetSelected() {
    IsSelected = true;
    for (const auto& button : {_decideButton, _randomButton, _delegationButton})
        if (button->IsInteractable()) {
            button->SetInteractable(false);
            _lockedButtons.push_back(button);
        }
}

void MultiMusicSelectWindowView::Reopen() {
    IsSelected = false;
    // The exchange empties the list, so calling this again without a new SetSelected enables
    // nothing.
    for (const auto& button : std::exchange(_lockedButtons, {}))
        button->SetInteractable(true);
}

void MultiMusicSelectWindowView::ShowWaitMessage() {
    if (_awaitingTicker)
        _awaitingTicker->ShowAsync().Forget();
}

void MultiMusicSelectWindowView::HideWaitMessage() {
    if (_awaitingTicker)
        _awaitingTicker->HideImmediately();
}

} // namespace Zav
