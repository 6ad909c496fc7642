#include "client/scenes/home/honors/HonorModel.h"

#include "client/data/player/Player.h"
#include "shared/masters/CommonValueMaster.h"
#include "shared/masters/ExistingRows.h"

namespace Zav {

HonorModel::HonorModel(bool isMulti) {
    const UserProfile& profile = *Player::Data()->Profile;
    for (int id : isMulti ? profile.MultiHonors : profile.Honors)
        _equipped.push_back(HonorMaster::GetOrDefault(id));
    const int slotCount = GetValue(isMulti ? CommonValueType::MultiHonorMaxCount : CommonValueType::HonorMaxCount);
    _equipped.resize(size_t(std::max(slotCount, 0)));
    _old = Worn();
    _list = GetExistingRows<HonorMaster>(Player::Data()->Honors());
}

void HonorModel::SelectEquip(std::optional<int> index) {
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

HonorModel::Honors HonorModel::Worn() const {
    Honors worn = _equipped;
    std::erase(worn, nullptr);
    return worn;
}

HonorModel::Honors HonorModel::List() const {
    Honors list = _list;
    std::erase_if(list, [this](auto& honor) { return honor->Type != _selectedType; });
    return list;
}

} // namespace Zav
