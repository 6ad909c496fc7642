#pragma once
#include "client/scenes/events/rave/battle/RaveData.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/controls/Button.h"

namespace Zav {

class RaveLoungeSD;
class RaveTierIcon;
class RewardIcon;

/// What a win against an opponent brings at least.
class RaveChallengeReward : public Component {
  public:
    static constexpr std::string_view TemplatePath = "scenes/events/rave/deck/ChallengeReward";

    /// Hidden if the club's rate leaves nothing of it.
    void SetReward(const Reward& reward, EventRaveClubMaster::Row club);
    void SetBoost(bool hasFlyer);

    FIELDS(_rewardIcon, _framelessIcon, _multiplication, _rewardValue, _normalTextColor, _boostTextColor)

  private:
    Ptr<RewardIcon> _rewardIcon;
    Ptr<Image> _framelessIcon; ///< for stocks
    Ptr<Label> _multiplication, _rewardValue;
    Color _normalTextColor, _boostTextColor;
    int _rewardNum = 0;
    EventRaveClubMaster::Row _club; ///< null before the first reward
};

class RaveOpponentGridCell : public Component {
  public:
    std::shared_ptr<const RaveOpponentModel> Model;

    void UpdateData(std::shared_ptr<const RaveOpponentModel> model);
    void SetSelect(bool isSelect);
    void SetBoost(bool hasFlyer);
    const Event<>& OnSelected() const { return _button->OnClick(); }

    FIELDS(_sdCharacter, _nameText, _tierIcon, own(_button), _selectBase, _unselectBase, many(2, _challengeRewards))

  private:
    Ptr<RaveLoungeSD> _sdCharacter;
    Ptr<Label> _nameText;
    Ptr<RaveTierIcon> _tierIcon;
    Ptr<Button> _button;
    Ptr<GameObject> _selectBase, _unselectBase;
    std::vector<Ptr<RaveChallengeReward>> _challengeRewards;
};

/// The opponents of a shift, one of which is always selected.
class RaveOpponentSelectGridView : public Component {
  public:
    /// Call it once. Returns the first cell, which is selected, or null without opponents.
    Ptr<RaveOpponentGridCell> CreateList(const std::vector<std::shared_ptr<const RaveOpponentModel>>& dataList);
    /// Marks the rewards that a flyer raises.
    void SetBoost(bool hasFlyer);
    /// Fires when the player taps a cell.
    const Stream<Ptr<RaveOpponentGridCell>>& OnSelected() const { return _onSelected; }

    FIELDS(copied(_listItem))

  private:
    void Select(RaveOpponentGridCell& chosen);

    Ptr<RaveOpponentGridCell> _listItem;
    std::vector<Ptr<RaveOpponentGridCell>> _cellList;
    Subject<Ptr<RaveOpponentGridCell>> _onSelected;
};

} // namespace Zav
