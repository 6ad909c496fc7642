/*
 * Shows who gets a bonus in an event, with a button that explains it. The data comes from a bonus
 * row, a medley set list or a raid boss; without a row, or with the row of a raid, the running
 * event is used, and a raid goes on to its selected boss. For a row or a boss, SetSpecificView
 * first compares the counts with the limit, and above it no new faces or card icons are made.
 */
#include "client/ui/decks/bonus/DeckEventBonusView.h"

#include "client/api/DateTimeHelper.h"
#include "client/app/extensions/ComponentExtensions.h"
#include "client/app/popups/ShowPopup.h"
#include "client/app/sound/SoundExtensions.h"
#include "client/data/saves/EventSpecificSelectSaveData.h"
#include "client/ui/cards/CharacterFace.h"
#include "client/ui/decks/EventRaveRecordingBonusCheckPopup.h"
#include "client/ui/popups/TipsPopUp.h"
#include "framework/extensions/CollectionExtensions.h"
#include "shared/masters/AttributeMaster.h"
#include "shared/masters/CharacterMaster.h"
#include "shared/masters/EventMedleySetlistMaster.h"

#include <set>

COMPONENT(Zav::DeckEventBonusView)

namespace Zav {
namespace {

// Counts each character id once, even if several rows share it, and leaves out characters who have
// no card yet. SetCharacters uses the number to tell whether a bonus is for everyone.
size_t CountCharactersWithCards() {
    std::set<int> ids;
    for (auto& character : CharacterMaster::GetList())
        if (character->HasCard(DateTimeHelper::Now()))
            ids.insert(character->CharacterId());
    return ids.size();
}

/// What the info button explains.
DefinedGameTextType TitleOf(EventType event) {
    return event == EventType::Rave ? DefinedGameTextType::RecordingLiveBonusMemberText
                                    : DefinedGameTextType::EventSpecificEffect;
}

Task<> ExplainBonusAsync(const EventMaster& event) {
    if (event.Type == EventType::Rave)
        return ShowPopupAsync<EventRaveRecordingBonusCheckPopup>(EventRaveRecordingBonusCardMaster::GetList().ToList());
    // Shows the bonus's own pages, or else the last page about the event.
    auto choosePages = [own = event.GetBonusTipsPaths()](std::vector<std::string>& pages) {
        // The bonus's own pages replace the list; otherwise, of the pages a, b and c only c
        // remains. If there are neither, the list stays empty. The braces copy the last page
        // before the assignment replaces the contents it comes from.
        if (!own.empty())
            pages = own;
        else if (!pages.empty())
            pages = {pages.back()};
    };
    return TipsPopUp::ShowAsync(TitleOf(event.Type), event.GetTipsPath(), false, choosePages);
}

} // namespace

void DeckEventBonusView::SetData(const EventSpecificBonusMaster::Row& master) {
    // Cleared first, because only one branch below writes a title and an earlier one would
    // otherwise remain.
    _titleText->SetText("");
    // A raid's bonus depends on the selected boss, so its row isn't shown directly. Between events
    // nothing but the title changes.
    if (!master || master->Event()->Type == EventType::Raid) {
        if (auto event = EventMaster::GetWithinAggregationOrDefault(DateTimeHelper::Now())) {
            SetInfoButton(event);
            // A raid for which no boss is found gets the title, just like an event of another
            // type.
            if (const auto boss = event->Type == EventType::Raid ? GetSelectedRaidBoss(event->Id) : nullptr)
                SetSpecificBonusForRaidBossCard(*boss);
            else
                _titleText->SetText(ToText(TitleOf(event->Type)));
        }
        return;
    }
    SetInfoButton(master->Event());
    // The card list is empty here, so only the characters count towards the limit. Above it, the
    // attribute and the parameter are hidden too.
    if (SetSpecificView(master->Event()->Type, master->CharacterIds, {})) {
        SetAttribute(0);
        _paramObject->SetActive(false);
        return;
    }
    SetCharacters(master->CharacterIds);
    SetAttribute(master->AttributeId);
    // Either a rate or a base value is enough to show the parameter.
    _paramObject->SetActive(master->EventPointParameterBonusRate != 0 || master->EventPointParameterBaseValue != 0);
    // The bonus id is the index of its icon, so at most one icon is active, and none if the id
    // matches no index.
    for (int i = 0; const auto& icon : _paramIcons)
        icon->gameObject().SetActive(i++ == master->EventPointParameterBonusId);
    // The marks appear if matching in everything raises either the parameter or the points.
    const auto allMatch = ParameterBonusMaster::GetOrDefault(master->AllMatchParameterBonusId);
    for (const auto& mark : _allMatchObjects)
        mark->SetActive((allMatch && allMatch->Value > 0) || master->AllMatchPointBonusValue > 0);
}

void DeckEventBonusView::SetData(const EventMedleySetlistMaster& setlistMaster) {
    SetCharacters(setlistMaster.SpecificBonusCharacterIds);
}

void DeckEventBonusView::SetAttribute(int attributeId) {
    SetActiveFromParent(*_attributeIcon, attributeId > 0);
    if (attributeId <= 0)
        return;
    // Ids index the sprites directly, so five sprites cover ids up to 4. For a higher id the image
    // is hidden, but the name is still set.
    const bool hasSprite = size_t(attributeId) < _attributeSprites.size();
    _attributeIcon->gameObject().SetActive(hasSprite);
    if (hasSprite)
        _attributeIcon->SetSprite(_attributeSprites[size_t(attributeId)]);
    _attributeName->SetText(AttributeMaster::Get(attributeId)->Name);
}

void DeckEventBonusView::SetInfoButton(EventMaster::Row master) {
    _infoButton->gameObject().SetActive(master->Type != EventType::Growth);
    // The view can be filled repeatedly; without this, each earlier subscription would open
    // another popup on the same tap.
    _infoButton->OnClick().Clear();
    AddSE(_infoButton->OnClick()).Subscribe([master] { ExplainBonusAsync(*master).Forget(); });
}

void DeckEventBonusView::SetSpecificBonusForRaidBossCard(const RaidBossMaster& boss) {
    // A copy, to which the characters favoured by the whole event are added.
    std::vector<int> characterIds = boss.SpecificBonusCharacterIds;
    if (const auto bonus = EventSpecificBonusMaster::GetOrDefault(boss.EventId))
        characterIds.insert(characterIds.end(), bonus->CharacterIds.begin(), bonus->CharacterIds.end());
    // A character favoured by both the boss and the event would otherwise get two faces and count
    // twice: 1, 2 and 2, 3 must give three characters, not four.
    characterIds = Zarodor::Extensions::DistinctBy(characterIds, std::identity());
    // Emptying the member first leaves no pointers to destroyed icons in it. This has to come
    // before the early return, so that the cards of the previous boss disappear in that case too.
    for (const auto& icon : std::exchange(_cardIcons, {}))
        icon->gameObject().Destroy();
    // With too many entries, the faces of the previous boss are removed as well.
    if (SetSpecificView(EventType::Raid, characterIds, boss.BonusCardIds))
        return SetCharacters({});

    SetCharacters(characterIds);
    for (int cardId : boss.BonusCardIds) {
        CardIcon& icon = *_cardIcons.emplace_back(Clone(*_cardIconBase));
        icon.gameObject().SetActive(true);
        icon.SetDataAsync(std::make_shared<Card>(Card{.Id = cardId}),
                          {.ShowParameter = false, .ShowDetailOnHold = false})
            .Forget();
    }
}

bool DeckEventBonusView::SetSpecificView(EventType eventType, const std::vector<int>& bonusCharacterIds,
                                         const std::vector<int>& bonusCardIds) {
    // The longer list decides, not the sum: six characters and six cards still fit, while seven of
    // either are too many.
    const bool areTooMany = std::max(bonusCharacterIds.size(), bonusCardIds.size()) > MaxDisplayBonusCharacterNum;
    _cautionText->gameObject().SetActive(areTooMany);
    if (areTooMany && eventType == EventType::Raid)
        _cautionText->SetAlignment(HorizontalAlignment::Center,
                                   bonusCharacterIds.empty() ? VerticalAlignment::Middle : VerticalAlignment::Bottom);
    return areTooMany;
}

void DeckEventBonusView::SetCharacters(const std::vector<int>& characterIds) {
    DestroyChildren(*_characterArea);
    if (_allCharacters) {
        // Only the numbers are compared, so the ids must be distinct. If the list has as many
        // characters as there are with cards, one object stands for them all and no faces are
        // made; an empty list never counts as everyone.
        _allCharacters->SetActive(!characterIds.empty() && characterIds.size() == CountCharactersWithCards());
        if (_allCharacters->IsActive())
            return;
    }
    for (int id : characterIds) {
        GameObject& face = _characterBase->Copy(_characterArea.Get());
        face.SetActive(true);
        BindCharacterFaceAsync(id, *face.GetComponentInChildren<RawImage>(true)).Forget();
    }
}

} // namespace Zav
