#pragma once
#include "engine/draw/Mesh.h"
#include "engine/model/Affine.h"
#include "engine/model/SkeletonData.h"

namespace engine {

/// A skeleton instance with a pose and a skin. Bone positions are relative to the figure.
class Skeleton {
  public:
    /// At rest, in the default skin.
    explicit Skeleton(std::shared_ptr<const SkeletonData> data);

    const std::shared_ptr<const SkeletonData>& Data() const { return _data; }

    /// Null for the default skin alone.
    const std::shared_ptr<const Skin>& GetSkin() const { return _skin; }
    void SetSkin(std::shared_ptr<const Skin> skin);
    /// Throws `UnknownNameError`.
    void SetSkin(std::string_view name) { SetSkin(_data->GetSkin(name)); }

    /// Call `UpdateBones` after changing it.
    Pose& GetPose() { return _pose; }
    /// Resets every slot to its rest attachment.
    void ResetSlots() { _pose.slots = _data->Rest().slots; }

    void UpdateBones();
    /// A bone's transform as of the last `UpdateBones`.
    const Affine& TransformOf(int bone) const { return _places[size_t(bone)]; }

    /// The slot's current attachment, or null.
    const Attachment* Shown(int slot);
    /// Adds its triangles, from back to front.
    void AddTo(Mesh& mesh, Color color);

  private:
    /// A slot's last attachment and the bones that it follows, cached until the attachment changes.
    struct Showing {
        std::string_view name;
        std::shared_ptr<const Attachment> attachment;
        std::vector<int> bones;
    };

    void AddTo(Mesh& mesh, const Showing& showing, Color32 color) const;

    std::shared_ptr<const SkeletonData> _data;
    std::shared_ptr<const Skin> _skin;
    Pose _pose;
    std::vector<Affine> _places;
    std::vector<Showing> _showing;
};

} // namespace engine
