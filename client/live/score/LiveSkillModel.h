#pragma once
#include "client/Namespace.h"
#include "client/data/player/SkillParameter.h"
#include "shared/live/Rooms.h"

namespace Shared {
struct SugorokuEnemySkillMaster;
}

namespace Zav {

/// A skill in a live, with its card and its display texts.
class LiveSkillModel {
  public:
    using List = std::vector<std::shared_ptr<LiveSkillModel>>;

    /// `mainCardIds` are the main cards of the deck. In multiplayer the text includes the player's name.
    LiveSkillModel(std::shared_ptr<Shared::Card> card, std::span<const int> mainCardIds,
                   const std::optional<std::string>& userName);
    /// An opponent's skill. A card with the id 0 stands for no particular character.
    LiveSkillModel(std::shared_ptr<Shared::Card> card, std::span<const int> mainCardIds, int skillId);

    static List CreateLiveSkillModel(std::span<const std::shared_ptr<Shared::Card>> cards);
    static List CreateLiveSkillModel(std::span<const RoomUser> users);
    static std::shared_ptr<LiveSkillModel> CreateSugorokuLiveSkillModel(int cardId, std::span<const int> deckCardIds,
                                                                        const SugorokuEnemySkillMaster& master);

    std::shared_ptr<Shared::Card> Card;
    SkillParameter Parameter;
    std::string InvokeText; ///< may contain player input
    std::string NameAndLevel;
    std::string Description;
    bool IsEnemy = false;
};

} // namespace Zav
