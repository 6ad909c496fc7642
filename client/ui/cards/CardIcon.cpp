/*
 * Fills a card's icon in two stages: `Apply` sets the labels, frame and marks at once, then the
 * image is loaded and bound. Bonus, shine and growth mark have their own methods, which the owner
 * calls after `SetDataAsync`, because that call hides the bonus. A long press leads to the card's
 * details, as a popup or as a screen, depending on the open popups and on whether the player owns
 * the card.
 */
#include "client/ui/cards/CardIcon.h"

#include "client/app/ColorPreset.h"
#include "client/app/extensions/AnimationExtensions.h"
#include "client/app/extensions/ComponentExtensions.h"
#include "client/app/extensions/TextElementExtensions.h"
#include "client/app/popups/PopupRoot.h"
#include "client/app/popups/ShowPopup.h"
#include "client/app/screens/OpenScreen.h"
#include "client/app/textures/CardTextures.h"
#include "client/app/textures/TextureExtensions.h"
#include "client/data/tutorial/TutorialManager.h"
#include "client/scenes/cards/CardDetailPresenter.h"
#include "client/ui/cards/CardDetailPopup.h"
#include "shared/DefinedGameTextType.h"

COMPONENT(Zav::CardIcon)

namespace Zav {
namespace {

// For these criteria the icon shows the level instead, so `ShowParameter` does not ask the card
// for them as an int. A list sorted by `Rarity`, for example, shows levels.
bool ShowsLevel(CardParameterType type) {
    using enum CardParameterType;
    constexpr std::array SortTypeToShowLevel{CardLevel, AcquisitionDate, Rarity, SkillName, CharacterId, StackCount};
    return std::ranges::count(SortTypeToShowLevel, type) > 0;
}

} // namespace

const CardIcon::Settings CardIcon::Settings::Default, CardIcon::Settings::NoDetail{.ShowDetailOnHold = false};

void CardIcon::Awake() {
    _button->OnHold().Subscribe([this] { OpenDetailAsync().Forget(); });
}

Task<> CardIcon::SetDataAsync(std::shared_ptr<Shared::Card> card, Settings settings,
                              CancellationToken cancellationToken) {
    // Without a card nothing is loaded, and the returned task is already complete.
    if (!_icon || !Apply(std::move(card), std::move(settings)))
        return Done();
    return BindAsync(LoadIconImageAsync(*_card, _textureSize), *_icon, std::move(cancellationToken));
}

bool CardIcon::Apply(std::shared_ptr<Shared::Card> card, Settings settings) {
    // A card whose row is gone is shown like none.
    _card = card && CardMaster::GetOrDefault(card->Id) ? std::move(card) : nullptr;
    // Hidden before the early return, so that a reused icon never keeps the bonus of its previous
    // card.
    SetActiveFromParent(*_bonusValue, false);
    if (!_card) {
        SetEmptyData();
        return false;
    }

    _icon->gameObject().SetActive(true);
    _settings = std::move(settings);
    _parameterDisplay->SetActive(_settings.ShowParameter);
    if (_settings.ShowParameter)
        ShowParameter(ShowsLevel(_settings.ParameterType) ? CardParameterType::CardLevel : _settings.ParameterType);
    _rarityFrame->Show(*_card);
    _attributeIcon->Show(*_card);
    _rarityIcon->Show(*_card);
    _unitLogo->Show(*_card);
    // The count falls by one per mark and stops at 0: with a stack count of 2, three marks get 2,
    // 1 and 0.
    for (int count = _card->StackCount; const auto& mark : _stackCountIcons)
        mark->Render(std::max(0, count--));
    return true;
}

void CardIcon::ShowParameter(CardParameterType type) {
    const bool isLevel = type == CardParameterType::CardLevel;
    // The level is read from the card itself; other types must yield an int, since `std::get<int>`
    // throws for anything else.
    SetInt(*_parameter, isLevel ? _card->Level.Value : std::get<int>(_card->GetParameter(type, *Player::Data())));
    _levelLabel->gameObject().SetActive(isLevel || type == CardParameterType::SkillLevel);
    _levelLabel->SetText(ToText(isLevel ? DefinedGameTextType::Level : DefinedGameTextType::SkillLevel));
    const Color color = _card->IsMaxParameter(type) ? ColorPreset::MaxParameter : Color::White;
    _parameter->SetColor(color);
    _levelLabel->SetColor(color);
}

void CardIcon::PlayShinyEffect(EventSpecificBonusMaster::MatchType matchType) {
    using enum EventSpecificBonusMaster::MatchType;
    // Any match makes the icon shine, but only a match that includes the attribute also plays the
    // highlight. Otherwise the highlight is rewound, because a reused icon may still be playing
    // it.
    ShineWithPictureAsync(matchType != None).Forget();
    if (matchType == Attribute || matchType == All)
        _attributeHighlightEffect->Play();
    else
        RewindAndStop(*_attributeHighlightEffect);
}

Task<> CardIcon::ShineWithPictureAsync(bool shines) {
    const double asked = Time::Now();
    co_await Until([this] { return _icon->Texture() != nullptr; }, _shineCanceller.Token());
    // Synchronized with icons whose images were loaded earlier.
    _shinyEffect->SetInitialPlayDelay(float(asked - Time::Now()));
    _shinyEffect->SetEnabled(shines);
}

void CardIcon::ShowEventSpecialScoreBonus(EventType eventType, const std::string& text) {
    SetActiveFromParent(*_bonusValue, eventType != EventType::None && !text.empty());
    _bonusValue->SetText(text);
}

void CardIcon::ShowGrowthIcon(const Shared::Card& card, bool forceShow) {
    if (_growthIcon)
        _growthIcon->SetActive(forceShow || card.SugorokuUpdateParameter);
}

Task<> CardIcon::OpenDetailAsync() {
    // The local copy keeps the card that was pressed, even if the icon gets another one or is
    // destroyed with its popup below.
    const auto card = _card;
    if (!card || !_settings.ShowDetailOnHold || TutorialManager::IsTutorialInProgress())
        co_return;
    const bool mustStay = PopupRoot::AnyPopup() && !ZavPopupContentBase::MayLeaveScreen();
    // The popup is used when the current popups must not be left or the player lacks the card. It
    // shows a card made from the id, not the icon's own object.
    if (mustStay || !Player::Data()->Cards().contains(card->Id)) {
        co_return co_await ShowPopupAsync<CardDetailPopup>(Shared::Card::CreatePerfectCard(card->Id));
    }
    if (_settings.OnBeforeOpenCardDetail)
        _settings.OnBeforeOpenCardDetail(card);
    // The callback above runs while the popups still exist, so it can save their state before the
    // screen changes.
    PopupRoot::DestroyAllPopups();
    OpenScreenAsync<CardDetailPresenter>(card).Forget();
}

} // namespace Zav
