#pragma once
#include "client/scenes/events/rave/battle/RaveData.h"
#include "engine/ui/Label.h"

namespace Zav {

class RaveLoungeSD;
class RaveTierIcon;

/// One side of a battle: a figure with its name and tier.
class RaveBattlerView : public Component {
  public:
    static constexpr std::string_view TemplatePath = "scenes/events/rave/deck/Battler";

    void UpdatePlayerData(const EventRaveData& eventRaveData);
    void UpdateTargetData(const RaveOpponentModel& model, Card::SDPose pose);
    /// Without a card the figure stays as it is.
    void ShowFigure(std::shared_ptr<Card> card, Card::SDPose pose);
    void ChangePose(Card::SDPose pose);
    void PlaySpin(Card::SDPose pose, CancellationToken cancellation);

    FIELDS(_name, _sdCharacter, _tier, _tierIcon)

  private:
    void Show(const std::string& name, RAVEClubTierType tier);

    Ptr<Label> _name;
    Ptr<RaveLoungeSD> _sdCharacter;
    Ptr<Label> _tier;
    Ptr<RaveTierIcon> _tierIcon;
};

} // namespace Zav
