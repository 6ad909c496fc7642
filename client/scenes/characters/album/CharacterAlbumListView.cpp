/*
 * Shows a character's illustrations in a grid, where a tap enlarges an unlocked illustration or
 * explains how to get a locked one. The list gives its cells a context with the enlarging view, a
 * loader for premium scenes and the card tapped last. SelectAsync branches on the card's status,
 * and ExpandAsync prepares the image before it is enlarged. A cell can receive another card while
 * a task waits, so the task keeps its own card and compares it afterwards.
 */
#include "client/scenes/characters/album/CharacterAlbumListView.h"

#include "client/app/popups/ShowPopup.h"
#include "client/app/popups/SimplePopup.h"
#include "client/app/screens/OpenScreen.h"
#include "client/app/sound/SoundExtensions.h"
#include "client/app/textures/TextureExtensions.h"
#include "client/data/player/Player.h"
#include "client/scenes/cards/CardDetailPresenter.h"
#include "client/scenes/gacha/performance/PlayGachaAnimationPresenter.h"
#include "client/ui/cards/CardIllustExpandView.h"
#include "client/ui/cards/CardIllustView.h"
#include "client/ui/cards/premium/PremiumCardManager.h"
#include "client/ui/navigation/NavigationGadgetData.h"
#include "client/ui/rewards/RewardAcquisitionPopup.h"
#include "framework/extensions/CollectionExtensions.h"
#include "framework/input/InputBlockController.h"
#include "shared/masters/CardMaster.h"

COMPONENT(Zav::CharacterAlbumListCell)
COMPONENT(Zav::CharacterAlbumListView)

