/*
 * Fills a panel with up to two titled rows: the members' characters, then the cards named by the
 * bonus row. Titles and entries are copies of prototypes, and each row is moved below the title
 * made just before it. Copies are added and not removed, so a second call to SetData would repeat
 * them.
 */
#include "client/scenes/events/growth/deck/EventGrowthBonusView.h"

#include "client/app/textures/TextureCache.h"
#include "client/app/textures/TextureExtensions.h"
#include "framework/adv/settings/ADVFolderPath.h"
#include "shared/masters/CardMaster.h"
#include "shared/masters/GrowthSpecificBonusMaster.h"

COMPONENT(Zav::EventGrowthMemberBonusView)
COMPONENT(Zav::EventGrowthCardBonusView)
COMPONENT(Zav::EventGrowthBonusView)

namespace Zav {
namespace {

// The copy is switched on explicitly, so the prototype itself can stay inactive.
template <class T> T& Show(const Ptr<T>& prototype, Transform* parent) {
    T& copy = Copy(*prototype, parent);
    copy.gameObject().SetActive(true);
    return copy;
}

} // namespace

void EventGrowthMemberBonusView::SetBonusData(const Card& card) {
    _unitLogo->Show(card);
    const int characterId = card.Master()->Character()->CharacterId();
    // The load gets this view's destroy token, which ties it to the life of the view.
    BindAsync(TextureCache::Instance().GetOrLoadAsync(Zarodor::ADV::ADVFolderPath::GetCharacterIconPath(characterId)),
              *_characterFaceIcon, DestroyToken())
        .Forget();
}

void EventGrowthCardBonusView::SetBonusData(int cardId, CardIcon::Settings iconSettings) {
    // The card is made from its id alone, so the player needn't own it.
    _cardIcon->SetDataAsync(Card::CreateMinimumCard(cardId, CardIllustType::LimitBreak), std::move(iconSettings))
        .Forget();
}

void EventGrowthBonusView::CreateTitle(DefinedGameTextType title) {
    Show(_bonusTitle, _content.Get()).SetText(ToText(title));
}

void EventGrowthBonusView::SetData(std::span<const GrowthMember> members,
                                   const GrowthSpecificBonusMaster* bonusMaster) {
    Transform* const characters = _memberBonus->transform().Parent();
    CreateTitle(DefinedGameTextType::Character);
    // Empty slots give no card and are passed over.
    for (const GrowthMember& member : members)
        if (const auto card = member.ToCard())
            Show(_memberBonus, characters).SetBonusData(*card);
    // The title was added to the content after this row existed, so the row has to move to the end
    // to stand below it.
    characters->SetAsLastSibling();

    Transform* const cards = _cardBonus->transform().Parent();
    const bool hasCards = bonusMaster && !bonusMaster->CardIds.empty();
    // Without cards the whole row is hidden, and the return below comes before its title is made.
    cards->gameObject().SetActive(hasCards);
    if (!hasCards)
        return;
    CreateTitle(DefinedGameTextType::Members);
    auto settings = CardIcon::Settings::Default;
    settings.ShowParameter = false;
    for (const int id : bonusMaster->CardIds)
        Show(_cardBonus, cards).SetBonusData(id, settings);
    cards->SetAsLastSibling();
}

} // namespace Zav
