/*
 * Keeps the board's lists in step with the block under the pin. The other methods of the board
 * read CurrentGridId, so it has to be updated before they are asked about the pin's surroundings.
 */
#include "client/scenes/sugoroku/board/SugorokuMapLayoutModel.h"

#include "client/scenes/sugoroku/board/SugorokuMapCharacterImage.h"
#include "client/scenes/sugoroku/board/SugorokuNodeBlock.h"

namespace Zav {

// The id goes through the graph first, so an unknown one throws before CurrentGridId changes.
void SugorokuMapLayoutModel::UpdateCurrentBlock(int gridId) { CurrentGridId = Graph->Get(gridId).GridId; }

Ptr<SugorokuNodeBlock> SugorokuMapLayoutModel::GetBlock(int gridId) const {
    return *std::ranges::find_if(MapBlocks, [=](const auto& block) { return block->Master().GridId == gridId; });
}

bool SugorokuMapLayoutModel::IsCharacterBlock(int gridId) const {
    const auto stands = [=](const auto& image) { return image->GridId == gridId; };
    return std::ranges::any_of(MapCharacterImages, stands) || std::ranges::any_of(MapStrongEnemyImages, stands);
}

void SugorokuMapLayoutModel::RemoveCharacter() {
    // Destroying the object and dropping its pointer go together, or IsCharacterBlock would still
    // look at an image that is gone.
    for (Characters* images : {&MapCharacterImages, &MapStrongEnemyImages})
        std::erase_if(*images, [this](const auto& image) {
            if (image->GridId != CurrentGridId)
                return false;
            image->gameObject().Destroy();
            return true;
        });
}

void SugorokuMapLayoutModel::UpdateDeckInfo() { Cards = SugorokuHelper::GetOwnCards(Cards); }

} // namespace Zav
