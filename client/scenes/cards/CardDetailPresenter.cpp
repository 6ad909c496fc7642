/*
 * Fills the detail screen of one card and connects its buttons to popups, server calls and other
 * screens. InitializeAsync chooses the card object, shows it through UpdateView and then binds the
 * handlers, the episode button and the tabs, which all work on the shared _card. Handlers start
 * their tasks with Forget, so a click does not wait for the result; changes of illustration,
 * profile card or skill refresh the affected views when they finish. A link can open the same
 * screen for a card in the player's collection.
 */
#include "client/scenes/cards/CardDetailPresenter.h"

#include "client/api/ApiClient.h"
#include "client/app/extensions/NumberExtensions.h"
#include "client/app/extensions/UIEventExtensions.h"
#include "client/app/links/CustomHrefCommand.h"
#include "client/app/popups/SimplePopup.h"
#include "client/app/screens/OpenScreen.h"
#include "client/app/sound/SoundExtensions.h"
#include "client/data/player/CardExtension.h"
#include "client/data/player/Player.h"
#include "client/scenes/cards/SingleCardDebugStarterBase.h"
#include "client/scenes/cards/detail/CardDetailButtonView.h"
#include "client/scenes/cards/detail/CardDetailTabs.h"
#include "client/scenes/cards/detail/CardDetailView.h"
#include "client/scenes/cards/stack/CardStackPresenter.h"
#include "client/scenes/cards/upgrade/CardUpgradePresenter.h"
#include "client/scenes/cards/upgrade/LimitBreakPresenter.h"
#include "client/scenes/cards/upgrade/SkillUpgradePresenter.h"
#include "client/scenes/characters/CharacterTopPresenter.h"
#include "client/scenes/gacha/performance/PlayGachaAnimationPresenter.h"
#include "client/scenes/story/AdvPlayer.h"
#include "client/scenes/story/select/ChapterSelectPresenter.h"
#include "client/scenes/sugoroku/SugorokuInitialSkillConfirmPopUp.h"
#include "client/ui/cards/CardIllustExpandView.h"
#include "client/ui/cards/CardIllustView.h"
#include "client/ui/cards/CardTitleView.h"
#include "client/ui/controls/Tab.h"
#include "client/ui/navigation/NavigationGadgetData.h"
#include "client/ui/profile/ProfileHelper.h"
#include "framework/extensions/CollectionExtensions.h"
#include "shared/masters/CardMaster.h"
#include "shared/masters/ChapterEpisodeMasters.h"
#include "shared/masters/EpisodeMaster.h"
#include "shared/services/ICardService.h"

namespace Zav {

class CardDetailDebugStarter : public SingleCardDebugStarterBase<CardDetailPresenter> {};

} // namespace Zav

COMPONENT(Zav::CardDetailPresenter)
COMPONENT(Zav::CardDetailDebugStarter)

HREF_TARGET(Scene, "CardDetail", [](const Zav::HrefValue& value) -> engine::Task<> {
    using namespace Zav;
    // A missing number becomes 0, and a card that is not found makes the link do nothing.
    const auto card = Zarodor::Extensions::GetOrDefault(Player::Data()->Cards(), value.Number(1).value_or(0));
    if (!card)
        return Done();
    return OpenScreenAsync<CardDetailPresenter>(card);
})

