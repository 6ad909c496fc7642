/*
 * Holds what the instances of a figure share and resolves names to indices. The constructor
 * collects the rest pose and picks the default skin. Motions are added later and bound once, so
 * that playing them needs no name search for bones and slots. Where names repeat, searches return
 * the first match in list order.
 */
#include "engine/model/SkeletonData.h"

#include <algorithm>

namespace engine {
namespace {

constexpr std::string_view DefaultName = "default";

int IndexOf(const auto& list, std::string_view name) {
    auto found = std::find_if(list.begin(), list.end(), [&](auto& item) { return item.name == name; });
    return found == list.end() ? -1 : int(found - list.begin());
}

} // namespace

SkeletonData::SkeletonData(std::vector<Bone> bones, std::vector<Slot> slots,
                           std::vector<std::shared_ptr<const Skin>> skins, float scale)
    : _bones(std::move(bones)), _slots(std::move(slots)), _skins(std::move(skins)), _scale(scale) {
    for (const Bone& bone : _bones)
        _rest.bones.push_back(bone.rest);
    for (const Slot& slot : _slots)
        _rest.slots.push_back({slot.attachment, slot.color});
    // The first skin is the fallback, and one named "default" replaces it: "red", "blue" gives
    // "red", while "red", "default" gives "default".
    for (const auto& skin : _skins)
        if (!_defaultSkin || skin->Name() == DefaultName)
            _defaultSkin = skin;
}

int SkeletonData::FindBone(std::string_view name) const { return IndexOf(_bones, name); }
int SkeletonData::FindSlot(std::string_view name) const { return IndexOf(_slots, name); }

const std::shared_ptr<const Skin>& SkeletonData::GetSkin(std::string_view name) const {
    for (const auto& skin : _skins)
        if (skin->Name() == name)
            return skin;
    // Reached when no skin has that name, so that asking for the default still gives the fallback.
    if (name == DefaultName && _defaultSkin)
        return _defaultSkin;
    throw UnknownNameError("the figure has no skin \"" + std::string(name) + "\"");
}

std::shared_ptr<const BoundMotion> SkeletonData::FindMotion(std::string_view name) const {
    for (const auto& bound : _motions)
        if (bound->motion->name == name)
            return bound;
    return nullptr;
}

void SkeletonData::AddMotion(std::shared_ptr<const Motion> motion) {
    auto bound = std::make_shared<BoundMotion>();
    // The indices line up with the motion's tracks; a bone that this figure lacks gets -1, which
    // the player skips.
    for (const Motion::BoneTrack& track : motion->bones)
        bound->bones.push_back(FindBone(track.bone));
    for (const Motion::SlotTrack& track : motion->slots)
        bound->slots.push_back(FindSlot(track.slot));
    bound->motion = std::move(motion);
    _motions.push_back(std::move(bound));
}

} // namespace engine
