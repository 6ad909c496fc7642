#pragma once
#include "client/Namespace.h"
#include "shared/masters/HonorMaster.h"

namespace Zav {

/// One set of honors while it is edited. The player picks a slot and an honor, in either order; picking the same one
/// again drops the pick.
class HonorModel {
  public:
    using Honors = std::vector<HonorMaster::Row>;

    /// Starts from the player's multi set or profile set.
    explicit HonorModel(bool isMulti);

    void SelectEquip(std::optional<int> index);
    void SelectList(HonorMaster::Row honor);
    void SelectType(HonorType type);
    /// Fills the picked slot, if any. Null empties it.
    void Equip(HonorMaster::Row honor);

    std::optional<int> SelectedEquipIndex() const { return _selectedEquipIndex; }
    const HonorMaster::Row& SelectedListHonor() const { return _selectedListHonor; }
    HonorType SelectedType() const { return _selectedType; }
    /// By slot; null for an empty one.
    const Honors& Equipped() const { return _equipped; }
    /// Without the empty slots.
    Honors Worn() const;
    /// The owned honors of the selected type.
    Honors List() const;
    /// Moving honors across empty slots is no change.
    bool HasChangeEquip() const { return Worn() != _old; }
    const Stream<>& OnUpdate() const { return _onUpdate; }

  private:
    Honors _equipped, _list, _old;
    std::optional<int> _selectedEquipIndex;
    HonorMaster::Row _selectedListHonor;
    HonorType _selectedType = HonorType::Common;
    Subject<> _onUpdate;
};

} // namespace Zav
