#include "client/scenes/sugoroku/board/SugorokuMapBlockSetter.h"

#include "client/app/popups/ShowPopup.h"
#include "client/scenes/sugoroku/board/SugorokuBlockDetailPopup.h"

COMPONENT(Zav::SugorokuMapBlockSetter)

namespace Zav {

CreatedMapData SugorokuMapBlockSetter::CreateMap(const SugorokuMapGraph& graph) {
    CreatedMapData map{.BlockObjectSize = _sugorokuNodeBlockPrefab->gameObject().rect().Size()};
    std::vector<Ptr<GameObject>> warpWays;
    std::set<int> warps; // one way for each pair
    for (const auto& master : graph.Blocks()) {
        SugorokuNodeBlock& block = Copy(*_sugorokuNodeBlockPrefab, &transform());
        block.gameObject().SetName(Format("MapNode_{0}", master->GridId));
        block.gameObject().SetActive(true);
        block.OnHoldSpace().Subscribe(
            [type = graph.GetBlockType(master->GridId)] { ShowPopupAsync<SugorokuBlockDetailPopup>(type).Forget(); });
        const auto [ways, warpWay] = block.Initialize(master);
        map.Routes.insert(map.Routes.end(), ways.begin(), ways.end());
        if (warpWay && (warps.contains(master->GridId) || warps.contains(master->WarpRoot)))
            warpWay->Destroy();
        else if (warpWay) {
            warps.insert({master->GridId, master->WarpRoot});
            warpWays.push_back(warpWay);
        }
        const Vector2 position = master->GetMapPosition();
        const bool isFirst = map.Blocks.empty();
        map.MapBottomLeft =
            isFirst ? position
                    : Vector2{std::min(map.MapBottomLeft.x, position.x), std::min(map.MapBottomLeft.y, position.y)};
        map.MapUpRight = isFirst
                             ? position
                             : Vector2{std::max(map.MapUpRight.x, position.x), std::max(map.MapUpRight.y, position.y)};
        map.Blocks.emplace_back(block);
    }
    // Blocks cover the ways, which cover those of the bus.
    for (const auto& way : map.Routes)
        way->transform().SetAsFirstSibling();
    for (const auto& way : warpWays)
        way->transform().SetAsFirstSibling();
    return map;
}

} // namespace Zav
