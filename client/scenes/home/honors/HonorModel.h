#pragma once
#include "client/Namespace.h"
#include "shared/masters/HonorMaster.h"

namespace Zav {

/// A set of honors being edited. The player selects a slot and an honor, in either order; selecting the same one again
/// clears the selection.
class HonorModel {
  public:
    using Honors = std::vector<HonorMaster::Row>;

    /// Starts with the player's set for multiplayer or for the profile.
    explicit HonorModel(bool isMulti);

    void SelectEquip(std::optional<int> index);
    void SelectList(HonorMaster::Row honor);
    void SelectType(HonorType type);
    /// Puts the honor into the selected slot, if any. Null empties it.
    void Equip(HonorMaster::Row honor);

    std::optional<int> SelectedEquipIndex() const { return _selectedEquipIndex; }
    const HonorMaster::Row& SelectedListHonor() const { return _selectedListHonor; }
    HonorType SelectedType() const { return _selectedType; }
    /// By slot; null for an empty one.
    const Honors& Equipped() const { return _equipped; }
    /// The honors without the empty slots.
    Honors Worn() const { return WithoutGaps(_equipped); }
    /// The owned honors of the selected type.
    Honors List() const;
    /// Moving honors across empty slots does not count as a change.
    bool HasChangeEquip() const { return Worn() != WithoutGaps(GetStored()); }
    const Stream<>& OnUpdate() const { return _onUpdate; }

  private:
    static Honors WithoutGaps(Honors honors);
    /// The player's present set, by slot.
    Honors GetStored() const;

    bool _isMulti;
    Honors _equipped, _list;
    std::optional<int> _selectedEquipIndex;
    HonorMaster::Row _selectedListHonor;
    HonorType _selectedType = HonorType::Common;
    Subject<> _onUpdate;
};

} // namespace Zav
