#pragma once
#include "client/scenes/sugoroku/board/SugorokuNodeBlock.h"
#include "shared/events/SugorokuMapGraph.h"

namespace Zav {

/// The objects of a board, and the corners of the rectangle around the middles of its blocks.
struct CreatedMapData {
    std::vector<Ptr<SugorokuNodeBlock>> Blocks;
    std::vector<Ptr<SugorokuNodePath>> Routes;
    Vector2 MapBottomLeft, MapUpRight;
    Vector2 BlockObjectSize;
};

/// Builds the blocks of a map and the ways between them as its children.
class SugorokuMapBlockSetter : public Component {
  public:
    CreatedMapData CreateMap(const SugorokuMapGraph& graph);

    FIELDS(copied(_sugorokuNodeBlockPrefab))

  private:
    Ptr<SugorokuNodeBlock> _sugorokuNodeBlockPrefab;
};

} // namespace Zav
