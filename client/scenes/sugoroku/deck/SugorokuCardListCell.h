#pragma once
#include "client/ui/cards/CardListCell.h"

namespace Zav {

/// The context of a `CardListView` whose cells are `SugorokuCardListCell`.
struct SugorokuCardListContext : CardListContext {
    std::function<bool(const Card&)> IsLock;       ///< cannot take part yet
    std::function<bool(const Card&)> IsReachLimit; ///< cannot grow any more
};

/// A card that may become a main member.
class SugorokuCardListCell : public CardListCell {
  public:
    void UpdateData(const std::shared_ptr<Card>& card) override;

    MORE_FIELDS(CardListCell, _lock, _reachLimit)

  private:
    Ptr<GameObject> _lock, _reachLimit;
};

/// The band over a card that the board game cannot improve any more. It fades in and out.
class SugorokuReachLimitBand : public Component {
  public:
    void Start() override;

    FIELDS(own(_reachLimitGroup))

  private:
    Ptr<CanvasGroup> _reachLimitGroup;
};

} // namespace Zav
