#pragma once
#include "client/app/popups/ZavPopupContentBase.h"
#include "engine/ui/Image.h"
#include "shared/live/LiveFinish.h"
#include "shared/live/Rooms.h"

namespace engine {
class VerticalLayoutGroup;
}

namespace Zav {

class CardIcon;
class DifficultyLabel;
class DifficultyMedleyLabel;
class MultiConnectionHolderModule;
class ScoreText;
struct LiveResultData;

/// The result of a player in a room.
class LiveResultMultiScoreCell : public Component {
  public:
    void ShowJustPerfectObjects();
    void SetUser(const RoomUser& roomUser, Color color);
    void SetDifficulty(const std::vector<ChartDifficulty>& difficulties, bool isMedley);
    void SetScore(const ScoreData& scoreData, ClearRank clearRank, ScoreViewType viewType);

    FIELDS(_userNamePlate, _userName, _you, _card, _difficulty, _difficultyMedley, _score, _evaluations, _maxCombo,
           _clearRankObjects, _justPerfectObjects, _evaluationsLayoutGroup)

  private:
    Ptr<Image> _userNamePlate;
    Ptr<Label> _userName;
    Ptr<GameObject> _you; ///< marks the player's own result
    Ptr<CardIcon> _card;
    Ptr<DifficultyLabel> _difficulty;
    Ptr<DifficultyMedleyLabel> _difficultyMedley;
    Ptr<ScoreText> _score;
    std::vector<Ptr<Label>> _evaluations; ///< by judgement
    Ptr<Label> _maxCombo;
    std::vector<Ptr<GameObject>> _clearRankObjects;   ///< by clear rank; entries may be null
    std::vector<Ptr<GameObject>> _justPerfectObjects; ///< shown only if that judgement is displayed
    Ptr<VerticalLayoutGroup> _evaluationsLayoutGroup;
};

/// Compares the results of all players in a room.
class LiveResultMultiScorePopup : public ZavPopupContentBase {
  public:
    using ZavPopupContentBase::ShowAsync;
    Task<> ShowAsync(Ptr<MultiConnectionHolderModule> holder, std::shared_ptr<const LiveResultData> data,
                     ScoreViewType scoreViewType);

    MORE_FIELDS(ZavPopupContentBase, _cells)

  private:
    std::vector<Ptr<LiveResultMultiScoreCell>> _cells; ///< by seat
};

} // namespace Zav
