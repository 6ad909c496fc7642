#pragma once
#include "client/scenes/events/rave/battle/RaveData.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/RawImage.h"

namespace Zav {

class CardIcon;
class RaveTrendMember;

struct RaveResultHelper {
    /// "220Pt", or that the score cannot be measured.
    static std::string ToPoint(int score);
};

/// What the members of one side have added in one turn.
struct RaveResultMember {
    std::vector<EventRaveMemberTrendMaster::Row> MemberTrendMasters; ///< of the shift
    OrderedMap<int, std::vector<int>> UseTrendIds;                   ///< the trends that each card fits, by position
    std::vector<std::shared_ptr<Card>> Cards;                        ///< null in an empty slot
    int Score = 0;
    std::array<int, EventRaveData::PartyDeckCount> Scores{}; ///< by position
};

/// The song of one side: its jacket, and its points for each group of trends.
class RaveResultMusicView : public Component {
  public:
    struct TrendGroupScore {
        Ptr<Label> ScoreText;
        Ptr<Image> GroupImage;

        FIELDS(ScoreText, GroupImage)
    };

    void Show(const EventRavePlayTurn& turn, const RaveUserScore& score);

    FIELDS(_jacket, _trendGroupScores, _repeatPenaltyLabel, _repeatPenalty, _score, _disableTrendColor)

  private:
    Ptr<RawImage> _jacket;
    std::vector<TrendGroupScore> _trendGroupScores; ///< of the groups 1, 2, ...
    Ptr<GameObject> _repeatPenaltyLabel;
    Ptr<Label> _repeatPenalty, _score;
    Color _disableTrendColor;
};

/// A card, the trends that it fits, and its points.
class RaveResultMemberTrendView : public Component {
  public:
    void ShowMember(std::shared_ptr<Card> card, const std::vector<EventRaveMemberTrendMaster::Row>& memberTrendMasters,
                    const std::vector<int>& useTrendIds, int score);

    FIELDS(_cardIcon, many(3, _trendIcons), _score)

  private:
    Ptr<CardIcon> _cardIcon;
    std::vector<Ptr<RaveTrendMember>> _trendIcons;
    Ptr<Label> _score;
};

/// The members of both sides.
class RaveResultMemberView : public Component {
  public:
    void ShowData(const RaveResultMember& userData, const RaveResultMember& npcData);

    FIELDS(many(4, _userMemberTrendViews), many(4, _npcMemberTrendViews), _userScore, _npcScore)

  private:
    using Views = std::vector<Ptr<RaveResultMemberTrendView>>;

    static void ShowMember(const RaveResultMember& data, const Views& memberTrendViews, Label& scoreText);

    Views _userMemberTrendViews, _npcMemberTrendViews;
    Ptr<Label> _userScore, _npcScore;
};

/// The performances of both sides.
class RaveResultScoreView : public Component {
  public:
    void Show(const RaveScore& playScore);

    FIELDS(_userRecordingScore, _userDeckPowerScore, _userScore, _npcRecordingScore, _npcDeckPowerScore, _npcScore)

  private:
    Ptr<Label> _userRecordingScore, _userDeckPowerScore, _userScore;
    Ptr<Label> _npcRecordingScore, _npcDeckPowerScore, _npcScore;
};

/// How one turn was decided, on paper.
class RaveResultBreakdown : public Component {
  public:
    static constexpr std::string_view TemplatePath = "scenes/events/rave/battle/Breakdown";

    /// `musicCount` is the turn, from 0.
    void Show(const RaveData& data, int musicCount);

    FIELDS(_userMusicView, _npcMusicView, _memberView, _scoreView)

  private:
    Ptr<RaveResultMusicView> _userMusicView, _npcMusicView;
    Ptr<RaveResultMemberView> _memberView;
    Ptr<RaveResultScoreView> _scoreView;
};

} // namespace Zav
