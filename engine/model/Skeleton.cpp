/*
 * Places the bones of a pose and turns the attachments in its slots into mesh triangles.
 * UpdateBones computes the transforms that AddTo reads, so it has to run after a pose change and
 * before drawing. For each slot that is not fully transparent, AddTo asks Shown, which searches
 * the skin, then the default skin, and caches the result by name.
 */
#include "engine/model/Skeleton.h"

namespace engine {

Skeleton::Skeleton(std::shared_ptr<const SkeletonData> data)
    : _data(std::move(data)), _pose(_data->Rest()), _places(_pose.bones.size()), _showing(_pose.slots.size()) {
    UpdateBones();
}

void Skeleton::SetSkin(std::shared_ptr<const Skin> skin) {
    _skin = std::move(skin);
    // Makes Shown look up the same names again, now in the new skin.
    for (Showing& showing : _showing)
        showing.name = {};
}

void Skeleton::UpdateBones() {
    const Affine root = Affine::FromTransform({}, 0, {_data->Scale(), _data->Scale()});
    for (size_t i = 0; i < _places.size(); ++i) {
        const BoneTransform& place = _pose.bones[i];
        const int parent = _data->Bones()[i].parent;
        // Parents have to come before their children in the list, since the parent's transform is
        // read from this same pass.
        _places[i] = (parent < 0 ? root : _places[size_t(parent)]) *
                     Affine::FromTransform({place.x, place.y}, place.angle, {place.scaleX, place.scaleY});
    }
}

const Attachment* Skeleton::Shown(int slot) {
    const std::string_view name = _pose.slots[size_t(slot)].attachment;
    Showing& showing = _showing[size_t(slot)];
    if (name == showing.name)
        return name.empty() ? nullptr : showing.attachment.get();
    showing.name = name;
    showing.attachment = _skin ? _skin->Find(slot, name) : nullptr;
    if (!showing.attachment && _data->DefaultSkin())
        showing.attachment = _data->DefaultSkin()->Find(slot, name);
    if (!showing.attachment)
        return nullptr;
    const int own = _data->Slots()[size_t(slot)].bone;
    showing.bones.clear();
    for (const std::string& bone : showing.attachment->bones) {
        const int found = _data->FindBone(bone);
        // An unknown bone still takes up its entry, since influences refer to the list by index;
        // the slot's own bone stands in.
        showing.bones.push_back(found < 0 ? own : found);
    }
    if (showing.bones.empty())
        showing.bones.push_back(own);
    return showing.attachment.get();
}

void Skeleton::AddTo(Mesh& mesh, Color color) {
    for (size_t i = 0; i < _showing.size(); ++i) {
        const Color tinted = _pose.slots[i].color * color;
        if (tinted.a > 0 && Shown(int(i)))
            AddTo(mesh, _showing[i], Color32::From(tinted, _data->Slots()[i].isAdditive ? 1 : 0));
    }
}

void Skeleton::AddTo(Mesh& mesh, const Showing& showing, Color32 color) const {
    // Triangles count from the attachment's own first corner: with 100 vertices already in the
    // mesh, corner 2 becomes 102.
    const auto first = uint32_t(mesh.vertices.size());
    for (const Attachment::Corner& corner : showing.attachment->corners) {
        Vector2 place;
        for (const Attachment::Influence& influence : corner.influences) {
            if (influence.weight == 0)
                break;
            place += _places[size_t(showing.bones[influence.bone])].Point(influence.place) * influence.weight;
        }
        mesh.vertices.push_back({place, corner.uv, color});
    }
    for (uint32_t corner : showing.attachment->triangles)
        mesh.triangles.push_back(first + corner);
}

} // namespace engine