namespace Zav {

// ---- a cell

void CharacterAlbumListCell::Awake() {
    AddSE(_button->OnClick()).Subscribe([this] { SelectAsync().Forget(); });
    // A long press does nothing on a cell without a card or with a locked one.
    _holdButton->OnHold().Subscribe([this] {
        if (_data.Card && _data.Status == CharacterAlbumCardStatus::Unlocked)
            OpenCardDetail(_data.Card->Id);
    });
    // The card is captured at the tap, since the cell may hold another one by the time the screen
    // is loaded.
    AddSE(_playGachaAnimationButton->OnClick()).Subscribe([this] {
        SceneManager::LoadSceneAsync<PlayGachaAnimationPresenter>([card = _data.Card](
                                                                      PlayGachaAnimationPresenter& screen) {
            screen.LoadGachaAnimationSceneAsync(card).Forget();
        }).Forget();
    });
}

// The data must contain a card, which is dereferenced without a test. The null checks elsewhere
// cover a cell that has not been given data yet.
void CharacterAlbumListCell::UpdateData(const CharacterAlbumCardData& data) {
    _data = data;
    auto shown = data.Card;
    if (shown->IllustType == CardIllustType::MaxLimitBreak) {
        // The premium scene is only loaded when the illustration is enlarged.
        shown = std::make_shared<Card>();
        shown->Id = data.Card->Id;
        shown->LimitBreakCount = data.Card->LimitBreakCount;
        shown->IllustType = CardIllustType::LimitBreak;
    }
    _cardIllustView->SetData(shown);
    const bool isUnlocked = data.Status == CharacterAlbumCardStatus::Unlocked;
    _blackCover->SetActive(!isUnlocked);
    // Without an animation the button is hidden. With one it is visible but stays disabled until
    // the card is unlocked.
    _playGachaAnimationButton->gameObject().SetActive(data.Card->Master()->HasGachaAnimation());
    _playGachaAnimationButton->SetInteractable(isUnlocked);
}

Task<> CharacterAlbumListCell::SelectAsync() {
    const std::shared_ptr<Card> card = _data.Card;
    // The card is tested before the flag is set. In the other order a cell without a card would
    // stay blocked, because the reset below is not yet in place.
    if (!card || std::exchange(_isOpening, true))
        co_return;
    const Disposing end = Disposable([this] { _isOpening = false; });
    *Context().Tapped = card;
    switch (_data.Status) {
    case CharacterAlbumCardStatus::NotOwned: {
        co_return co_await ShowPopupAsync<RewardAcquisitionPopup>(Reward{RewardCategory::Card, card->Id});
    }
    case CharacterAlbumCardStatus::LimitBreakNeeded:
        co_return co_await ShowLimitBreakNeededAsync(card);
    case CharacterAlbumCardStatus::Unlocked:
        co_return co_await ExpandAsync(card);
    }
}

Task<> CharacterAlbumListCell::ExpandAsync(std::shared_ptr<Card> card) {
    if (card->IsNavigationCard()) {
        NavigationGadgetData::Instance().SetNavigationCard(card);
        co_await NavigationGadgetData::Instance().UpdateDataAsync();
        // _isOpening blocks this cell only, so another cell can be tapped during the wait. Tapped
        // is shared by the cells and shows that.
        if (*Context().Tapped != card)
            co_return; // the player has opened another one meanwhile
    }
    BirthdayFrameViewData::Instance().SetCard(card, false);
    const Ptr<RawImage> image = _cardIllustView->Illust();
    if (card->IllustType == CardIllustType::MaxLimitBreak) {
        // Lives until the end of this branch, so input is blocked while the premium scene loads
        // and is bound.
        const auto block = Zarodor::Input::InputBlockController::BlockWithUsing();
        // A card without a premium scene keeps its still image.
        if (const auto scene = co_await Context().LoadPremiumCardAsync(card))
            co_await BindAsync(Hold([scene](Held) -> Task<std::shared_ptr<Texture>> { co_return scene; }), *image);
    }
    if (_data.Card != card)
        co_return; // the list was scrolled meanwhile
    // Comes after the binding above, so the enlarging view gets the image with the premium texture
    // if there is one.
    Context().ExpandView->SetSmallImage(*image);
    Context().ExpandView->Expand(card.get());
}

Task<> CharacterAlbumListCell::ShowLimitBreakNeededAsync(std::shared_ptr<Card> card) {
    const auto popup = co_await PopupCreator::CreateAsync<SimplePopup>();
    popup->SetTitle(card->Master()->GetCardAndCharacterName());
    co_await popup->AddTextAsync(DefinedGameTextType::UnlockWhenLimitBreak);
    co_await popup->AddCancelButtonAsync();
    const auto detail = co_await popup->AddCloseButtonAsync(DefinedGameTextType::MemberDetail, true);
    // The detail button is the one passed to AskAsync, and the card's screen opens only if the
    // answer is true.
    if (co_await popup->AskAsync({detail->Button()}))
        OpenCardDetail(card->Id);
}

void CharacterAlbumListCell::OpenCardDetail(int cardId) {
    // The card is looked up by its id among the player's cards. If it is not found, no screen
    // opens.
    if (const auto card = Zarodor::Extensions::GetOrDefault(Player::Data()->Cards(), cardId))
        OpenScreenAsync<CardDetailPresenter>(card).Forget();
}

// ---- the list

void CharacterAlbumListView::Initialize(int unlockedCount, int totalCount) {
    // With 12 of 40 unlocked this reads "12/40".
    _unlockRate->SetText(Format("{0}/{1}", unlockedCount, totalCount));
    _cardIllustExpandView->OnStateChanged()
        .Subscribe([this](CardIllustExpandView::State state) {
            // Switches the premium scene off once the illustration is small again. _premiumCard is
            // null until a premium scene is first requested.
            if (state == CardIllustExpandView::State::Small && _premiumCard)
                _premiumCard->gameObject().SetActive(false);
        })
        .AddTo(*this);
    // The loader captures this list, so the cells must not call it after the list is destroyed.
    CharacterAlbumGrid::Initialize(
        {_cardIllustExpandView, [this](std::shared_ptr<Card> card) { return LoadPremiumCardAsync(std::move(card)); }});
}

Task<std::shared_ptr<RenderTexture>> CharacterAlbumListView::LoadPremiumCardAsync(std::shared_ptr<Card> card) {
    _premiumCard = PremiumCardManager::Instance().GetOrCreate(*card, *this);
    // The state handler above may have switched this scene off after an earlier use, so it is
    // activated again before loading.
    _premiumCard->gameObject().SetActive(true);
    return _premiumCard->LoadAsync();
}

} // namespace Zav