namespace Zav {
namespace {

using Zarodor::Extensions::GetOrDefault;

/// Whether the card's own skill has been replaced and can be restored.
bool CanInitialize(const Card& card) {
    const auto skillId = GetOverwriteSkillId(card);
    // An overwriting skill equal to the card's own leaves nothing to restore.
    return skillId && skillId != card.Master()->SkillId;
}

/// Whether the player has more than one illustration of the card.
bool CanChangeIllust(const Card& card) {
    const auto rarity = card.Master()->Rarity();
    // A card with only the upgraded picture needs a premium one and must have no limit break left.
    // For other cards a single limit break is enough.
    return rarity->HasOnlyUpgradedIllust() ? rarity->HasPremiumIllust() && !card.CanLimitBreak()
                                           : card.LimitBreakCount > 0;
}

/// The illustration is wider than its frame, so this moves the character into view.
void CenterCharacter(const Card& card, const CardIllustView& view) {
    const RectTransform& window = view.gameObject().rect();
    // The sizes read below are only current after this rebuild.
    Layout::Rebuild(view.gameObject().rect());
    RectTransform& illust = view.Illust().rect();
    const float spare = std::max(illust.Size().x - window.Size().x, 0.f) / 2;
    const float character = card.GetCardIllustFocusDistance(IllustFocusType::CenterX) * illust.Size().x / 2;
    // With a frame of 600 and a picture of 1000 the spare is 200. A focus distance of 0.2 puts the
    // character at 100 and moves the picture to -100; 0.6 would need -300 but is held at -200, so
    // that no gap opens at the edge.
    illust.SetAnchoredPosition({-std::clamp(character, -spare, spare), illust.AnchoredPosition().y});
}

/// The event whose story features the card, or null.
EventMaster::Row GetFeaturedEvent(const Card& card) {
    const auto featured = CardFeaturedEpisodeMaster::GetOrDefault(card.Id);
    return featured ? EventMaster::GetOrDefault(featured->JumpEventEpisode) : nullptr;
}

// An id of 0 stands for no card, both in comparisons and in the list sent to the server.
int IdOf(const std::shared_ptr<Card>& card) { return card ? card->Id : 0; }

Task<> ShowEpisodeLockedPopUpAsync(int needsAffectionLevel) {
    const auto popup = co_await PopupCreator::CreateAsync<SimplePopup>();
    popup->SetTitle(DefinedGameTextType::UnlockCondition);
    co_await popup->AddTextAsync(Format(DefinedGameTextType::UnlockWhenAffectionAbove, needsAffectionLevel));
    co_await popup->AddCloseButtonAsync();
    co_await popup->ShowAsync();
}

} // namespace

Task<> CardDetailPresenter::InitializeAsync(std::shared_ptr<Card> card) {
    // The player's own object is preferred, so that changes made here reach the player data. A
    // card the player lacks is shown as passed in.
    const auto own = GetOrDefault(Player::Data()->Cards(), card->Id);
    _card = own ? own : card;
    _titleHeaderModule->UpdateData(DefinedGameTextType::Unit, DefinedGameTextType::MemberDetail);
    if (_card->IsNavigationCard()) {
        NavigationGadgetData::Instance().SetNavigationCard(_card);
        co_await NavigationGadgetData::Instance().UpdateDataAsync();
    }
    BirthdayFrameViewData::Instance().SetCard(_card, false);
    // UpdateView comes before the bindings and is called again after a skill reset. Event handlers
    // therefore belong in the methods below, or each reset would add them once more.
    UpdateView();
    BindButtons();
    BindGrowth();
    ShowEpisode();
    _cardDetailView->ChangeSDPoseAsync(_pose).Forget();
    ShowTabs();
}

void CardDetailPresenter::UpdateView() {
    const Card& card = *_card;
    _cardTitleView->SetData(card);
    _cardIllustView->SetData(_card);
    // Follows SetData, because the position depends on the size of the picture just set.
    CenterCharacter(card, *_cardIllustView);
    // The level function holds its own pointer to the card, so it remains valid if _card is
    // replaced.
    _cardDetailView->SetData(ExpGaugeModel(card.Level, [card = _card](int level) { return card->LevelToExp(level); }),
                             card.GetParameters(*Player::Data()), _card);
    _cardDetailView->SetUpgradeOrLimitBreak(card.CanLimitBreak(), !card.CanLevelUp());
    _cardDetailView->ChangeSkillExpButton(card.CanSkillLevelUp());
    _cardDetailView->ChangeSkillInitialButton(CanInitialize(card));
    _cardDetailButtonView->ChangeIllustChangeButtonInteractable(CanChangeIllust(card));
}

void CardDetailPresenter::BindButtons() {
    CardDetailButtonView& buttons = *_cardDetailButtonView;
    AddSE(buttons.OnIllustChangeClick(), OutgameSE::Select).Subscribe([this] { ChangeIllustTypeAsync().Forget(); });
    AddSE(buttons.OnIllustExpandClick()).Subscribe([this] {
        _cardIllustExpandView->SetSmallImage(_cardIllustView->Illust());
        _cardIllustExpandView->Expand(_card.get());
    });

    buttons.SetProfileCardButton(_card->Id == IdOf(Player::Data()->Profile->ProfileCard));
    AddSE(buttons.OnClickSetProfileCardButton()).Subscribe([this] {
        Player::ResetFavoriteSettingCards();
        SetProfileCardAsync(_card).Forget();
    });
    AddSE(buttons.OnClickUnSetProfileCardButton(), OutgameSE::Cancel).Subscribe([this] {
        SetProfileCardAsync(nullptr).Forget();
    });

    SetLoadScene<CharacterTopPresenter>(
        AddSE(buttons.OnClickCharacterTopButton()),
        [context = std::make_shared<CharacterSceneContext>(_card->Master()->Character())](
            CharacterTopPresenter& screen) { return screen.InitializeAsync(context); });

    const auto event = GetFeaturedEvent(*_card);
    // The click handler uses the event without a test and relies on the button being disabled when
    // there is none.
    buttons.ChangeFeaturedStoryButtonInteractable(event && event->HasEpisode());
    AddSE(buttons.OnClickFeaturedStoryButton()).Subscribe([event] {
        ChapterSelectPresenter::LoadEventAsync(event).Forget();
    });

    buttons.ChangePlayGachaAnimationButtonInteractable(_card->Master()->HasGachaAnimation());
    SetLoadScene<PlayGachaAnimationPresenter>(AddSE(buttons.OnClickPlayGachaAnimationButton()),
                                              [card = _card](PlayGachaAnimationPresenter& screen) {
                                                  // Loading continues on its own while Done is
                                                  // returned, so the scene change does not wait for
                                                  // it.
                                                  screen.LoadGachaAnimationSceneAsync(card).Forget();
                                                  return Done();
                                              });
}

void CardDetailPresenter::BindGrowth() {
    // The type_identity argument only carries the type of the target screen, because a call to a
    // generic lambda cannot simply name it in angle brackets.
    const auto lead = [this]<std::derived_from<ISingleCardPresenter> T>(const Event<>& click, std::type_identity<T>) {
        SetLoadScene<T>(AddSE(click), [card = _card](T& screen) { return screen.InitializeAsync(card); });
    };
    lead(_cardDetailView->OnUpgradeButtonClick(), std::type_identity<CardUpgradePresenter>());
    lead(_cardDetailView->OnLimitBreakButtonClick(), std::type_identity<LimitBreakPresenter>());
    lead(_cardDetailView->OnSkillExpClick(), std::type_identity<SkillUpgradePresenter>());
    lead(_stackView->OnClick(), std::type_identity<CardStackPresenter>());
    AddSE(_cardDetailView->OnSkillInitialClick()).Subscribe([this] { ResetSkillAsync().Forget(); });
    AddSE(_cardDetailView->OnClickChangeSDCharaPoseButton(), OutgameSE::Select).Subscribe([this] { ShowNextPose(); });
}

void CardDetailPresenter::ShowEpisode() {
    const auto episode = EpisodeMaster::GetOrDefault({EpisodeCategory::Card, _card->Id});
    CardDetailButtonView& buttons = *_cardDetailButtonView;
    buttons.SetEpisodeButtonActive(episode != nullptr);
    if (!episode)
        return;
    const auto reward = _card->Master()->GetEpisodeRewardMaster();
    // Without a reward entry no affection is needed. If 50 is needed, 49 is locked and 50 is open.
    const int needsAffection = reward ? reward->Affection : 0;
    const bool isLocked = _card->Affection < needsAffection;
    buttons.SetEpisodeTitle(episode->Title);
    buttons.SetEpisodeLockedIconActive(isLocked);
    buttons.SetEpisodeAchieveIconActive(!episode->Rewards().empty() &&
                                        _card->GetEpisodeStatus(*Player::Data()) < EpisodeStatus::ReadCompleted);
    // The lock state is captured here, so the handler keeps the result worked out when the screen
    // was filled.
    AddSE(buttons.OnEpisodeClick()).Subscribe([this, episode, isLocked, needsAffection] {
        (isLocked ? ShowEpisodeLockedPopUpAsync(needsAffection) : ReadEpisodeAsync(episode)).Forget();
    });
}

void CardDetailPresenter::ShowTabs() {
    // The names and the objects in SetTabContent are in the same order and have to be changed
    // together.
    const Toggles tabs =
        _tab->Create({ToText(DefinedGameTextType::BasicInformation), ToText(DefinedGameTextType::Affection),
                      ToText(DefinedGameTextType::CardStackInfo)});
    SetTabContent(tabs, true, {_cardDetailView->gameObject(), _affectionView->gameObject(), _stackView->gameObject()});
    _affectionView->SetData(*_card);
    _stackView->SetData(*_card);
}

Task<> CardDetailPresenter::ChangeIllustTypeAsync() {
    // A local pointer keeps the whole change on one card, even if a skill reset replaces _card
    // during the wait.
    const auto card = _card;
    const auto answer =
        co_await ApiClient::Create<ICardService>().ChangeIllustTypeAsync(card->Id, card->GetNextIllustType());
    // Takes the type from the answer, not the one that was requested.
    card->IllustType = answer->IllustType;
    ProfileHelper::UpdatePlayerFavoriteCard(card);
    _cardIllustView->SetData(card);
    // Pictures can differ in size and focus, so the new one is centred again.
    CenterCharacter(*card, *_cardIllustView);
}

Task<> CardDetailPresenter::SetProfileCardAsync(std::shared_ptr<Card> profileCard) {
    const UserProfile& profile = *Player::Data()->Profile;
    // The profile card comes first, then the favourites. With profile card 7 and favourites 3, 5
    // and 0, choosing 5 first gives 5, 3, 5, 0; the search starts after the front, finds the
    // second 5 and puts 7 there. When the profile card is removed the front is 0, which would
    // match an empty favourite, so the swap is skipped.
    std::vector<int> ids{IdOf(profileCard)};
    for (const auto& favorite : profile.FavoriteCards)
        ids.push_back(IdOf(favorite));
    // A favourite that becomes the profile card swaps positions with it.
    if (const auto place = std::find(ids.begin() + 1, ids.end(), ids.front()); profileCard && place != ids.end())
        *place = IdOf(profile.ProfileCard);
    const UpdateFavoriteCardResponse response = co_await ApiClient::Create<ICardService>().UpdateFavoriteCardsAsync(
        ids, profile.FavoriteCardConfig, IdOf(profile.UiCard));
    ProfileHelper::UpdatePlayerFavoriteCardsSettings(response);
    // An unsaved choice of favourites would bring the removed card back.
    if (auto& choice = *Player::TempFavoriteSettingCardIds; !profileCard && choice && choice->front() == _card->Id)
        choice->front() = 0;
    // Removal passes null, which never equals _card here, so the button returns to its unset
    // state.
    _cardDetailButtonView->SetProfileCardButton(profileCard == _card);
    RenderNavigationUI();
}

Task<> CardDetailPresenter::ReadEpisodeAsync(EpisodeMaster::Row episode) {
    std::vector<Episode> episodes{Player::GetOrCreateEpisode(episode->Category, episode->Id)};
    // The icon stays if the player reports that the episode was not played through, for example
    // false after the popup.
    if (co_await AdvPlayer::PlayWithConfirmPopupAsync(std::move(episodes)))
        _cardDetailButtonView->SetEpisodeAchieveIconActive(false);
}

Task<> CardDetailPresenter::ResetSkillAsync() {
    // With no overwriting skill there is nothing to confirm, so a finished task is returned.
    if (!GetOverwriteSkillId(*_card))
        return Done();
    // The callback may run after this screen is gone, so it holds a Ptr that it can test. It looks
    // the card up again by id, since the player data may hold a new object by then, and UpdateView
    // then also renews the state of the reset button.
    return SugorokuInitialSkillConfirmPopUp::ShowAsync(_card, [self = Ptr<CardDetailPresenter>(this), id = _card->Id] {
        const auto card = GetOrDefault(Player::Data()->Cards(), id);
        if (!self || !card)
            return;
        self->_card = card;
        self->UpdateView();
    });
}

void CardDetailPresenter::ShowNextPose() {
    // The pose is stored first, so the next click continues from it even if loading is still under
    // way.
    _pose = GetNext(_pose);
    _cardDetailView->ChangeSDPoseAsync(_pose).Forget();
}

} // namespace Zav
