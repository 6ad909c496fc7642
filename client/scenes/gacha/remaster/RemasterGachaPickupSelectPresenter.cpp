/*
 * Lets the player fill a fixed number of slots with cards and sends the choice to the server. The
 * slots in _pickupCards are the state that everything else follows: taps on the list or on a slot,
 * the reset and the recommendation change them and then call OnUpdate. OnUpdate copies them to the
 * id list shared with the caller, redraws the icons and the list, and enables the decide button
 * once no slot is empty. InitializeAsync has to fill the slots before it shows the list, since the
 * list asks them which cards are still selectable.
 */
#include "client/scenes/gacha/remaster/RemasterGachaPickupSelectPresenter.h"

#include "client/api/ApiClient.h"
#include "client/app/ZavDebugStarter.h"
#include "client/app/popups/Popup.h"
#include "client/app/sound/SoundExtensions.h"
#include "client/data/player/Player.h"
#include "client/scenes/gacha/remaster/RemasterGachaPickupSelectCardListView.h"
#include "client/scenes/home/HomePresenter.h"
#include "client/ui/popups/TipsPopUp.h"
#include "shared/masters/CardMaster.h"
#include "shared/services/IGachaService.h"

namespace Zav {
namespace {

using Text = DefinedGameTextType;

/// Sorts by newest debut, then by `copies` if given; limited cards come before permanent ones.
void SortByPreference(std::vector<CardMaster::Row>& cards, const std::function<int(const CardMaster&)>& copies = {}) {
    // Tuples compare from left to right. The negated order puts debut 7 before debut 5, since -7
    // is less than -5. For the same debut, a card with 1 copy comes before one with 3, and false
    // sorts before true, so limited cards lead. Full ties keep their incoming order.
    std::ranges::stable_sort(cards, {}, [&](const CardMaster::Row& card) {
        return std::tuple(-card->DebutOrder, copies ? copies(*card) : 0, card->IsPermanent);
    });
}

} // namespace

Task<> RemasterGachaPickupSelectPresenter::InitializeAsync(GachaMaster::Row gachaMaster,
                                                           std::shared_ptr<std::vector<int>> pickedCardIds) {
    _gachaMaster = std::move(gachaMaster);
    _pickedCardIds = std::move(pickedCardIds);
    _titleHeaderModule->UpdateData(_gachaMaster->Name, ToText(Text::PickupMember) + ToText(Text::Select));
    // Stays disabled until OnUpdate has counted the empty slots, and also when the method leaves
    // early below.
    _decideButton->SetInteractable(false);
    _pickupMaster = RemasterGachaPickupMaster::GetOrDefault(_gachaMaster->Id);
    // Without a pickup row there is no number of slots, so the screen gives way to the home screen
    // before anything reads the row.
    if (!_pickupMaster) {
        SceneManager::LoadSceneAsync<HomePresenter>().Forget();
        return Done();
    }
    _selectDescription->SetText(Format(Text::PickupMemberSelectDescription, _pickupMaster->Amount));

    // The icons in use come first, so an icon and its slot share the index. With an amount of 2
    // and 4 icons, icons 0 and 1 get slots and the others are hidden.
    for (size_t i = 0; i < _pickupSelectCardIcons.size(); ++i) {
        const bool isInUse = int(i) < _pickupMaster->Amount;
        _pickupSelectCardIcons[i]->gameObject().SetActive(isInUse);
        if (!isInUse)
            continue;
        // The list may be shorter than the slots, as on a first visit. A missing id and a stored 0
        // both give an empty slot.
        const int id = i < _pickedCardIds->size() ? (*_pickedCardIds)[i] : 0;
        _pickupCards.push_back(id == 0 ? nullptr : Card::CreatePerfectCard(id));
        AddSE(_pickupSelectCardIcons[i]->OnClick()).Subscribe([this, i] {
            _pickupCards[i] = nullptr;
            OnUpdate();
        });
    }
    ShowOffer(GetSelectableCards(*_gachaMaster));
    AddSE(_resetButton->OnClick()).Subscribe([this] { ResetAsync().Forget(); });
    AddSE(_decideButton->OnClick()).Subscribe([this] { DecideAsync().Forget(); });
    AddSE(_recommendButton->OnClick()).Subscribe([this] { RecommendAsync().Forget(); });
    // Needs the initialized list, because it also refreshes the list's views.
    OnUpdate();
    return Done();
}

void RemasterGachaPickupSelectPresenter::ShowOffer(std::vector<CardPtr> selectableCards) {
    // Omits cards that cannot be strengthened any further, if enough others remain.
    auto offer = selectableCards;
    std::erase_if(offer, [&owned = Player::Data()->Cards()](const CardPtr& card) {
        const auto found = owned.find(card->Id);
        return found != owned.end() && found->second->IsMaxStack();
    });
    // With an amount of 3 and 2 cards left, the player could not fill the slots, so the full list
    // is offered. Exactly 3 would be enough.
    if (int(offer.size()) < _pickupMaster->Amount)
        offer = std::move(selectableCards);
    // Collected before the cards are moved into the list. GetRecommendedCards draws on these ids,
    // so it recommends nothing that the list omits.
    for (const CardPtr& card : offer)
        _offeredCardIds.push_back(card->Id);

    const auto context = std::make_shared<RemasterGachaPickupSelectCardListContext>();
    context->PickupMaster = _pickupMaster;
    // Reads the slots at each call, so refreshing the views is enough to update the marks. Ids are
    // compared because the same card can exist as separate objects, such as one made from a stored
    // id and one from the list.
    context->IsSelectable = [this](const CardPtr& card) {
        return std::ranges::none_of(_pickupCards,
                                    [&](const CardPtr& picked) { return picked && picked->Id == card->Id; });
    };
    _listView->KeepPosition(*context, _savedScrollPosition);
    _listView->Initialize(std::move(offer), context);
    AddSE(_listView->OnSelected()).Subscribe([this](const CardPtr& card) { OnSelectCard(card); });
}

Task<> RemasterGachaPickupSelectPresenter::FinishOpenAsync() {
    if (_gachaMaster) {
        // The doubled braces survive the formatting as a placeholder for the page number: id 12
        // gives "PickupSelectTips_12_{0:00}.jpg".
        const std::string path = Format("ondemand/tips/PickupSelectTips_{0}_{{0:00}}.jpg", _gachaMaster->Id);
        if (!TipsPopUp::FindPages(path).empty())
            _titleHeaderModule->OverrideInfoButtonTips(Text::Help, path);
    }
    return StandardSceneBase::FinishOpenAsync();
}

void RemasterGachaPickupSelectPresenter::OnUpdate() {
    // Refilled in place, because the caller holds the same vector. Empty slots are written as 0 to
    // keep the positions: card 11 in the first of two slots gives {11, 0}.
    _pickedCardIds->clear();
    for (size_t i = 0; i < _pickupCards.size(); ++i) {
        _pickedCardIds->push_back(_pickupCards[i] ? _pickupCards[i]->Id : 0);
        _pickupSelectCardIcons[i]->SetDataAsync(_pickupCards[i]).Forget();
    }
    _decideButton->SetInteractable(std::ranges::count(_pickupCards, nullptr) == 0);
    _listView->UpdateViews();
}

void RemasterGachaPickupSelectPresenter::OnSelectCard(const CardPtr& card) {
    // Takes the first gap, so a slot cleared in the middle is filled before later ones. When all
    // slots are full, the tap changes nothing.
    const auto slot = std::ranges::find(_pickupCards, nullptr);
    if (slot == _pickupCards.end())
        return;
    *slot = card;
    OnUpdate();
}

// ---- the buttons

Task<> RemasterGachaPickupSelectPresenter::ResetAsync() {
    if (!co_await Popup::ForDeletion().ShowOkCancelPopupAsync(Text::ResetSelectablePickupMemberCautionPopup))
        co_return;
    std::ranges::fill(_pickupCards, nullptr);
    OnUpdate();
}

std::vector<int> RemasterGachaPickupSelectPresenter::GetRecommendedCards() const {
    const UserResponse& player = *Player::Data();
    const auto& ownCards = Player::Data()->Cards();
    std::vector<CardMaster::Row> owned, unowned;
    for (const auto& [id, card] : ownCards)
        if (std::ranges::count(_offeredCardIds, id) > 0)
            owned.push_back(CardMaster::Get(id));
    for (int id : _offeredCardIds)
        if (!ownCards.contains(id))
            unowned.push_back(CardMaster::Get(id));
    // Sorted apart from the owned cards, so that any card the player lacks ranks before any owned
    // one, whatever their debut.
    SortByPreference(unowned);
    SortByPreference(owned, [&](const CardMaster& card) {
        const Card& own = *ownCards.at(card.Id);
        // Counts stacked copies and spare duplicates together, so among cards of the same debut
        // the one with fewer copies is recommended first.
        return own.StackCount + own.DuplicateCardCount(player);
    });

    std::vector<int> ids;
    for (const auto& cards : {unowned, owned})
        for (const auto& card : cards)
            ids.push_back(card->Id);
    return ids;
}

Task<> RemasterGachaPickupSelectPresenter::RecommendAsync() {
    if (!co_await Popup().ShowOkCancelPopupAsync(Text::ChangeSelectablePickupMemberCautionPopup))
        co_return;
    const std::vector<int> ids = GetRecommendedCards();
    // Replaces every slot, including those the player filled. With 3 slots and 2 ids, the last
    // slot becomes empty and the decide button stays disabled.
    for (size_t i = 0; i < _pickupCards.size(); ++i)
        _pickupCards[i] = i < ids.size() ? Card::CreatePerfectCard(ids[i]) : nullptr;
    OnUpdate();
}

Task<> RemasterGachaPickupSelectPresenter::DecideAsync() {
    // The exchange returns the old value, so a second tap during the request ends here.
    if (std::exchange(_isDeciding, true))
        co_return;
    // Clears the flag on every way out, also when the request throws, so that the player can try
    // again.
    const Disposing end = Disposable([this] { _isDeciding = false; });
    // Awaited before going back, so a failed request leaves the player on this screen with the
    // choice intact.
    co_await ApiClient::Create<IGachaService>().UpdateRemasterGachaPickedCardsAsync(_gachaMaster->Id, *_pickedCardIds);
    SceneManager::BackAsync().Forget(); // not awaited: the load blocks input at once
}

// ---- opening the screen directly, for development

class RemasterGachaPickupSelectDebugStarter : public ZavDebugStarter<RemasterGachaPickupSelectPresenter> {
    // Uses the gacha of the first member row and an empty list, so all slots start empty.
    Task<> InitializeAsync(RemasterGachaPickupSelectPresenter& screen) override {
        return screen.InitializeAsync(RemasterGachaMemberMaster::FirstOrDefault()->Gacha(),
                                      std::make_shared<std::vector<int>>());
    }
};

} // namespace Zav

COMPONENT(Zav::RemasterGachaPickupSelectPresenter)
COMPONENT(Zav::RemasterGachaPickupSelectDebugStarter)
