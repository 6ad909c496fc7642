/*
 * Works on a copy of the player's stored honors and saves nothing itself. Whichever comes second,
 * the slot or the honor, completes the pair and leads to Equip, which writes the slot and clears
 * both selections. A selection call ends by publishing the update even if nothing changed, so
 * views can redraw from that one stream.
 */
#include "client/scenes/home/honors/HonorModel.h"

#include "client/data/player/Player.h"
#include "shared/masters/CommonValueMaster.h"
#include "shared/masters/ExistingRows.h"

namespace Zav {

HonorModel::HonorModel(bool isMulti)
    : _isMulti(isMulti), _equipped(GetStored()), _list(GetExistingRows<HonorMaster>(Player::Data()->Honors())) {}

HonorModel::Honors HonorModel::GetStored() const {
    const UserProfile& profile = *Player::Data()->Profile;
    Honors stored;
    for (int id : _isMulti ? profile.MultiHonors : profile.Honors)
        stored.push_back(HonorMaster::GetOrDefault(id));
    // Leaves one entry per slot: with three slots, two stored ids get a null at the end, and of
    // four the last is dropped.
    const int slotCount = GetValue(_isMulti ? CommonValueType::MultiHonorMaxCount : CommonValueType::HonorMaxCount);
    stored.resize(size_t(std::max(slotCount, 0)));
    return stored;
}

void HonorModel::SelectEquip(std::optional<int> index) {
    // A null index clears the selection in either case, since two empty optionals compare equal.
    _selectedEquipIndex = index == _selectedEquipIndex ? std::nullopt : index;
    if (_selectedEquipIndex && _selectedListHonor)
        return Equip(_selectedListHonor);
    _onUpdate.Publish();
}

void HonorModel::SelectList(HonorMaster::Row honor) {
    _selectedListHonor = honor == _selectedListHonor ? nullptr : std::move(honor);
    if (_selectedEquipIndex && _selectedListHonor)
        return Equip(_selectedListHonor);
    _onUpdate.Publish();
}

void HonorModel::SelectType(HonorType type) {
    _selectedType = type;
    SelectList(nullptr);
}

void HonorModel::Equip(HonorMaster::Row honor) {
    if (!_selectedEquipIndex)
        return;
    _equipped.at(size_t(*_selectedEquipIndex)) = std::move(honor);
    _selectedEquipIndex.reset();
    _selectedListHonor = nullptr;
    _onUpdate.Publish();
}

HonorModel::Honors HonorModel::WithoutGaps(Honors honors) {
    std::erase(honors, nullptr);
    return honors;
}

HonorModel::Honors HonorModel::List() const {
    Honors list = _list;
    std::erase_if(list, [this](auto& honor) { return honor->Type != _selectedType; });
    return list;
}

} // namespace Zav
