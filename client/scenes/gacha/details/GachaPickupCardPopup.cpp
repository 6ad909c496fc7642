#include "client/scenes/gacha/details/GachaPickupCardPopup.h"

#include "client/ui/cards/CardDetailPopupView.h"
#include "client/ui/cards/CardMarks.h"
#include "client/ui/controls/Marquee.h"
#include "shared/masters/CardMaster.h"

COMPONENT(Zav::CardNameView)
COMPONENT(Zav::GachaPickupCardView)
COMPONENT(Zav::GachaPickupCardListView)
COMPONENT(Zav::GachaPickupCardPopup)

namespace Zav {

void CardNameView::Render(const Card& card) {
    _attributeIcon->Show(card);
    PlayMarquee(*_cardNameText, card.Master()->GetCardAndCharacterName(), _cardNameLoopTextCanceller.Token());
    _rarityStar->Show(card);
}

void GachaPickupCardView::UpdateData(const std::shared_ptr<Card>& data) {
    _nameView->Render(*data);
    _detailView->Render(data);
    _disposable.Dispose();
    _disposable = _detailView->OnIllustChanged().Subscribe(
        [this](const std::shared_ptr<Card>& card) { _nameView->Render(*card); });
}

void GachaPickupCardListView::Initialize(const std::vector<std::shared_ptr<Card>>& models) {
    Initialize();
    SetList(models);
}

Task<> GachaPickupCardPopup::ShowAsync(std::vector<CardMaster::Row> cardMasters) {
    SetTitle(DefinedGameTextType::MemberDetail);
    std::vector<std::shared_ptr<Card>> cards;
    for (const auto& master : cardMasters) {
        cards.push_back(Card::CreatePerfectCard(master->Id));
        cards.back()->IllustType = CardIllustType::LimitBreak;
    }
    _listView->Initialize(cards);
    co_await AddCloseButtonAsync();
    co_await ZavPopupContentBase::ShowAsync();
}

} // namespace Zav
