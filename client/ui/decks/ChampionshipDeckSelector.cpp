/*
 * Shows the name and cards of a deck, and lets a pager choose among deck ids. The selector turns
 * an id into a page index and passes the deck to its view, which looks up the cards and fills the
 * icons. `Initialize` shows no deck; `ShowDeck` does.
 */
#include "client/ui/decks/ChampionshipDeckSelector.h"

#include "client/app/textures/TextureCache.h"
#include "client/app/textures/TextureExtensions.h"
#include "client/data/player/Player.h"
#include "framework/extensions/CollectionExtensions.h"
#include "shared/masters/OptionPresetMaster.h"

COMPONENT(Zav::ChampionshipDeckView)
COMPONENT(Zav::ChampionshipDeckSelector)

namespace Zav {

void ChampionshipDeckView::Initialize() {
    // Each capture is evaluated in its own pass, so every icon reports its own slot index, counted
    // from 0.
    for (int slot = 0; const Ptr<CardIcon>& icon : _cardIcons)
        AddSE(icon->OnClick()).Subscribe([this, tap = Tap(icon, slot++)] { _onTapCardIcon.Publish(tap); });
}

void ChampionshipDeckView::ShowDeck(const Deck& deck) {
    std::vector<std::shared_ptr<Card>> cards;
    for (int id : deck.CardIds)
        cards.push_back(Zarodor::Extensions::GetOrDefault(Player::Data()->Cards(), id));
    ShowDeck(cards, deck.Name);
}

void ChampionshipDeckView::ShowDeck(const std::vector<std::shared_ptr<Card>>& cards, std::string deckName) {
    _deckName->SetText(std::move(deckName));
    // Runs over the icons, not the cards, so a shorter deck clears the slots left from the
    // previous one.
    for (size_t i = 0; i < _cardIcons.size(); ++i)
        _cardIcons[i]->SetDataAsync(i < cards.size() ? cards[i] : nullptr).Forget();
}

void ChampionshipDeckSelector::Initialize(std::vector<int> deckIds) {
    DeckPager::Initialize(std::move(deckIds));
    _deckView->Initialize();

    const auto allOff = AssistOptionPresetMaster::FirstOrDefault([](auto& preset) { return preset->StatusCode == 0; });
    if (_assistImage && allOff)
        BindAsync(TextureCache::Instance().GetOrLoadAsync(allOff->GetTexturePath()), *_assistImage).Forget();
}

void ChampionshipDeckSelector::ShowDeck(int deckId) {
    // The id must be in `Data()`, otherwise the index passed on is one past the last page.
    Select(int(std::ranges::find(Data(), deckId) - Data().begin()));
    _deckView->ShowDeck(*Player::Data()->UserDecks.at(deckId));
}

} // namespace Zav
