/*
 * Fills a guest book entry from a score log and keeps a copy of that log for later. UpdateData is
 * the entry point: it sets the player, date, result and song difficulties, then lets ShowStamp and
 * ShowButtons work from the stored copy. The stamp button and the delete and report streams also
 * read the copy when pressed, so they follow the entry that the cell shows at that moment.
 */
#include "client/ui/club/ScoreLogListCell.h"

#include "client/app/sound/SoundExtensions.h"
#include "client/app/textures/TextureCache.h"
#include "client/app/textures/TextureExtensions.h"
#include "client/data/player/Player.h"
#include "client/ui/controls/RankIcon.h"
#include "client/ui/music/ClearInfoView.h"
#include "client/ui/music/MusicSelectParts.h"
#include "client/ui/music/ScoreText.h"
#include "client/ui/profile/ProfileView.h"
#include "shared/live/LiveCalculator.h"
#include "shared/masters/HonorMaster.h"

COMPONENT(Zav::GuestBookDifficultyLabel)
COMPONENT(Zav::ScoreLogListCell)

namespace Zav {

void GuestBookDifficultyLabel::SetData(ChartDifficulty difficulty) {
    DifficultyLabel::SetData(int(difficulty));
    // The index is the numeric value of the difficulty, so the text objects must be in enum order.
    // Empty slots are skipped.
    for (size_t i = 0; i < _difficultyTexts.size(); ++i)
        if (_difficultyTexts[i])
            _difficultyTexts[i]->SetActive(i == size_t(difficulty));
}

void ScoreLogListCell::Awake() {
    _stampButton->OnClick().Subscribe([this] {
        if (const auto stamp = StampMaster::GetOrDefault(_scoreLog.StampId))
            SoundPlayer::PlayStamp(*stamp);
    });
}

Stream<DJBoothScoreLog> ScoreLogListCell::Presses(const Button& button) const {
    // The log is read at the press and not when the stream is made, so a subscription stays valid
    // after UpdateData has given the cell another entry.
    return AddSE(Stream<>(button.OnClick())).Select([this](const Unit&) { return _scoreLog; });
}

void ScoreLogListCell::UpdateData(const DJBoothScoreLog& log) {
    // Must come first, because ShowStamp and ShowButtons read the member and not the parameter.
    _scoreLog = log;
    _profileView->SetData(*log.Profile);
    _dateText->SetText(Format("{0:yyyy/MM/dd HH:mm}", log.CreatedAt));
    ShowResult(*log.ClearInfo);
    for (size_t i = 0; i < _difficulties.size(); ++i) {
        // A label without a chart id, or with an id that the master does not know, is hidden. With
        // three ids, the label at index 3 gets null.
        const auto chart = i < log.ChartIds.size() ? ChartMaster::GetOrDefault(log.ChartIds[i]) : nullptr;
        _difficulties[i]->gameObject().SetActive(chart != nullptr);
        if (chart)
            _difficulties[i]->SetData(chart->Difficulty);
    }
    ShowStamp();
    _comment->SetText(log.Comment);
    ShowButtons();
}

void ScoreLogListCell::ShowResult(const ClearInfo& result) {
    const ScoreViewType type = _scoreViewType->CurrentType();
    _scoreText->SetInt(&result, type);
    _comboText->SetText(Format("{0}", result.MaxCombo));
    // The technical score has its rank computed from the score itself; the other view types share
    // the rank stored in the result.
    if (_scoreRank)
        _scoreRank->SetUp(type == ScoreViewType::TechnicalScore
                              ? LiveCalculator::GetTechnicalScoreRank(result.TechnicalScore)
                              : result.ScoreRank,
                          type);
    if (_comboRank)
        _comboRank->SetUp(result.ComboRank, result.ClearRank, ComboRankViewType::Rank);
    _clearRankIcon->SetData(result.ClearRank);
}

void ScoreLogListCell::ShowStamp() {
    // An id of 0 or less means no stamp, which hides the button and loads no texture.
    const auto stamp = _scoreLog.StampId > 0 ? StampMaster::GetOrDefault(_scoreLog.StampId) : nullptr;
    const CancellationToken token = _stampCanceller.Token();
    _stampButton->gameObject().SetActive(stamp != nullptr);
    if (stamp)
        BindAsync(TextureCache::Instance().GetOrLoadAsync(stamp->GetTexturePath()),
                  *_stampButton->GetComponent<Graphic>(), token)
            .Forget();
}

void ScoreLogListCell::ShowButtons() {
    const auto& context = Context();
    // In the player's own guest book each entry can be deleted, elsewhere just those the player
    // wrote. Other entries offer the report button instead, so the two never show together, and
    // without a context neither does.
    const bool isDeletable = context && (context->IsMySetlist || _scoreLog.Profile->Id == Player::Data()->Profile->Id);
    _newBadge->SetActive(context && _scoreLog.CreatedAt > context->NewBorder);
    _deleteButton->gameObject().SetActive(isDeletable);
    _reportButton->gameObject().SetActive(context && !isDeletable);
    // An entry that cannot be reported keeps its button visible but disabled, with the reported
    // text on it.
    _reportButton->SetInteractable(_scoreLog.IsReportable);
    _reportText->SetText(_scoreLog.IsReportable ? "Report" : ToText(DefinedGameTextType::ReportedStatusText));
}

} // namespace Zav
