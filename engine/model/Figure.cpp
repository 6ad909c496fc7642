/*
 * Keeps a figure's asset, skeleton and player in step. Each Move advances the player, writes its
 * pose into the skeleton and updates the bones before the events go out, so subscribers see the
 * new frame.
 */
#include "engine/model/Figure.h"

#include "engine/core/Time.h"

namespace engine {

void Figure::Show(std::shared_ptr<SkeletonAsset> asset) {
    auto skeleton = std::make_shared<Skeleton>(asset->Data());
    // An unknown skin name throws here, before a member has changed, so the previous figure stays.
    if (!_firstSkin.empty())
        skeleton->SetSkin(_firstSkin);
    _asset = std::move(asset);
    _skeleton = std::move(skeleton);
    _player = std::make_shared<MotionPlayer>(_asset->Data());
    _player->SetMixSeconds(_mixSeconds);
    TakeMaterial(_asset->GetMaterial());
}

void Figure::SetSkeleton(std::shared_ptr<Skeleton> skeleton) {
    if (!_asset || skeleton->Data() != _asset->Data())
        throw Error("the skeleton belongs to another figure than the one that is shown");
    _skeleton = std::move(skeleton);
}

void Figure::Move() {
    if (!_player)
        return;
    _player->Advance(Time::Delta() * _speed);
    _player->Apply(_skeleton->GetPose());
    _skeleton->UpdateBones();
    auto player = _player; // a subscriber may show another figure
    player->PublishEvents();
}

void Figure::Fill(Mesh& mesh, Color color) const {
    if (_skeleton && _asset->GetMaterial())
        _skeleton->AddTo(mesh, color);
}

} // namespace engine
