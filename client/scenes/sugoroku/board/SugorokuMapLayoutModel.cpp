#include "client/scenes/sugoroku/board/SugorokuMapLayoutModel.h"

#include "client/data/player/Player.h"
#include "client/scenes/sugoroku/board/SugorokuMapCharacterImage.h"
#include "client/scenes/sugoroku/board/SugorokuNodeBlock.h"
#include "framework/extensions/CollectionExtensions.h"

namespace Zav {

void SugorokuMapLayoutModel::UpdateCurrentBlock(int gridId) { CurrentGridId = Graph->Get(gridId).GridId; }

Ptr<SugorokuNodeBlock> SugorokuMapLayoutModel::GetBlock(int gridId) const {
    return *std::ranges::find_if(MapBlocks, [=](const auto& block) { return block->Master().GridId == gridId; });
}

bool SugorokuMapLayoutModel::IsCharacterBlock(int gridId) const {
    const auto stands = [=](const auto& image) { return image->GridId == gridId; };
    return std::ranges::any_of(MapCharacterImages, stands) || std::ranges::any_of(MapStrongEnemyImages, stands);
}

void SugorokuMapLayoutModel::RemoveStrongEnemy() {
    std::erase_if(MapStrongEnemyImages, [this](const auto& image) {
        if (image->GridId != CurrentGridId)
            return false;
        image->gameObject().Destroy();
        return true;
    });
}

void SugorokuMapLayoutModel::UpdateDeckInfo() {
    for (auto& card : Cards)
        if (card)
            card = Zarodor::Extensions::GetOrDefault(Player::Data()->Cards(), card->Id, card);
}

} // namespace Zav
