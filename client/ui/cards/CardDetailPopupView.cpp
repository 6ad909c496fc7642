/*
 * Shows a card in one of two modes: with its own parameters and a button that cycles through the
 * illustrations, or with given parameters, a warning and no such button. Both set every element
 * they share, so the view can be rendered repeatedly.
 */
#include "client/ui/cards/CardDetailPopupView.h"

#include "client/app/sound/SoundExtensions.h"
#include "shared/DefinedGameTextType.h"
#include "shared/masters/CardMaster.h"

COMPONENT(Zav::CardDetailPopupView)

namespace Zav {

void CardDetailPopupView::Render(std::shared_ptr<Card> card) {
    _warningText->gameObject().SetActive(false);
    _parameterView->SetData(*card, true);
    ShowCard(card, std::nullopt);

    const auto rarity = card->Master()->Rarity();
    // A rarity with only upgraded art has a second picture only if it has premium art and that is
    // not excluded here.
    const bool hasOtherIllust =
        !rarity->HasOnlyUpgradedIllust() || (rarity->HasPremiumIllust() && !_excludeMaxLimitBreak);
    _illustChangeButton->gameObject().SetActive(true);
    _illustChangeButton->SetInteractable(card->Master()->MaxLimitBreakCount() >= 1 && hasOtherIllust);
    // Without this, each further rendering would add a handler, and one tap would advance several
    // times.
    _illustChangeButton->OnClick().Clear();
    AddSE(_illustChangeButton->OnClick()).Subscribe([this, card] { ShowNextIllust(card); });
}

void CardDetailPopupView::Render(std::shared_ptr<Card> card, std::span<const int> parameters,
                                 std::optional<int> overwriteSkillId) {
    _warningText->gameObject().SetActive(true);
    _warningText->SetText(Format(DefinedGameTextType::EventGrowthCardDetailPopupWarning, card->SkillLevel.Value));
    _parameterView->SetData(parameters);
    ShowCard(card, overwriteSkillId);
    _illustChangeButton->gameObject().SetActive(false);
}

void CardDetailPopupView::ShowCard(const std::shared_ptr<Card>& card, std::optional<int> overwriteSkillId) {
    _skillView->SetData(card.get(), overwriteSkillId);
    _passiveSkillView->SetData(card.get());
    _illustView->SetData(card);
}

void CardDetailPopupView::ShowNextIllust(const std::shared_ptr<Card>& card) {
    // This changes the shared card object itself, so callers must pass a card that may be altered.
    card->LimitBreakCount = card->Master()->MaxLimitBreakCount();
    card->IllustType = card->GetNextIllustType();
    // An excluded picture is replaced by the first one of the cycle: LimitBreak if the rarity has
    // only upgraded art, otherwise Normal.
    if (_excludeMaxLimitBreak && card->IllustType == CardIllustType::MaxLimitBreak)
        card->IllustType =
            card->Master()->Rarity()->HasOnlyUpgradedIllust() ? CardIllustType::LimitBreak : CardIllustType::Normal;
    _illustView->SetData(card);
    _illustChangeSubject.Publish(card);
}

} // namespace Zav
