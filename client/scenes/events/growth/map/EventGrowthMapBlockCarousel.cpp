#include "client/scenes/events/growth/map/EventGrowthMapBlockCarousel.h"

#include "client/app/sound/SoundPlayer.h"
#include "client/app/textures/TextureCache.h"
#include "client/app/textures/TextureExtensions.h"
#include "client/ui/characters/SDCharacter.h"
#include "engine/core/Finally.h"
#include "engine/ui/GraphicTweens.h"
#include "shared/masters/CardMaster.h"
#include "shared/masters/ClothMaster.h"

COMPONENT(Zav::EventGrowthMapBlockCarouselCell)
COMPONENT(Zav::EventGrowthMapBlockCarousel)

namespace Zav {
namespace {

/// The costume of whoever stands on a character's block, which names a card or a costume.
int GetClothId(int id) {
    if (const auto card = CardMaster::GetOrDefault(id))
        return card->GetClothCardId();
    return ClothMaster::GetOrDefault(id) ? id : 0;
}

} // namespace

// ---- a block

float EventGrowthMapBlockCarouselCell::BlockWorldPosY() const {
    return _pinRectTrans.at(size_t(_data.Category))->Position().y;
}

bool EventGrowthMapBlockCarouselCell::IsBossDead() const { return Index() < Context().SelectedIndex.Value(); }

void EventGrowthMapBlockCarouselCell::UpdatePosition(float position) {
    gameObject().rect().SetAnchoredPosition(EndScrollEdge * (0.5f - position));
}

void EventGrowthMapBlockCarouselCell::UpdateContent(const EventGrowthMapBlockModel& model) {
    _saved = model.Saved;
    const auto& heights = model.LayoutConfigMaster->BlockYPositions;
    const auto& orders = model.LayoutConfigMaster->BlockYPositionOrders;
    if (!orders.empty())
        _blockTrans->SetAnchoredPosition(
            {_blockTrans->AnchoredPosition().x, float(heights.at(size_t(orders[size_t(Index()) % orders.size()])))});
    RenderBlock(model.Block);
}

void EventGrowthMapBlockCarouselCell::RenderBlock(const GrowthBlock& block) {
    _data = block;
    const bool isCharacter = block.Category == GrowthBlockCategory::Character;
    const bool isOpponent = block.Category == GrowthBlockCategory::VS;
    _blockImage->SetSprite(_blockSprites.at(size_t(block.Category)));
    _chestImage->gameObject().SetActive(block.Category == GrowthBlockCategory::Reward);
    _sdImage->gameObject().SetActive(isCharacter);
    _vsEffectObj->SetActive(isOpponent);
    _largeSDImage->gameObject().SetActive(isOpponent);
    if (isCharacter)
        LoadFigureAsync(GetClothId(block.ExtraInfo)).Forget();
    if (isOpponent)
        LoadLargeSDImageAsync(IsBossDead()).Forget();
}

Task<> EventGrowthMapBlockCarouselCell::LoadAsync(std::string picture, std::function<Task<>()> load) {
    if (std::exchange(_picture, picture) == picture)
        co_return;
    co_await OnError<std::exception>(load(), [=, this] {
        if (_picture == picture)
            _picture.clear();
    });
}

Task<> EventGrowthMapBlockCarouselCell::LoadFigureAsync(int clothId) {
    return LoadAsync(std::to_string(clothId), [=, this]() -> Task<> {
        return _sdImage->LoadAsync(clothId, Card::SDPose::Normal, _sdCanceller.Token());
    });
}

Task<> EventGrowthMapBlockCarouselCell::LoadLargeSDImageAsync(bool isDead) {
    using Status = GrowthBattleEnemyMaster::EnemyClearStatus;
    const auto enemy = GrowthBattleEnemyMaster::Get(_data.ExtraInfo);
    _largeSDImage->transform().SetLocalScale({enemy->MapSDScale, enemy->MapSDScale, 1});
    const std::string path = enemy->GetEnemyTexturePath(
        _saved->GetRandomEnemyImageId(enemy->EnemyType, enemy->Sequence), isDead ? Status::Clear : Status::BeforeClear);
    co_await LoadAsync(path, [=, this] {
        return BindAsync(TextureCache::Instance().GetOrLoadAsync(path), *_largeSDImage, _sdCanceller.Token());
    });
}

Task<> EventGrowthMapBlockCarouselCell::RenderFinishedCurrentObjectAsync() {
    return _data.Category == GrowthBlockCategory::VS ? LoadLargeSDImageAsync(true) : Done();
}

Task<> EventGrowthMapBlockCarouselCell::ChangeBlockAsync(GrowthBlock block, CancellationToken token) {
    constexpr float Seconds = 0.1f;
    const auto fade = [this, token](float objects, float cover, Ease ease) {
        Sequence change;
        change.Append(FadeTo(*_objectsCanvasGroup, objects, Seconds));
        change.Append(FadeTo(*_changeBlockEffect, cover, Seconds).SetEase(ease));
        return change.Wait(token, WhenCanceled::CompleteQuietly);
    };
    SoundPlayer::SE().Play(OutgameSE::GrowthBlockChange);
    co_await fade(0, 1, Ease::OutQuad);
    RenderBlock(block);
    co_await Delay(0.05);
    co_await fade(1, 0, Ease::InQuad);
}

// ---- the way

Ptr<EventGrowthMapBlockCarouselCell> EventGrowthMapBlockCarousel::GetCellInstance(int dataIndex) const {
    const auto cell = FindCell(dataIndex);
    return cell ? &dynamic_cast<EventGrowthMapBlockCarouselCell&>(*cell) : nullptr;
}

void EventGrowthMapBlockCarousel::Select(int dataIndex) {
    for (int i = 0; i < ItemCount(); ++i)
        if (const auto cell = GetCellInstance(i))
            cell->SelectBlock(i == dataIndex);
}

Task<> EventGrowthMapBlockCarousel::RenderFinishedCurrentObjectAsync() {
    const auto cell = GetCellInstance(SelectedIndex());
    return cell ? cell->RenderFinishedCurrentObjectAsync() : Done();
}

} // namespace Zav
