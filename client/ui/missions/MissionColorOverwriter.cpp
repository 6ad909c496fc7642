#include "client/ui/missions/MissionColorOverwriter.h"

COMPONENT(Zav::MissionUIColorOverwriteBase)
COMPONENT(Zav::MissionGaugeColorOverwriter)
COMPONENT(Zav::MissionImageColorOverwriter)
COMPONENT(Zav::MissionTextColorOverwriter)
COMPONENT(Zav::MissionColorOverwriter)

namespace Zav {

void MissionUIColorOverwriteBase::OverwriteColor(const MissionUIColorChangeMaster& master) {
    if (master.ChangeType == ColorChangeType)
        OverwriteColor(GetColorFromMaster(master));
}

Color MissionUIColorOverwriteBase::GetColorFromMaster(const MissionUIColorChangeMaster& master) {
    return Color::Parse(master.ColorCode).value_or(Color(0, 0, 0, 0));
}

void MissionGaugeColorOverwriter::OverwriteColor(Color color) {
    if (_uiGradient)
        _uiGradient->SetColor(color, color);
}

void MissionImageColorOverwriter::OverwriteColor(Color color) {
    if (_image)
        _image->SetColor(color);
}

void MissionTextColorOverwriter::OverwriteColor(Color color) {
    if (_text)
        _text->SetColor(color);
}

MissionColorOverwriter::Rows MissionColorOverwriter::GetRows(int groupId) {
    return MissionUIColorChangeMaster::Where([groupId](auto& row) { return row->GroupId == groupId; }).ToList();
}

void MissionColorOverwriter::OverwriteColors(const Rows& masters) {
    for (const auto& row : masters)
        for (const auto& object : _objects)
            if (object)
                object->OverwriteColor(*row);
}

void MissionColorOverwriter::ResetOverwriteColors() {
    for (const auto& object : _objects)
        if (object && size_t(object->ColorChangeType) < _originalColor.size())
            object->OverwriteColor(_originalColor[size_t(object->ColorChangeType)]);
}

} // namespace Zav
