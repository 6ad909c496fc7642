/*
 * Fills the rank check screen of one character with the rank, the level totals of the player's
 * cards and a mission badge. Initialization waits for the badges from the server, then fills the
 * card list, binds the buttons and renders the rank. The mission popup reports back through a
 * callback that renders the rank again. The list's scroll position is saved in a static field, so
 * it outlasts the presenter when a card's detail is opened.
 */
#include "client/scenes/characters/chapters/CharacterRankCheckPresenter.h"

#include "client/api/ApiClient.h"
#include "client/app/extensions/TextElementExtensions.h"
#include "client/app/extensions/UIEventExtensions.h"
#include "client/app/sound/SoundExtensions.h"
#include "client/data/player/CardExtension.h"
#include "client/data/player/Player.h"
#include "client/scenes/characters/chapters/CharacterRankCheckList.h"
#include "client/scenes/characters/missions/CharacterMissionPopup.h"
#include "client/scenes/characters/parameters/ParameterUpgradePresenter.h"
#include "client/scenes/characters/views/CharacterRankView.h"
#include "client/ui/characters/UnitLive2DSelectSceneBase.h"
#include "client/ui/controls/NumberBadge.h"
#include "framework/extensions/CollectionExtensions.h"
#include "shared/masters/CardMaster.h"
#include "shared/player/CharacterRankConsts.h"
#include "shared/services/IMissionService.h"

namespace Zav {

using Text = DefinedGameTextType;

Task<> CharacterRankCheckPresenter::InitializeInternalAsync() {
    _titleHeaderModule->UpdateData(Text::Character, Text::CharacterRankCheck);
    _skillLevelCoefficient->SetText(ToText(Text::DigRankSkillLevelCoefficient));
    const auto badges = co_await ApiClient::Create<IMissionService>().GetCharacterMissionNotRewardBadgesAsync();
    // A character missing from the reply gets the default value.
    _missionBadge->SetUp(Zarodor::Extensions::GetOrDefault(badges, _context->Character->CharacterId()));
    _backgroundView->SetData(*_context->Character);
    _attention->SetText(Format(Text::CharacterRankAffectionBorderWarning, CharacterRankConsts::AffectionBorder));
    ShowCards();
    BindButtons();
    co_await ShowRankAsync();
}

// Runs at the start and again when the mission popup reports back. Without a bonus entry for the
// character, _missionLevel keeps the text it had.
Task<> CharacterRankCheckPresenter::ShowRankAsync() {
    const auto& bonuses = Player::Data()->Inventory.BonusDigRankLevel;
    if (const auto bonus = bonuses.find(_context->Character->CharacterId()); bonus != bonuses.end())
        SetInt(*_missionLevel, bonus->second);
    return _rankView->RenderAsync(_context->Character);
}

void CharacterRankCheckPresenter::ShowCards() {
    const CardsById& owned = Player::Data()->Cards();
    std::vector<CardMaster::Row> masters;
    for (const auto& [id, card] : owned)
        if (const auto master = card->Master();
            master->Character()->CharacterId() == _context->Character->CharacterId())
            masters.push_back(master);
    // The ordering works on master rows, so the cards are looked up again by ID afterwards.
    OrderByLatestCharacterId(masters, SortDirection::Descending);

    std::vector<std::shared_ptr<Card>> cards;
    int cardLevels = 0, skillLevels = 0;
    for (const auto& master : masters) {
        const auto& card = cards.emplace_back(owned.at(master->Id));
        // Cards that do not count towards the rank stay in the list, where their cell shows the
        // black-out frame, but are left out of both sums.
        if (!card->IsCharacterRankTarget())
            continue;
        cardLevels += card->Level.Value;
        // A card with skill level 5 and passive level 2 adds 7.
        skillLevels += card->SkillLevel.Value + card->PassiveSkillLevel();
    }
    SetInt(*_totalCardLevel, cardLevels);
    SetInt(*_totalSkillLevel, skillLevels);

    // Taking the saved position also resets it to 0, so it is restored once and later openings
    // start at the top.
    CharacterRankCheckListContext context{.IconSettings = {.ShowParameter = false},
                                          .ScrollPosition = std::exchange(*_savedScrollPosition, 0.f)};
    context.IconSettings.OnBeforeOpenCardDetail = [list = _listView](const auto&) {
        *_savedScrollPosition = list->GetContentPosition();
    };
    // Read first, because the next line moves the context away.
    const float position = context.ScrollPosition;
    _listView->Initialize(std::move(context));
    _listView->SetList(std::move(cards), position);
}

void CharacterRankCheckPresenter::BindButtons() {
    SetLoadScene<ParameterUpgradePresenter>(
        AddSE(_upgradeButton->OnClick()),
        [context = _context](ParameterUpgradePresenter& screen) { return screen.InitializeAsync(context, 0); });
    SetShowPopup<CharacterMissionPopup>(
        AddSE(_characterMissionButton->OnClick()), [this](CharacterMissionPopup& popup) {
            // The callback holds a Ptr and tests it before use, so it does nothing if the
            // presenter is gone by the time the popup reports back. The new badge value comes with
            // the call, which saves another request to the server.
            return popup.ShowAsync(_context->Character->CharacterId(),
                                   [self = Ptr<CharacterRankCheckPresenter>(this)](int badge) {
                                       if (!self)
                                           return;
                                       self->ShowRankAsync().Forget();
                                       self->_missionBadge->SetUp(badge);
                                   });
        });
}

class CharacterRankCheckDebugStarter : public CharacterDebugStarterBase<CharacterRankCheckPresenter> {};

} // namespace Zav

COMPONENT(Zav::CharacterRankCheckPresenter)
COMPONENT(Zav::CharacterRankCheckDebugStarter)
