/*
 * Builds the objects of a board from its graph and returns them with the measures of the map. Each
 * block creates its own ways; this code collects them, drops doubled warp ways and puts everything
 * into drawing order.
 */
#include "client/scenes/sugoroku/board/SugorokuMapBlockSetter.h"

#include "client/app/popups/ShowPopup.h"
#include "client/scenes/sugoroku/board/SugorokuBlockDetailPopup.h"

COMPONENT(Zav::SugorokuMapBlockSetter)

namespace Zav {

CreatedMapData SugorokuMapBlockSetter::CreateMap(const SugorokuMapGraph& graph) {
    // The graph must have at least one block, since the results are dereferenced. The corners are
    // put together from different blocks: with blocks at (1, 5) and (4, 2), the bottom left takes
    // x from the first and y from the second.
    const auto [west, east] = std::ranges::minmax_element(graph.Blocks(), {}, &SugorokuMapLayoutMaster::CoordinateX);
    const auto [south, north] = std::ranges::minmax_element(graph.Blocks(), {}, &SugorokuMapLayoutMaster::CoordinateY);
    CreatedMapData map{.MapBottomLeft = {(*west)->GetMapPosition().x, (*south)->GetMapPosition().y},
                       .MapUpRight = {(*east)->GetMapPosition().x, (*north)->GetMapPosition().y},
                       .BlockObjectSize = _sugorokuNodeBlockPrefab->gameObject().rect().Size()};
    std::vector<Ptr<GameObject>> warpWays;
    std::set<int> warps; // one way for each pair
    for (const auto& master : graph.Blocks()) {
        SugorokuNodeBlock& block = Copy(*_sugorokuNodeBlockPrefab, &transform());
        block.gameObject().SetName(Format("MapNode_{0}", master->GridId));
        block.gameObject().SetActive(true);
        // The type is captured by value, because the graph is only a reference and the handler
        // runs long after this call.
        block.OnHoldSpace().Subscribe(
            [type = graph.GetBlockType(master->GridId)] { ShowPopupAsync<SugorokuBlockDetailPopup>(type).Forget(); });
        const auto [ways, warpWay] = block.Initialize(master);
        map.Routes.insert(map.Routes.end(), ways.begin(), ways.end());
        // Both ends of a warp create a way. If 3 and 9 are joined, block 3 keeps its way and
        // enters both ids, and block 9 then finds itself in the set and destroys its copy.
        if (warpWay && (warps.contains(master->GridId) || warps.contains(master->WarpRoot)))
            warpWay->Destroy();
        else if (warpWay) {
            warps.insert({master->GridId, master->WarpRoot});
            warpWays.push_back(warpWay);
        }
        map.Blocks.emplace_back(block);
    }
    // Blocks cover the ways, which cover those of the bus.
    for (const auto& way : map.Routes)
        way->transform().SetAsFirstSibling();
    // First siblings are drawn first and so lie lowest. This loop must come second, to push the
    // warp ways below the others.
    for (const auto& way : warpWays)
        way->transform().SetAsFirstSibling();
    return map;
}

} // namespace Zav
