#pragma once
#include "shared/player/Card.h"
#include "shared/protocol/Method.h"

namespace Shared {

struct ISugorokuService : Interface {
    static constexpr std::string_view Name = "ISugorokuService";

    COMMAND(ResetSugorokuPlayAsync, void(int mapId))

    COMMAND(ModifyMemberDeckAsync, void(int mapId, std::vector<int> cardIds))
    METHOD(CheckGrowthSDCardAsync, bool(int mapId, int cardId))
    COMMAND(ConvertCardParameterGrowthToSugorokuAsync, std::shared_ptr<Card>(int mapId, int cardId))

    /// Keeps the skill won from an enemy for later.
    COMMAND(UpdateSugorokuSkillMemoryAsync, void(int mapId, int memoryId, int enemyId))
    COMMAND(UpdateSugorokuSkillAsync, std::shared_ptr<Card>(int mapId, int cardId, int enemyId))
    COMMAND(UpdateSugorokuSkillUseSkillMemoryAsync, std::shared_ptr<Card>(int mapId, int cardId, int memoryId))
};

} // namespace Shared
