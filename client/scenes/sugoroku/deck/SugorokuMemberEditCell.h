#pragma once
#include "client/ui/cards/CardIcon.h"
#include "client/ui/cards/CardOverwriteComparator.h"
#include "client/ui/cards/EventGrowthMemberParametersView.h"
#include "engine/ui/Image.h"

namespace Zav {

/// What a member contributes to a run: a main member's power and skill, or a quarter of the power of the support.
class SugorokuMemberParametersView : public EventGrowthMemberParametersView {
  public:
    using EventGrowthMemberParametersView::SetData;
    void SetData(const Card& card, bool isMain);

  protected:
    size_t GetIconIndex(size_t /*row*/, SkillType type) const override { return GetSkillIconIndex(type); }
};

/// A slot of the deck.
class SugorokuMemberEditCell : public Component {
  public:
    /// The card may be null. A locked slot is not open yet at the player's rank.
    void SetData(std::shared_ptr<Card> card, int index, bool isMain, bool isLock, bool isShowReachLimit);

    /// Publishes the index of the slot.
    Stream<int> OnClick() const;

    FIELDS(_cardIcon, _paramView, _frameButton, _emptyImage, _emptySprite, _lockSprite, _reachLimit, _reachLimitText)

  private:
    Ptr<CardIcon> _cardIcon;
    Ptr<SugorokuMemberParametersView> _paramView;
    Ptr<Button> _frameButton;
    Ptr<Image> _emptyImage;
    std::shared_ptr<Sprite> _emptySprite, _lockSprite;
    Ptr<GameObject> _reachLimit;
    Ptr<Label> _reachLimitText;
    int _index = 0;
};

} // namespace Zav
