/*
 * Lets the player choose difficulties for a list of songs, either for all together or for the
 * current one. Taps on the difficulty selector, the mode buttons and the song views change the
 * models, the mode or the current song, and then UpdateView redraws everything from that state.
 * The choices live in the shared DifficultySelectModel objects, from which CurrentSelectModels
 * reads them back. InitializeAsync has to supply the models first, since taps are ignored while
 * there are none.
 */
#include "client/ui/music/MedleyChartDifficultySelector.h"

#include "client/api/DateTimeHelper.h"
#include "client/app/popups/Popup.h"
#include "client/app/sound/MusicPreview.h"
#include "client/app/sound/SoundExtensions.h"
#include "client/data/music/MusicSelectSaveData.h"
#include "client/ui/controls/Marquee.h"

COMPONENT(Zav::MedleyChartDifficultySelector)

namespace Zav {

void MedleyChartDifficultySelector::Awake() {
    _selector->OnChangeDifficulty().Subscribe([this](ChartDifficulty difficulty) {
        // DisableChange turns off only the difficulty selector itself. The mode buttons and song
        // views stay clickable, so each handler has to make this check.
        if (!AcceptsTaps())
            return;
        _isAllMode ? ChangeAllSongs(difficulty) : ChangeCurrentSong(difficulty);
        UpdateView();
    });
    for (const auto& button : _toggleModeButtons)
        AddSE(button->OnClick()).Subscribe([this] {
            if (!AcceptsTaps())
                return;
            _isAllMode = !_isAllMode;
            UpdateView();
        });
    for (size_t i = 0; i < _chartViews.size(); ++i)
        AddSE(_chartViews[i]->OnClick()).Subscribe([this, i] { SelectSong(i); });
}

Task<> MedleyChartDifficultySelector::InitializeAsync(std::vector<std::shared_ptr<DifficultySelectModel>> models,
                                                      bool isForceShow) {
    _models = std::move(models);
    _isForceShow = isForceShow;
    _isDisabled = false;
    _isAllMode = _models.size() > 1;
    for (const auto& button : _toggleModeButtons)
        button->gameObject().SetActive(_isAllMode); // one song has no other mode
    // Reset before UpdateView, because an index left from a longer list could be out of range for
    // the new models.
    _current = 0;
    UpdateView();
    return Done();
}

std::vector<std::shared_ptr<ChartModel>> MedleyChartDifficultySelector::CurrentSelectModels() const {
    std::vector<std::shared_ptr<ChartModel>> charts;
    for (const auto& model : _models)
        charts.push_back(model->ChartModel());
    return charts;
}

void MedleyChartDifficultySelector::DisableChange() {
    _isDisabled = true;
    _selector->DisableChange();
}

// Needs models from InitializeAsync, since UpdateView reads the current song with at() in single
// mode, which throws on an empty list.
void MedleyChartDifficultySelector::EnableChange() {
    _isDisabled = false;
    UpdateView();
}

void MedleyChartDifficultySelector::SelectSong(size_t index) {
    if (!AcceptsTaps() || index >= _models.size())
        return;
    const auto music = _models[index]->ChartModel()->Master->Music();
    // A song that fails this check leaves the mode, the current song and the preview as they were.
    if (!music->IsValidTermForceShow(_isForceShow, DateTimeHelper::Now()))
        return;
    _isAllMode = false;
    _current = index;
    PlayPreviewAsync(music, _previewCanceller.Token()).Forget();
    UpdateView();
}

void MedleyChartDifficultySelector::ChangeAllSongs(ChartDifficulty difficulty) {
    // Counts the songs that took the difficulty. If three of four do, those three change, the
    // choice is saved and the popup for the locked one appears as well.
    size_t accepted = 0;
    for (const auto& model : _models)
        accepted += model->ChangeChartDifficulty(difficulty);
    if (accepted > 0)
        MusicSelectSaveData::Load().SetDifficulty(difficulty, _models.size() > 1);
    if (accepted < _models.size())
        Popup(DefinedGameTextType::ExpertLocked)
            .ShowOkPopupAsync(DefinedGameTextType::ExpertLockedMusicHardSelected)
            .Forget();
}

void MedleyChartDifficultySelector::ChangeCurrentSong(ChartDifficulty difficulty) {
    DifficultySelectModel& song = *_models[_current];
    if (song.ChangeChartDifficulty(difficulty)) {
        // Only a lone song updates the saved difficulty here. In a medley, a choice for one song
        // is not saved.
        if (_models.size() == 1)
            MusicSelectSaveData::Load().SetDifficulty(difficulty, false);
    } else if (const auto locked = ChartMaster::Get(song.ChartModel()->Master->MusicPrimaryKey, difficulty))
        Popup().ShowOkPopupAsync(locked->LockedTextForPopup()).Forget();
}

void MedleyChartDifficultySelector::UpdateView() {
    _allModePanel->SetActive(_isAllMode);
    _singleModePanel->SetActive(!_isAllMode);
    // Views beyond the number of songs are hidden. No song is marked as selected in all mode,
    // because a choice then applies to the whole list.
    for (size_t i = 0; i < _chartViews.size(); ++i) {
        _chartViews[i]->gameObject().SetActive(i < _models.size());
        if (i < _models.size())
            _chartViews[i]
                ->SetDataAsync(*_models[i]->ChartModel()->Master, !_isAllMode && i == _current, _isForceShow, false)
                .Forget();
    }
    _isAllMode ? ShowAllSongs() : ShowCurrentSong();
}

void MedleyChartDifficultySelector::ShowAllSongs() {
    // The set removes duplicates, so one entry means that all songs agree. Four songs on the same
    // difficulty show it as selected, while a single different one gives None.
    std::set<ChartDifficulty> chosen;
    for (const auto& chart : CurrentSelectModels())
        chosen.insert(chart->Master->Difficulty);
    _selector->SetInteractable(true);
    _selector->SetDifficulty(chosen.size() == 1 ? *chosen.begin() : ChartDifficulty::None);
    // A difficulty counts as unlocked only if it is unlocked for every song, although
    // ChangeAllSongs still applies it to the songs that accept it.
    for (ChartDifficulty difficulty : ValuesOf<ChartDifficulty>())
        _selector->SetLockIcon(
            difficulty, std::ranges::all_of(_models, [&](const auto& song) { return song->IsUnlocked(difficulty); }));
}

void MedleyChartDifficultySelector::ShowCurrentSong() {
    const ChartModel& chart = *_models.at(_current)->ChartModel();
    const auto saved = MusicSelectSaveData::Load();
    PlayMarquee(*_musicName, chart.Master->Music()->GetNameOrHiddenString(DateTimeHelper::Now()),
                _musicNameLoopTextCanceller.Token());
    _stars->Show(chart.Master->MusicPrimaryKey, ClearViewType::Status);
    _clearInfoView->UpdateData(chart, saved.ScoreViewType, saved.ClearViewType, saved.ComboRankViewType);
    _selector->SetData(*chart.Master);
}

} // namespace Zav
