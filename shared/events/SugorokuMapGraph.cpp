/*
 * Turns the layout table of a map into a graph and walks a pin over it. The graph is built and
 * checked once; a walk then keeps a pointer to it and to one of its neighbour lists, so the graph
 * must outlive the walk. After each step or warp, Continue sets the choices and flags for the new
 * block. GetSugorokuRoutes runs many such walks side by side to collect the ways within reach.
 */
#include "shared/events/SugorokuMapGraph.h"

#include <set>

namespace Shared {
namespace {

bool Contains(const std::vector<int>& ids, int id) { return std::ranges::find(ids, id) != ids.end(); }

/// A move that begins here may go either way.
bool CanTurn(SugorokuBlockType type) { return type == SugorokuBlockType::Start || type == SugorokuBlockType::Warp; }
// Only the type counts here; the walk knows nothing of earlier results on the block.
bool StopsMoves(SugorokuBlockType type) {
    return type == SugorokuBlockType::Goal || type == SugorokuBlockType::StrongVersus;
}

} // namespace

SugorokuMapGraph::SugorokuMapGraph(int mapId)
    : _blocks(SugorokuMapLayoutMaster::Where([=](const auto& block) { return block->Id == mapId; }).ToList()) {
    // All nodes must exist before the next loop, because a block may lead to one that comes later
    // in the table.
    for (const auto& block : _blocks)
        _nodes[block->GridId] = {.block = block, .type = block->Block()->BlockType, .warp = block->WarpRoot};
    for (const auto& block : _blocks) {
        for (const int next : block->RootGridId)
            At(next); // throws for a way that leads nowhere
        if (block->WarpRoot != 0)
            At(block->WarpRoot);
        // Scanning the blocks, not RootGridId, gives the order of the table. If 1 leads to 2 and 2
        // to 3, block 2 gets next {3} and previous {1}.
        for (const auto& other : _blocks) {
            if (Shared::Contains(block->RootGridId, other->GridId))
                _nodes[block->GridId].next.push_back(other->GridId);
            if (Shared::Contains(other->RootGridId, block->GridId))
                _nodes[block->GridId].previous.push_back(other->GridId);
        }
    }
    for (auto& [gridId, node] : _nodes) {
        node.all = node.next;
        node.all.insert(node.all.end(), node.previous.begin(), node.previous.end());
    }
}

const SugorokuMapGraph::Node& SugorokuMapGraph::At(int gridId) const {
    const auto found = _nodes.find(gridId);
    if (found == _nodes.end())
        throw Error(Format("the map has no block {0}", gridId));
    return found->second;
}

// The steps are not tested here, which is why the first step is possible even with 0 steps.
SugorokuWalk::SugorokuWalk(const SugorokuMapGraph& graph, int gridId, bool isReverse, int steps)
    : _graph(&graph), _gridId(gridId), _isReverse(isReverse), _stepsLeft(steps) {
    Continue(CanTurn(graph.GetBlockType(gridId)) ? graph.GetAllNodes(gridId) : graph.GetNextNodes(gridId, isReverse),
             true);
}

// A warp is offered only where no block follows in the current direction; otherwise the pin passes
// it like an ordinary block.
void SugorokuWalk::Continue(const std::vector<int>& choices, bool canWarp) {
    _choices = &choices;
    _isAtWarp = choices.empty() && canWarp && _graph->GetWarpNode(_gridId) != 0;
    _isOver = choices.empty() && !_isAtWarp;
}

bool SugorokuWalk::CanStepTo(int gridId) const { return !_isOver && Shared::Contains(*_choices, gridId); }

void SugorokuWalk::StepTo(int gridId) {
    // This needs the old _gridId, so it comes before the move. If two blocks lead to each other,
    // the step counts as forward.
    _isReverse = !Shared::Contains(_graph->Get(_gridId).RootGridId, gridId);
    _gridId = gridId;
    --_stepsLeft;
    Continue(_graph->GetNextNodes(gridId, _isReverse), true);
    // The |= keeps a dead end that Continue has just found.
    _isOver |= _stepsLeft <= 0 || StopsMoves(_graph->GetBlockType(gridId));
}

// Call it only while IsAtWarp(). The direction and the steps left stay as they are.
void SugorokuWalk::Warp() {
    _gridId = _graph->GetWarpNode(_gridId);
    Continue(_graph->GetNextNodes(_gridId, _isReverse), false); // never back at once
}

std::vector<std::pair<int, int>> GetSugorokuRoutes(const SugorokuMapGraph& graph, int gridId, bool isReverse,
                                                   int steps) {
    std::vector<std::pair<int, int>> routes;
    // Without this, the walk's free first step would give routes for a move of no steps.
    if (steps <= 0)
        return routes;
    // Whoever reaches a block first has the most steps left, so each needs to be looked at only once for a direction.
    std::set<std::pair<int, bool>> seen;
    std::vector<SugorokuWalk> walks{{graph, gridId, isReverse, steps}};
    for (size_t i = 0; i < walks.size(); ++i) {
        // A copy, since push_back below may move the elements of `walks`.
        SugorokuWalk from = walks[i];
        if (!from.IsOver() && from.IsAtWarp())
            from.Warp();
        if (from.IsOver())
            continue;
        for (const int choice : from.Choices()) {
            SugorokuWalk next = from;
            next.StepTo(choice);
            // The pair is stored even if the block was seen before, so a way can occur twice.
            // Stepping back from 3 to 2 gives (2, 3); the jump of a warp gives no pair.
            routes.push_back(next.IsReverse() ? std::pair(choice, from.GridId()) : std::pair(from.GridId(), choice));
            if (seen.emplace(choice, next.IsReverse()).second)
                walks.push_back(next);
        }
    }
    return routes;
}

} // namespace Shared
