#pragma once
#include "client/ui/cards/CardIcon.h"
#include "client/ui/cards/EventGrowthMemberParametersView.h"
#include "engine/core/Stream.h"

namespace Shared {
struct GrowthMember;
}

namespace Zav {

/// A member of a growth run: the card, its parameters and its skill.
class EventGrowthMemberDeckEditCell : public Component {
  public:
    static constexpr std::string_view TemplatePath = "ui/events/growth/Member";

    /// Shows the card's values without those that the player has raised. Null shows an empty slot.
    void SetData(std::shared_ptr<Card> card, int index);
    /// Shows what the member has become.
    void SetData(const GrowthMember& member, int index);
    /// Shows only the card.
    void InitView(std::shared_ptr<Card> card, int index);

    /// Publishes the index when the card or the frame is tapped.
    Stream<int> OnClick() const;

    FIELDS(_cardIcon, _paramView, own(_frameButton))

  private:
    Ptr<CardIcon> _cardIcon;
    Ptr<EventGrowthMemberParametersView> _paramView;
    Ptr<Button> _frameButton;
    int _index = 0;
};

} // namespace Zav
