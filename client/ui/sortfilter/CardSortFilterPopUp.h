/*
 * Binds the generic sort and filter view and popup to cards. Both must name the same filter type,
 * sort type and item type, and only the title is added here.
 */
#pragma once
#include "client/ui/cards/CardFilterType.h"
#include "client/ui/sortfilter/SortFilterPopup.h"
#include "shared/player/Card.h"

namespace Zav {

class CardSortFilterView : public SortFilterViewBase<CardFilterType, CardParameterType, std::shared_ptr<Card>> {};

class CardSortFilterPopUp
    : public SortFilterPopup<CardSortFilterView, CardFilterType, CardParameterType, std::shared_ptr<Card>> {
  protected:
    GameText PopupTitle() const override { return DefinedGameTextType::MemberSortFilter; }
};

} // namespace Zav
