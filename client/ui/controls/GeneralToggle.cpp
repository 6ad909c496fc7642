/*
 * Keeps a parent toggle and its children in step. A change of the parent is copied to the
 * children, and a change of a child recomputes the parent. Both use the silent setter, so the two
 * handlers do not trigger each other and one change publishes one set of indexes.
 */
#include "client/ui/controls/GeneralToggle.h"

COMPONENT(Zav::GeneralToggleNotify)
COMPONENT(Zav::GeneralToggleBoxGroup)

namespace Zav {

void GeneralToggleBoxGroup::Start() {
    _generalToggleBoxParent->OnValueChanged().Subscribe([this](bool isOn) {
        for (const auto& child : _generalToggleBoxChildren)
            child->SetIsOnWithoutNotify(isOn);
        _onValueChanged.Publish(GetOnValues());
    });
    for (const auto& child : _generalToggleBoxChildren)
        child->OnValueChanged().Subscribe([this] {
            SetParentToggleValue();
            _onValueChanged.Publish(GetOnValues());
        });
}

void GeneralToggleBoxGroup::SetValue(const std::set<int>& selectIndices) {
    // Children whose index is not in the set are turned off, and indexes without a child have no
    // effect.
    for (int index = 0; const auto& child : _generalToggleBoxChildren)
        child->SetIsOnWithoutNotify(selectIndices.contains(index++));
    SetParentToggleValue();
}

std::set<int> GeneralToggleBoxGroup::GetOnValues() const {
    std::set<int> values;
    for (size_t i = 0; i < _generalToggleBoxChildren.size(); ++i)
        if (_generalToggleBoxChildren[i]->IsOn())
            values.insert(int(i));
    return values;
}

void GeneralToggleBoxGroup::SetStateValue(bool isLock) {
    for (const auto& child : _generalToggleBoxChildren)
        child->SetInteractable(!isLock);
}

void GeneralToggleBoxGroup::SetParentToggleValue() {
    // Compares counts, so a group without children turns its parent on.
    _generalToggleBoxParent->SetIsOnWithoutNotify(GetOnValues().size() == _generalToggleBoxChildren.size());
}

} // namespace Zav
