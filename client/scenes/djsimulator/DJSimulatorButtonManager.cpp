/*
 * Deals the button configurations out to the pad and to spare buttons in the player's saved order,
 * lets two buttons trade places, and tells the keyboard which control each key plays. The saved
 * list of indices decides the order: a swap changes the list, saves it, and ShowArrangement then
 * fills all buttons from it again. Start has to repair the list before showing it, because
 * ShowArrangement uses its entries as indices without a check.
 */
#include "client/scenes/djsimulator/DJSimulatorButtonManager.h"

#include "client/app/sound/SoundExtensions.h"
#include "client/data/saves/DJSimulatorSaveData.h"
#include "client/scenes/djsimulator/DJSimulatorDisc.h"
#include "client/ui/lists/Swapper.h"
#include "engine/ui/Canvas.h"

COMPONENT(Zav::DJSimulatorButtonManager)

namespace Zav {
namespace {

/// The control for one of the keys in a row, both counted from the left; -1 for none. The outer keys lie under the
/// resting fingers, so where there are more keys than controls, the middle ones are left out.
int ChooseControl(int key, int keyCount, int controlCount) {
    // With 10 keys and 4 controls, 6 keys are unused and 2 controls lie on the left: keys 0 and 1
    // keep their numbers, keys 2 to 7 get -1, and keys 8 and 9 become 2 and 3.
    const int unused = std::max(keyCount - controlCount, 0), left = controlCount / 2;
    if (unused > 0 && key >= left)
        key = key < left + unused ? -1 : key - unused;
    return key < controlCount ? key : -1;
}

// Takes the centre of the rectangle rather than the origin of the transform, so the pivot of a
// control does not shift the point.
Vector2 CentreOf(const Component& control) {
    const auto& rect = control.gameObject().rect();
    const Vector2 centre = rect.Rect().Center();
    return Canvas::ToScreen(rect, {centre.x, centre.y, 0});
}

} // namespace

bool DJSimulatorButtonManager::IsSwapMode() const { return _swapper->IsActive(); }

void DJSimulatorButtonManager::Start() {
    // Each configuration becomes one shared object, and ShowArrangement hands out that same object
    // after every swap instead of a fresh copy.
    for (const DJButtonConfig& config : _buttonConfigs)
        _configs.push_back(std::make_shared<DJButtonConfig>(config));
    CompleteArrangement();

    _allButtons = _buttons;
    // Copies of the first button make up the difference: 8 buttons and 20 configurations need 12
    // spare ones. They start out beside the original and are moved to their containers by
    // ShowArrangement.
    while (_allButtons.size() < _configs.size())
        _allButtons.push_back(Copy(*_buttons.front(), _buttons.front()->transform().Parent()));
    // The handler captures the place, not the configuration, so it stays right after swaps:
    // buttons keep their places and only their data moves.
    for (int place = 0; const Ptr<DJButton>& button : _allButtons)
        AddSE(button->OnSelect()).Subscribe([this, button, place = place++] {
            _swapper
                ->SelectSwapTargetAsync(place, button->gameObject().rect(),
                                        [this](int first, int second) { return SwapAsync(first, second); })
                .Forget();
        });
    ShowArrangement();
    _swapper->Initialize();
    // The function captures this manager, which is why OnDestroy switches the key fingers off
    // again.
    KeyFingers::SetOn([this](const KeyFinger& key) { return GetPlaceOf(key); });
}

void DJSimulatorButtonManager::CompleteArrangement() const {
    // The record may be from a version with other buttons.
    std::vector<int>& indices = DJSimulatorSaveData::Current().ButtonIndices;
    const int count = int(_configs.size());
    std::vector<int> valid;
    auto add = [&](int index) {
        if (0 <= index && index < count && std::ranges::count(valid, index) == 0)
            valid.push_back(index);
    };
    // Saved entries go first to keep the player's order, without duplicates and indices out of
    // range; the configurations still missing follow. With 4 configurations, {2, 7, 2, 0} becomes
    // {2, 0, 1, 3}.
    std::ranges::for_each(indices, add);
    for (int index = 0; index < count; ++index)
        add(index);
    indices = std::move(valid);
}

void DJSimulatorButtonManager::ShowArrangement() {
    const std::vector<int>& indices = DJSimulatorSaveData::Current().ButtonIndices;
    for (size_t i = 0; i < std::min(indices.size(), _allButtons.size()); ++i) {
        DJButton& button = *_allButtons[i];
        button.SetData(_configs[size_t(indices[i])]);
        if (i >= _buttons.size())
            button.transform().SetParent(_unusedContainers.at(size_t(button.Config->Type())).Get(), Keep::Local);
    }
    // Children are counted only now, after the loop above has moved the spare buttons to the
    // containers of their new types.
    for (size_t i = 0; i < std::min(_emptyMessages.size(), _unusedContainers.size()); ++i)
        _emptyMessages[i]->SetActive(_unusedContainers[i]->ChildCount() == 0);
}

Task<> DJSimulatorButtonManager::SwapAsync(int first, int second) {
    auto& saved = DJSimulatorSaveData::Current();
    std::swap(saved.ButtonIndices.at(size_t(first)), saved.ButtonIndices.at(size_t(second)));
    saved.Save();
    ShowArrangement();
    return Done();
}

std::optional<Vector2> DJSimulatorButtonManager::GetPlaceOf(const KeyFinger& key) const {
    std::vector<float> row; // the keys for the same gesture, from left to right
    for (const KeyFinger& other : KeyFingers::All())
        if (other.action == key.action)
            row.push_back(other.place.x);
    std::ranges::sort(row);
    // The key's rank in its row is found by comparing positions exactly, which works because the
    // row was filled from the same key list.
    const int number = int(std::ranges::find(row, key.place.x) - row.begin());
    const auto choose = [&](size_t controls) { return ChooseControl(number, int(row.size()), int(controls)); };
    if (key.action == KeyAction::Flick) {
        const int disc = choose(_discs.size());
        return disc < 0 ? std::nullopt : std::optional(CentreOf(*_discs[size_t(disc)]));
    }
    // The buttons are stored row by row, so the lower row starts at index `columns`: with 8
    // buttons, a slide key for column 1 plays button 5.
    const size_t columns = _buttons.size() / 2;
    const int column = choose(columns);
    if (column < 0)
        return {};
    return CentreOf(*_buttons[size_t(column) + (key.action == KeyAction::Slide ? columns : 0)]);
}

} // namespace Zav
