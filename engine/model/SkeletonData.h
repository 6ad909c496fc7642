#pragma once
#include "engine/core/Error.h"
#include "engine/model/Motion.h"
#include "engine/model/Pose.h"
#include "engine/model/Skin.h"

namespace engine {

/// Thrown for an unknown skin or motion name.
class UnknownNameError : public Error {
    using Error::Error;
};

struct Bone {
    std::string name;
    int parent = -1; ///< the index of an earlier bone; -1 for none
    BoneTransform rest;
};

/// An entry in a figure's draw order, from back to front.
struct Slot {
    std::string name;
    int bone = 0;
    std::string attachment;
    Color color = Color::White;
    bool isAdditive = false; ///< additive blending
};

/// A motion with the bone and slot indices that its tracks animate; -1 where the skeleton lacks one.
struct BoundMotion {
    std::shared_ptr<const Motion> motion;
    std::vector<int> bones, slots;
};

/// The data that all figures with the same skeleton share.
class SkeletonData {
  public:
    SkeletonData(std::vector<Bone> bones, std::vector<Slot> slots, std::vector<std::shared_ptr<const Skin>> skins,
                 float scale);
    SkeletonData(const SkeletonData&) = delete;

    const std::vector<Bone>& Bones() const { return _bones; }
    const std::vector<Slot>& Slots() const { return _slots; }
    /// -1 when there is none of that name.
    int FindBone(std::string_view name) const;
    int FindSlot(std::string_view name) const;
    const Pose& Rest() const { return _rest; }
    /// The factor applied to the sizes in the file.
    float Scale() const { return _scale; }

    const std::vector<std::shared_ptr<const Skin>>& Skins() const { return _skins; }
    /// The skin named "default", else the first. Other skins fall back to it. Null for a figure without skins.
    const std::shared_ptr<const Skin>& DefaultSkin() const { return _defaultSkin; }
    /// Throws `UnknownNameError`. The default skin can also be addressed as "default".
    const std::shared_ptr<const Skin>& GetSkin(std::string_view name) const;

    const std::vector<std::shared_ptr<const BoundMotion>>& Motions() const { return _motions; }
    /// The first of that name; null when there is none.
    std::shared_ptr<const BoundMotion> FindMotion(std::string_view name) const;
    void AddMotion(std::shared_ptr<const Motion> motion);

  private:
    std::vector<Bone> _bones;
    std::vector<Slot> _slots;
    std::vector<std::shared_ptr<const Skin>> _skins;
    std::shared_ptr<const Skin> _defaultSkin;
    std::vector<std::shared_ptr<const BoundMotion>> _motions;
    Pose _rest;
    float _scale;
};

} // namespace engine
