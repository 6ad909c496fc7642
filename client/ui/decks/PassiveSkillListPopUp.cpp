/*
 * Works out which passive skills of a set of cards take effect and lists them in a popup, at most
 * one card for each skill type. The static functions create the popup and hand over to the member
 * functions. Card ids are first turned into pairs of a card and a flag that is true for cards
 * outside the main ones. GetListedCards then picks the best active card of each type, and a cell
 * is cloned for each card it returns.
 */
#include "client/ui/decks/PassiveSkillListPopUp.h"

#include "client/app/extensions/ComponentExtensions.h"
#include "client/app/extensions/TextElementExtensions.h"
#include "client/data/player/Player.h"
#include "client/ui/cards/CardSkillView.h"
#include "client/ui/controls/Marquee.h"
#include "framework/helpers/EnumHelper.h"
#include "shared/masters/CardMaster.h"

COMPONENT(Zav::PassiveSkillListPopUpSkillCell)
COMPONENT(Zav::PassiveSkillListPopUp)

namespace Zav {
namespace {

using Zarodor::Helpers::EnumHelper;

PassiveSkillCards GetActiveCards(const PassiveSkillCards& cards, PassiveSkillType type) {
    PassiveSkillCards active = cards;
    // Filters a copy, because the caller needs the whole list again for the next type and for
    // computing values.
    std::erase_if(active, [=](const auto& entry) {
        return entry.first->Master()->PassiveSkillType() != type || !IsPassiveSkillActive(*entry.first, entry.second);
    });
    return active;
}

/// Whether a `SympathyPlus` skill with a higher value replaces this card's sympathy skill.
bool IsOutdoneBySympathyPlus(const Card& card, const PassiveSkillCards& cards) {
    // Compares the values the cards have by themselves, without the rest of the deck. On a tie the
    // sympathy skill stays, since only a strictly higher value replaces it.
    return std::ranges::any_of(GetActiveCards(cards, PassiveSkillType::SympathyPlus), [&](const auto& entry) {
        return entry.first->GetPassiveSkillValue() > card.GetPassiveSkillValue();
    });
}

// Returns the popup before it is opened, so that the caller can still fill it through one of the
// ShowAsync overloads.
Task<Ptr<PassiveSkillListPopUp>> CreateAsync(GameText title) {
    const auto popup = co_await PopupCreator::CreateAsync<PassiveSkillListPopUp>();
    popup->SetTitle(std::move(title));
    co_await popup->AddCloseButtonAsync();
    co_return popup;
}

} // namespace

void PassiveSkillListPopUpSkillCell::CloneInstance(const Card& card) const {
    auto& cell = Clone(*this);
    cell.gameObject().SetActive(true);
    cell.SetData(&card);
}

void PassiveSkillListPopUpSkillCell::SetData(const Card* card) {
    if (!card) {
        _skillName->SetText("---");
        return;
    }
    PlayMarquee(*_skillName, GetPassiveSkillName(card->Master()->PassiveSkillType()),
                _skillNameLoopTextCanceller.Token());
    SetInt(*_skillLevel, card->PassiveSkillLevel());
    _skillDescription->SetText(GetPassiveSkillDescription(*card, _parameterColor));
}

Task<> PassiveSkillListPopUp::ShowAsync(GameText title, PassiveSkillCards cards) {
    const auto popup = co_await CreateAsync(std::move(title));
    co_await popup->ShowAsync(std::move(cards));
}

Task<> PassiveSkillListPopUp::ShowAsync(GameText title, std::vector<int> cardIds, std::vector<int> mainCardIds,
                                        bool isDisablePassiveSkill) {
    const auto popup = co_await CreateAsync(std::move(title));
    co_await popup->ShowAsync(std::move(cardIds), std::move(mainCardIds), isDisablePassiveSkill);
}

Task<> PassiveSkillListPopUp::ShowAsync(std::vector<int> cardIds, std::vector<int> mainCardIds,
                                        bool isDisablePassiveSkill) {
    PassiveSkillCards cards;
    // When the skills are disabled, the list stays empty and the popup shows its empty message.
    // The loop runs over the player's cards, so an id the player doesn't own is ignored and a
    // repeated id adds its card only once. With main cards 1 to 4, card 7 gets the flag true and
    // card 2 gets false.
    if (!isDisablePassiveSkill)
        for (const auto& [id, card] : Player::Data()->Cards())
            if (std::ranges::count(cardIds, id))
                cards.push_back({card, std::ranges::count(mainCardIds, id) == 0});
    return ShowAsync(std::move(cards));
}

Task<> PassiveSkillListPopUp::ShowAsync(PassiveSkillCards cards) {
    const auto listed = GetListedCards(cards);
    for (const auto& card : listed)
        _passiveSkillBase->CloneInstance(*card);
    _emptyMesssage->SetActive(listed.empty());
    return ShowAsync();
}

std::vector<std::shared_ptr<Card>> PassiveSkillListPopUp::GetListedCards(const PassiveSkillCards& cards) {
    using enum PassiveSkillType;
    std::vector<std::shared_ptr<Card>> listed;
    for (const PassiveSkillType type : EnumHelper::GetValues<PassiveSkillType>()) {
        const auto active = GetActiveCards(cards, type);
        // Without an active card, max_element would return the end iterator, which must not be
        // dereferenced below.
        if (active.empty())
            continue;
        // For these types, a smaller value is better.
        const float sign = type == ScoreDownWithDamageCut || type == TapHealing ? -1 : 1;
        // The sign lets one search serve both directions: for TapHealing, the values 3 and 5
        // become -3 and -5, so 3 wins. Of equal cards the first is taken. The value is computed
        // from all cards, not just the active ones of this type.
        const auto best = std::ranges::max_element(
            active, {}, [&](const auto& entry) { return sign * GetPassiveSkillValue(*entry.first, cards); });
        // An outdone sympathy skill gets no entry at all; the card that replaces it is handled
        // under its own type.
        if (type != Sympathy || !IsOutdoneBySympathyPlus(*best->first, cards))
            listed.push_back(best->first);
    }
    return listed;
}

} // namespace Zav
