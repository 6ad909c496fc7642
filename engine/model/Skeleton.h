#pragma once
#include "engine/draw/Mesh.h"
#include "engine/model/Affine.h"
#include "engine/model/SkeletonData.h"

namespace engine {

/// A skeleton that stands in a pose and wears a skin. Its bones lie around the place of the figure.
class Skeleton {
  public:
    /// At rest, in the default skin.
    explicit Skeleton(std::shared_ptr<const SkeletonData> data);

    const std::shared_ptr<const SkeletonData>& Data() const { return _data; }

    /// Null for the default skin alone.
    const std::shared_ptr<const Skin>& GetSkin() const { return _skin; }
    void SetSkin(std::shared_ptr<const Skin> skin);
    /// Raises an `UnknownNameError`.
    void SetSkin(std::string_view name) { SetSkin(_data->GetSkin(name)); }

    /// Whoever changed it calls `PlaceBones`.
    Pose& GetPose() { return _pose; }
    /// Every slot shows again what it shows at rest.
    void ResetSlots() { _pose.slots = _data->Rest().slots; }

    void PlaceBones();
    /// Where a bone lies since then.
    const Affine& PlaceOf(int bone) const { return _places[size_t(bone)]; }

    /// What a slot shows now; null for nothing.
    const Attachment* Shown(int slot);
    /// Adds its triangles, from back to front.
    void AddTo(Mesh& mesh, Color color);

  private:
    /// What a slot showed last, and the bones that this attachment follows. It is looked up anew only after a change.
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
