#pragma once
#include "client/scenes/sugoroku/SugorokuHelper.h"
#include "engine/core/Component.h"
#include "shared/events/SugorokuMapGraph.h"

namespace Zav {

class SugorokuMapCharacterImage;
class SugorokuNodeBlock;
class SugorokuNodePath;

/// The state of the board: its objects, the block under the pin, and the deck of the run.
struct SugorokuMapLayoutModel {
    using Characters = std::vector<Ptr<SugorokuMapCharacterImage>>;

    SugorokuMapMaster::Row MapMaster;
    std::shared_ptr<const SugorokuMapGraph> Graph;
    std::vector<Ptr<SugorokuNodeBlock>> MapBlocks;
    std::vector<Ptr<SugorokuNodePath>> MapPaths;
    Characters MapCharacterImages;
    Characters MapStrongEnemyImages;

    int CurrentGridId = 0; ///< the block under the pin
    /// What the question block under the pin turned into.
    std::optional<SugorokuBlockType> QuestionBlockType;
    SugorokuCards Cards; ///< by slot; null for an empty one. The first one dresses the pin.

    const SugorokuMapLayoutMaster& CurrentBlock() const { return Graph->Get(CurrentGridId); }
    SugorokuBlockType CurrentBlockType() const { return Graph->GetBlockType(CurrentGridId); }
    /// The block's type, or what the question under the pin turned into.
    SugorokuBlockType EffectiveBlockType() const {
        return CurrentBlockType() == SugorokuBlockType::Question ? QuestionBlockType.value_or(SugorokuBlockType::None)
                                                                 : CurrentBlockType();
    }
    SugorokuCards MainCards() const {
        return {Cards.begin(),
                Cards.begin() + ptrdiff_t(std::min<size_t>(Cards.size(), SugorokuConsts::MainMemberMustCount))};
    }
    /// The card that dresses the pin.
    int LeadCardId() const { return Cards.at(0)->Id; }

    /// Throws if the board has no such block.
    void UpdateCurrentBlock(int gridId);
    Ptr<SugorokuNodeBlock> GetBlock(int gridId) const;
    /// Whether somebody stands there, so that the pin has to step aside.
    bool IsCharacterBlock(int gridId) const;
    /// Removes whoever stands beside the pin.
    void RemoveCharacter();
    /// Exchanges the cards for the player's present ones.
    void UpdateDeckInfo();
};

} // namespace Zav
