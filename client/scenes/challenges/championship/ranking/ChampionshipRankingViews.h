#pragma once
#include "client/Namespace.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/RawImage.h"
#include "framework/list/ListManager.h"
#include "shared/live/LiveModes.h"
#include "shared/masters/ChampionshipMaster.h"

namespace Zav {

struct ChampionshipRankingListContext {
    ChampionshipMaster::Row Master;
};

/// A place in a league's ranking, which shows no names.
struct ChampionshipRankingListCellData {
    int Score = 0;
    DateTime Date; ///< of the score
    bool IsMySelf = false;
};

class ChampionshipRankingListCellView
    : public Zarodor::List::ListItemViewBase<ChampionshipRankingListCellData, ChampionshipRankingListContext> {
  public:
    void UpdateData(const ChampionshipRankingListCellData& data) override;

    FIELDS(_background, _backgroundSprites, _rankFrame, _rankText, _scoreText, _dateText, _rankColors, _youObj,
           _youFrame)

  private:
    Ptr<Image> _background;
    std::vector<std::shared_ptr<Sprite>> _backgroundSprites; ///< alternate from row to row
    Ptr<Image> _rankFrame;                                   ///< for those who go through to the finals
    Ptr<Label> _rankText, _scoreText, _dateText;
    std::vector<Color> _rankColors; ///< the usual one, and that of those who go through
    Ptr<GameObject> _youObj, _youFrame;
};

class ChampionshipRankingList
    : public Zarodor::List::VerticalGridListManager<ChampionshipRankingListCellView, ChampionshipRankingListCellData,
                                                    ChampionshipRankingListContext> {};

/// The ranking of one league.
class ChampionshipRankingLeaguePanel : public Component {
  public:
    using Entries = std::vector<std::pair<int, DateTime>>; ///< the scores, and when they were reached

    void SetData(std::pair<int, Entries> data, bool isMyLeague, const ChampionshipStatus& myStatus);

    FIELDS(_leagueNameFrame, _leagueName, _rankingLabel, _bannerImage, _myLeagueImage, _rankingList)

  private:
    Ptr<Image> _leagueNameFrame;
    Ptr<Label> _leagueName, _rankingLabel;
    Ptr<RawImage> _bannerImage;
    Ptr<GameObject> _myLeagueImage;
    Ptr<ChampionshipRankingList> _rankingList;
};

} // namespace Zav
