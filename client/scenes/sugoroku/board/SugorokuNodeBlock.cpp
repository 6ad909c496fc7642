/*
 * Places a block of the board where its layout row says, draws the ways that lead from it, and
 * shows its type and whether it can be chosen. Initialize has to come first, since it stores the
 * row that LayOut and Master read.
 */
#include "client/scenes/sugoroku/board/SugorokuNodeBlock.h"

COMPONENT(Zav::SugorokuNodePath)
COMPONENT(Zav::SugorokuNodeBlock)

namespace Zav {

constexpr float ChoosableScale = 1.3f, ChoosableSeconds = 0.25f;

void SugorokuNodePath::ChangeImage(bool isRouting) { _pathImage->SetSprite(isRouting ? _routingImage : _defaultImage); }

std::pair<std::vector<Ptr<SugorokuNodePath>>, Ptr<GameObject>>
SugorokuNodeBlock::Initialize(SugorokuMapLayoutMaster::Row master) {
    _sugorokuLayoutMaster = master;
    transform().SetLocalPosition(master->GetMapPosition());
    SetBlockImage(master->Block()->BlockType);

    std::vector<Ptr<SugorokuNodePath>> ways;
    for (const int gridId : master->RootGridId) {
        // The ways become siblings of the block, so they do not grow with it while it pulses as a
        // choice.
        SugorokuNodePath& way = Copy(*_originalRouteObject, transform().Parent());
        way.gameObject().SetActive(true);
        way.GridId = master->GridId;
        way.RootGridId = gridId;
        LayOut(way.gameObject().rect(), gridId);
        ways.emplace_back(way);
    }
    _warpRoute->SetActive(master->WarpRoot != 0);
    if (master->WarpRoot == 0)
        return {ways, nullptr};
    // Taken out of the block for the same reason as the ways; the caller gets it back along with
    // them.
    _warpRoute->transform().SetParent(transform().Parent());
    LayOut(_warpRoute->rect(), master->WarpRoot);
    return {ways, _warpRoute};
}

/// Turns a way upwards from this block to the other one, and stretches it.
void SugorokuNodeBlock::LayOut(RectTransform& way, int targetGridId) const {
    const auto target = SugorokuMapLayoutMaster::Get({_sugorokuLayoutMaster->Id, targetGridId});
    const Vector2 from = _sugorokuLayoutMaster->GetMapPosition(), distance = target->GetMapPosition() - from;
    way.SetLocalPosition(from);
    way.SetSizeDelta({way.SizeDelta().x, distance.Length()});
    // The picture of a way points up, hence the 90 degrees less. A target straight above gives 90
    // - 90 = 0, one to the right gives 0 - 90 = -90, a quarter turn clockwise.
    way.SetLocalEulerAngles({0, 0, std::atan2(distance.y, distance.x) * 180 / std::numbers::pi_v<float> - 90});
}

void SugorokuNodeBlock::SetBlockImage(SugorokuBlockType blockType) {
    const bool isTreasure = blockType == SugorokuBlockType::Treasure || blockType == SugorokuBlockType::LuxuryTreasure;
    _sparkleEffect->SetActive(isTreasure);
    _shineEffect->SetActive(isTreasure);
    // The value of the type is the index of its picture; at() throws where the list is too short.
    _blockImage->SetSprite(_blockTypeImages.at(size_t(blockType)));
}

void SugorokuNodeBlock::SetChoosable(bool isChoosable) {
    // The old pulse is stopped before the scale is reset, so it cannot change the scale again and
    // two never run together.
    _choiceAnimation.Stop();
    transform().SetLocalScale({1, 1, 1});
    _choiceMark->SetActive(isChoosable);
    if (isChoosable)
        _choiceAnimation = ScaleTo(transform(), ChoosableScale, ChoosableSeconds).SetLoops(-1, Loop::Yoyo);
}

} // namespace Zav
