#pragma once
#include "shared/masters/SugorokuMasters.h"

#include <unordered_map>

// The ways of the pin on a map of the board game. The client shows the walk that the server decides, so both ask here.

namespace Shared {

/// The blocks of a map and their neighbours, by grid id. It reads the tables once, when it is made.
class SugorokuMapGraph {
  public:
    /// Throws if the layout names a block that it does not have.
    explicit SugorokuMapGraph(int mapId);

    /// In the order of the table.
    const std::vector<SugorokuMapLayoutMaster::Row>& Blocks() const { return _blocks; }
    bool Contains(int gridId) const { return _nodes.contains(gridId); }
    const SugorokuMapLayoutMaster& Get(int gridId) const { return *At(gridId).block; }
    SugorokuBlockType GetBlockType(int gridId) const { return At(gridId).type; }

    // The neighbours of a block, in the order of the table.
    const std::vector<int>& GetNextNode(int gridId) const { return At(gridId).next; }
    const std::vector<int>& GetPreviousNode(int gridId) const { return At(gridId).previous; }
    const std::vector<int>& GetNextNodes(int gridId, bool isReverse) const {
        return isReverse ? GetPreviousNode(gridId) : GetNextNode(gridId);
    }
    /// The next ones, then the previous ones.
    const std::vector<int>& GetAllNodes(int gridId) const { return At(gridId).all; }
    /// The other end of a warp; 0 for another block.
    int GetWarpNode(int gridId) const { return At(gridId).warp; }

  private:
    struct Node {
        SugorokuMapLayoutMaster::Row block;
        SugorokuBlockType type = SugorokuBlockType::None;
        std::vector<int> next, previous, all;
        int warp = 0;
    };
    const Node& At(int gridId) const;

    std::vector<SugorokuMapLayoutMaster::Row> _blocks;
    std::unordered_map<int, Node> _nodes;
};

/// A move of the pin, block by block:
///
///     while (!walk.IsOver())
///         if (walk.IsAtWarp()) walk.Warp();
///         else walk.StepTo(walk.Choices().front()); // the player chooses among several
///
/// It keeps its direction and can turn only where it begins: on the start block and on a warp. It ends early at a goal,
/// a strong opponent or a dead end. Its first step is always taken. It refers to the graph.
class SugorokuWalk {
  public:
    SugorokuWalk(const SugorokuMapGraph& graph, int gridId, bool isReverse, int steps);

    int GridId() const { return _gridId; }
    /// Whether the pin moves against the direction of the layout.
    bool IsReverse() const { return _isReverse; }
    int StepsLeft() const { return _stepsLeft; }

    bool IsOver() const { return _isOver; }
    /// Whether the way goes on at the other end of this warp. That costs no step.
    bool IsAtWarp() const { return _isAtWarp; }
    /// The blocks that the next step can lead to.
    const std::vector<int>& Choices() const { return *_choices; }
    bool CanStepTo(int gridId) const;

    void StepTo(int gridId);
    void Warp();

  private:
    void Continue(const std::vector<int>& choices, bool canWarp);

    const SugorokuMapGraph* _graph;
    int _gridId;
    bool _isReverse;
    int _stepsLeft;
    bool _isOver = false, _isAtWarp = false;
    const std::vector<int>* _choices = nullptr;
};

/// The ways that a move of so many steps can take, as pairs of grid ids in the direction of the layout.
std::vector<std::pair<int, int>> GetSugorokuRoutes(const SugorokuMapGraph& graph, int gridId, bool isReverse,
                                                   int steps);

} // namespace Shared
