#pragma once
#include "client/app/popups/ZavPopupContentBase.h"
#include "framework/AutoCancellationTokenSource.h"
#include "framework/list/ListManager.h"
#include "shared/player/Card.h"

namespace Zav {

class AttributeIcon;
class CardDetailPopupView;
class LoopText;
class RarityStarIcon;

/// Shows style, name and rarity of a card in one line.
class CardNameView : public Component {
  public:
    void Render(const Card& card);

    FIELDS(_attributeIcon, _cardNameText, _rarityStar)

  private:
    Ptr<AttributeIcon> _attributeIcon;
    Ptr<LoopText> _cardNameText;
    Ptr<RarityStarIcon> _rarityStar;
    Zarodor::AutoCancellationTokenSource _cardNameLoopTextCanceller{*this};
};

class GachaPickupCardView : public Zarodor::List::ListItemViewBase<std::shared_ptr<Card>> {
  public:
    void UpdateData(const std::shared_ptr<Card>& data) override;

    FIELDS(_nameView, _detailView)

  private:
    Ptr<CardNameView> _nameView;
    Ptr<CardDetailPopupView> _detailView;
    Disposable _disposable;
};

class GachaPickupCardListView
    : public Zarodor::List::VerticalGridListManager<GachaPickupCardView, std::shared_ptr<Card>> {
  public:
    using VerticalGridListManager::Initialize;
    void Initialize(const std::vector<std::shared_ptr<Card>>& models);
};

/// Lists the featured cards of a gacha with their fully trained parameters.
class GachaPickupCardPopup : public ZavPopupContentBase {
  public:
    using ZavPopupContentBase::ShowAsync;
    /// Completes when it is open.
    Task<> ShowAsync(std::vector<RowOf<CardMaster>> cardMasters);

    MORE_FIELDS(ZavPopupContentBase, _listView)

  private:
    Ptr<GachaPickupCardListView> _listView;
};

} // namespace Zav
