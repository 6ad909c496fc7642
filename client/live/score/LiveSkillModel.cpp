/*
 * Builds the skills of a live, with their parameters and display texts, from the cards of one
 * deck, the users of a room or an opponent's master data. Each list keeps the order of its input,
 * one skill per card or user.
 */
#include "client/live/score/LiveSkillModel.h"

#include "client/data/player/CardExtension.h"
#include "shared/DefinedGameTextType.h"
#include "shared/masters/CardMaster.h"
#include "shared/masters/SugorokuMasters.h"

namespace Zav {
namespace {

std::string GetNameAndLevel(const Card& card) {
    return Format("{0} Lv.{1}", card.Master()->SkillName, card.SkillLevel.Value);
}

} // namespace

// The parameters read the member, since the argument has been moved from. Card must therefore stay
// declared before Parameter, and Parameter before Description.
LiveSkillModel::LiveSkillModel(std::shared_ptr<Shared::Card> card, std::span<const int> mainCardIds,
                               const std::optional<std::string>& userName)
    : Card(std::move(card)), Parameter(*Card, mainCardIds, GetOverwriteSkillId(*Card)),
      InvokeText(userName ? Format(DefinedGameTextType::SkillCastFrom, *userName)
                          : ToText(DefinedGameTextType::SkillCast)),
      NameAndLevel(GetNameAndLevel(*Card)), Description(Parameter.Description()) {}

// The caller chooses the skill, independently of the card. With card id 0 the name stays empty.
LiveSkillModel::LiveSkillModel(std::shared_ptr<Shared::Card> card, std::span<const int> mainCardIds, int skillId)
    : Card(std::move(card)), Parameter(*Card, mainCardIds, skillId),
      InvokeText(ToText(DefinedGameTextType::EnemySkillCast)), NameAndLevel(Card->Id ? GetNameAndLevel(*Card) : ""),
      Description(Parameter.Description()), IsEnemy(true) {}

LiveSkillModel::List LiveSkillModel::CreateLiveSkillModel(std::span<const std::shared_ptr<Shared::Card>> cards) {
    // Collected in a first pass, because each skill needs the ids of the whole deck.
    std::vector<int> mainCardIds;
    for (const auto& card : cards)
        mainCardIds.push_back(card->Id);
    List models;
    for (const auto& card : cards)
        models.push_back(std::make_shared<LiveSkillModel>(card, mainCardIds, std::nullopt));
    return models;
}

LiveSkillModel::List LiveSkillModel::CreateLiveSkillModel(std::span<const RoomUser> users) {
    List models;
    // Here each skill gets the main cards of its own user, not those of the room.
    for (const RoomUser& user : users)
        models.push_back(std::make_shared<LiveSkillModel>(user.Card, user.MainCardIds, user.Name));
    return models;
}

std::shared_ptr<LiveSkillModel> LiveSkillModel::CreateSugorokuLiveSkillModel(int cardId,
                                                                             std::span<const int> deckCardIds,
                                                                             const SugorokuEnemySkillMaster& master) {
    auto card = cardId ? Shared::Card::CreatePerfectCard(cardId) : std::make_shared<Shared::Card>();
    // Must be set before the model is constructed, which reads the level for its texts.
    card->SkillLevel.Value = master.UseEnemySkillLevel;
    return std::make_shared<LiveSkillModel>(card, deckCardIds, master.SkillId);
}

} // namespace Zav
