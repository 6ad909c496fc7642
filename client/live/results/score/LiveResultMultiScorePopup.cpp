/*
 * Fills one cell per seat with the result of the player sitting there and then opens the popup.
 * The data comes from the connection holder, which keeps users by seat but charts, play data and
 * assist states by user id. A cell is filled step by step, and filling stops at the first thing
 * that is not there, so a player without charts or play data still appears by name. The judgement
 * rows must be set up before the score is written.
 */
#include "client/live/results/score/LiveResultMultiScorePopup.h"

#include "client/data/music/ChartModel.h"
#include "client/data/player/Rooms.h"
#include "client/live/multi/MultiConnectionHolderModule.h"
#include "client/live/results/LiveResultData.h"
#include "client/live/results/LiveResultPanels.h"
#include "client/live/score/LiveModel.h"
#include "client/live/stage/views/MultiLiveConsts.h"
#include "client/ui/cards/CardIcon.h"
#include "client/ui/music/DifficultyLabel.h"
#include "client/ui/music/DifficultyMedleyLabel.h"
#include "client/ui/music/ScoreText.h"
#include "engine/ui/layout/LinearLayoutGroup.h"
#include "framework/extensions/CollectionExtensions.h"

COMPONENT(Zav::LiveResultMultiScoreCell)
COMPONENT(Zav::LiveResultMultiScorePopup)

namespace Zav {

using Text = DefinedGameTextType;

// Call before SetScore, which looks at whether the first of these objects is active to decide
// which counts to list.
void LiveResultMultiScoreCell::ShowJustPerfectObjects() {
    for (const auto& object : _justPerfectObjects)
        object->SetActive(true);
    _evaluationsLayoutGroup->SetSpacing(-1);
}

void LiveResultMultiScoreCell::SetUser(const RoomUser& roomUser, Color color) {
    _userNamePlate->SetColor(color);
    _userName->SetText(roomUser.Name);
    _you->SetActive(IsMe(roomUser));
    _card->SetDataAsync(roomUser.Card, CardIcon::Settings::NoDetail, DestroyToken()).Forget();
}

void LiveResultMultiScoreCell::SetDifficulty(const std::vector<ChartDifficulty>& difficulties, bool isMedley) {
    // Without difficulties, a single song shows neither label; a medley shows its own label in any
    // case.
    _difficulty->gameObject().SetActive(!isMedley && !difficulties.empty());
    _difficultyMedley->gameObject().SetActive(isMedley);
    if (isMedley)
        _difficultyMedley->SetData(difficulties);
    else if (!difficulties.empty())
        _difficulty->SetData(int(difficulties.front()));
}

void LiveResultMultiScoreCell::SetScore(const ScoreData& scoreData, ClearRank clearRank, ScoreViewType viewType) {
    _score->SetInt(scoreData.Score, viewType);
    // The active state of the first object serves as the flag, so the list of objects must not be
    // empty.
    const EvaluationCounts counts =
        GetListedCounts(scoreData.GetEvaluationCounts(), _justPerfectObjects.front()->IsActive());
    // Stops at the shorter of the two lists, so labels without a count keep their text.
    for (size_t i = 0; i < std::min(counts.size(), _evaluations.size()); ++i)
        _evaluations[i]->SetText(std::to_string(counts[i]));
    _maxCombo->SetText(std::to_string(scoreData.MaxCombo));
    // The position in the list is the number of the clear rank, so at most one object is active
    // afterwards.
    for (size_t rank = 0; rank < _clearRankObjects.size(); ++rank)
        if (_clearRankObjects[rank])
            _clearRankObjects[rank]->SetActive(rank == size_t(clearRank));
}

Task<> LiveResultMultiScorePopup::ShowAsync(Ptr<MultiConnectionHolderModule> holder,
                                            std::shared_ptr<const LiveResultData> data, ScoreViewType scoreViewType) {
    using Zarodor::Extensions::GetOrDefault;
    if (data->IsMedley())
        SetTitle(Text::LiveResultMemberScoreMedley);
    else
        SetTitle(Format(Text::LiveResultMemberScore, data->LiveModel->FirstChart()->Master->Music()->Name));
    const bool showsJustPerfect = ListsJustPerfect(*data->LiveModel);
    for (size_t seat = 0; seat < _cells.size(); ++seat) {
        LiveResultMultiScoreCell& cell = *_cells[seat];
        // Runs over the cells and not the users: with 3 users, the cells from index 3 on are
        // hidden.
        cell.gameObject().SetActive(seat < holder->Users.size());
        if (seat >= holder->Users.size())
            continue;
        if (showsJustPerfect)
            cell.ShowJustPerfectObjects();
        const RoomUser& user = holder->Users[seat];
        cell.SetUser(user, MultiLiveConsts::PlayerTextColor.at(seat));
        const auto charts = GetOrDefault(holder->Charts, user.Id);
        if (charts.empty())
            continue;
        std::vector<ChartDifficulty> difficulties;
        for (const auto& chart : charts)
            difficulties.push_back(chart->Difficulty);
        cell.SetDifficulty(difficulties, data->IsMedley());
        const auto play = holder->PlayData.find(user.Id);
        if (play == holder->PlayData.end())
            continue;
        // A copy, so that replacing the score below leaves the holder's play data as it was.
        ScoreData score = play->second.ScoreData;
        // The technical score is worked out from the judgement counts and the notes of this
        // player's own charts, which may differ from seat to seat. Only the lowest bit of the
        // assist status is passed on.
        if (scoreViewType == ScoreViewType::TechnicalScore)
            score.Score = LiveCalculator::CalculateTechnicalScore(
                score.GetEvaluationCounts(), LiveCalculator::GetTotalNoteCount(GetPlayedCharts(charts), false),
                GetOrDefault(holder->AssistStatuses, user.Id) & 1);
        cell.SetScore(score, play->second.ClearRank, scoreViewType);
    }
    co_await AddCloseButtonAsync("Close");
    co_await ZavPopupContentBase::ShowAsync();
}

} // namespace Zav
