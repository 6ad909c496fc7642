/*
 * Shows the result screens after a live, and the rank-up and stamp popups. The screen previews
 * start from the mock result, change the parts that matter and pass it to LoadAsync, so every
 * change has to be made before that call. Two of them also use PretendAccount, so that the account
 * fits the result. The popup previews build their small models directly.
 */
#include "client/data/live/LiveStartInfo.h"
#include "client/data/player/Player.h"
#include "client/live/multi/MultiConnectionHolderModule.h"
#include "client/live/results/LiveResultData.h"
#include "client/live/results/LiveResultMultiView.h"
#include "client/live/results/LiveResultScoreGaugePresenter.h"
#include "client/live/results/exp/LiveResultExpPresenter.h"
#include "client/live/results/exp/RankupPopup.h"
#include "client/live/results/score/LiveResultScorePresenter.h"
#include "client/live/score/LiveModel.h"
#include "client/live/score/LiveSkillModel.h"
#include "client/ui/stamps/StampCardPopup.h"
#include "engine/draw/Camera.h"
#include "shared/masters/ChapterEpisodeMasters.h"
#include "shared/masters/UserExpMaster.h"
#include "tests/journeys/runner/GameSteps.h"
#include "tests/journeys/runner/Preview.h"

namespace Zav {

PREVIEW(MedleyResult) {
    const auto data = LiveResultData::CreateMock();
    // Sets the start info in the result and keeps a handle to the same object, so that the model
    // below is built from the very deck the result refers to.
    const auto live = data->LiveStartInfo = LiveStartInfo::CreateMock(true);
    data->LiveModel = LiveModel::CreateMock(*live, LiveSkillModel::CreateLiveSkillModel(live->GetOwnDeckCards()),
                                            live->GetDeckPower());
    data->LiveModel->ShowTechnicalScore = true;
    data->LiveResult.ClearInfos.clear();
    return LiveResultPresenterBase::LoadAsync<LiveResultScorePresenter>(data);
}

/// The result of a deck with the members of a story that follows on the way home.
PREVIEW(ResultBeforeStory) {
    const auto data = LiveResultData::CreateMock();
    data->LiveStartInfo->IsRehearsal = false;
    // Empties the mock's result, so none of its sample rewards or clear data remain.
    data->LiveResult = {};
    std::vector<int> cards;
    // Finds one owned card for each member of the story, in the story's order. The break stops at
    // the first match, so several cards of one member do not take several places, and a member
    // without a card is left out.
    for (int member : LiveResultEpisodeMaster::First()->CharacterIds)
        for (const auto& [id, card] : Player::Data()->Cards())
            if (card->Master()->CharacterId == member) {
                cards.push_back(id);
                break;
            }
    // Overwrites the deck from its first place on. Any places beyond the cards found keep what
    // they had, and the deck must have at least as many places as there are cards.
    std::ranges::copy(cards, PretendAccount().UserDecks.at(data->LiveStartInfo->DeckId)->CardIds.begin());
    return LiveResultPresenterBase::LoadAsync<LiveResultScorePresenter>(data);
}

/// Every gauge passes a level.
PREVIEW(RankUpResult) {
    // Called for its effect alone, and before the level is read below.
    PretendAccount();
    const auto data = LiveResultData::CreateMock();
    // One level above the present one, with 500 points more than that level starts at: a player at
    // level 10 ends at level 11 with its starting points plus 500. The master must know that next
    // level, since the looked-up value is used without a check.
    const int rank = Player::Data()->Profile->Level.Value + 1;
    data->LiveResult.ModifiedUserLevel = Level{rank, *UserExpMaster::LevelToExp(rank) + 500};
    data->LiveResult.ModifiedUnits = {{1, Level{29, 16300}}};
    // Without event data, only the player and the unit above have progress to show.
    data->LiveResult.EventData.clear();
    return LiveResultPresenterBase::LoadAsync<LiveResultExpPresenter>(data);
}

PREVIEW(PlayerRankupPopup) {
    const auto popup = co_await PopupCreator::CreateAsync<PlayerRankupPopup>();
    // Goes from level 2 to level 4, so the popup has to deal with more than one level gained at
    // once. The level table is passed as a function.
    co_await popup->ShowAsync(ExpDiffModel({2, 30}, {4, 200}, UserExpMaster::LevelToExp));
}

PREVIEW(StampCardPopup) {
    const auto popup = co_await FullScreenPopupCreator::CreateAsync<StampCardPopup>();
    // Two cards at different places in their sequence; only the second sets a LeftCount.
    const StampCardPopup::Progress progress{{.Id = 2, .Sequence = 1}, {.Id = 1, .Sequence = 2, .LeftCount = 1}};
    co_await popup->ShowAsync(progress);
}

PREVIEW(LastStamp) {
    const auto popup = co_await FullScreenPopupCreator::CreateAsync<StampCardPopup>();
    // The round brackets matter: they ask for a list of one such entry, where curly ones would be
    // read as the entries themselves.
    co_await popup->ShowWithGetAnimationAsync(StampCardPopup::Progress(1, {.Id = 2, .Sequence = 3}));
}

} // namespace Zav
