#pragma once
#include "client/app/extensions/ToggleExtensions.h"
#include "client/data/music/MusicSelectSaveData.h"

namespace Zav {

/// Tells the cells of a song list what to show.
template <class T> class ViewTypeContainer : public Component {
  public:
    virtual T CurrentType() const = 0;
};

using ClearViewTypeContainer = ViewTypeContainer<ClearViewType>;
using ComboRankViewTypeContainer = ViewTypeContainer<ComboRankViewType>;

/// A toggle per value of a view type. Each choice is saved at once, in the member `Saved`.
template <class T, T MusicSelectSaveData::* Saved> class ViewTypeToggles : public ViewTypeContainer<T> {
  public:
    /// Hidden unless `enabled`. Without a record it loads the stored one.
    void Initialize(bool enabled, std::shared_ptr<MusicSelectSaveData> saveData = nullptr) {
        this->gameObject().SetActive(enabled);
        if (!enabled)
            return;
        _saveData = saveData ? std::move(saveData) : std::make_shared<MusicSelectSaveData>(MusicSelectSaveData::Load());
        _currentType = size_t((*_saveData).*Saved) < _toggles.size() ? (*_saveData).*Saved : T();
        ResetTogglesWithoutNotify(_toggles, int(_currentType));
        if (!_subscription)
            _subscription = Zav::OnSelectChanged(_toggles, false).Skip(1).Subscribe([this](int index) {
                _currentType = (*_saveData).*Saved = T(index);
                _saveData->Save();
            });
    }

    T CurrentType() const override { return _currentType; }
    /// The index of the toggle that is on, then each change, with a sound.
    Stream<int> OnSelectChanged() const { return Zav::OnSelectChanged(_toggles); }

    FIELDS(_toggles)

  private:
    Toggles _toggles;
    T _currentType{};
    std::shared_ptr<MusicSelectSaveData> _saveData;
    Disposable _subscription;
};

class ClearToggles : public ViewTypeToggles<ClearViewType, &MusicSelectSaveData::ClearViewType> {
  public:
    static constexpr std::string_view MadeFrom = "ui/music/ClearToggles";
};

class ComboRankToggles : public ViewTypeToggles<ComboRankViewType, &MusicSelectSaveData::ComboRankViewType> {
  public:
    static constexpr std::string_view MadeFrom = "ui/music/ComboRankToggles";
};

} // namespace Zav
