#pragma once
#include "client/app/extensions/ToggleExtensions.h"
#include "client/data/music/MusicSelectSaveData.h"

namespace Zav {

/// The source of a view type for the cells of a song list.
template <class T> class ViewTypeContainer : public Component {
  public:
    virtual T CurrentType() const = 0;
};

using ScoreViewTypeContainer = ViewTypeContainer<ScoreViewType>;
using SubInfoViewTypeContainer = ViewTypeContainer<SubInfoViewType>;
using ClearViewTypeContainer = ViewTypeContainer<ClearViewType>;
using ComboRankViewTypeContainer = ViewTypeContainer<ComboRankViewType>;

/// The sources that a screen shares with all its cells. If one is null, the cells use the default type.
struct ViewTypeContainers {
    Ptr<ScoreViewTypeContainer> Score;
    Ptr<ClearViewTypeContainer> Clear;
    Ptr<ComboRankViewTypeContainer> ComboRank;
    Ptr<SubInfoViewTypeContainer> SubInfo;

    ScoreViewType ScoreType() const { return Score ? Score->CurrentType() : ScoreViewType::Score; }
    ClearViewType ClearType() const { return Clear ? Clear->CurrentType() : ClearViewType::Count; }
    ComboRankViewType ComboRankType() const { return ComboRank ? ComboRank->CurrentType() : ComboRankViewType::Rank; }
    SubInfoViewType SubInfoType() const { return SubInfo ? SubInfo->CurrentType() : SubInfoViewType::UnitName; }
};

/// A toggle for each value of a view type. Each selection is saved at once, in the member `Saved`.
template <class T, T MusicSelectSaveData::* Saved> class ViewTypeToggles : public ViewTypeContainer<T> {
  public:
    /// Hidden unless `enabled`. If `saveData` is null, the stored record is loaded.
    void Initialize(bool enabled, std::shared_ptr<MusicSelectSaveData> saveData = nullptr) {
        this->gameObject().SetActive(enabled);
        if (!enabled)
            return;
        _saveData = saveData ? std::move(saveData) : MusicSelectSaveData::LoadShared();
        const T saved = size_t((*_saveData).*Saved) < _toggles.size() ? (*_saveData).*Saved : T();
        ResetTogglesWithoutNotify(int(saved));
        _currentType.SetValue(saved);
        if (!_subscription)
            _subscription = Zav::OnSelectChanged(_toggles, false).Skip(1).Subscribe([this](int index) {
                (*_saveData).*Saved = T(index);
                _saveData->Save();
                _currentType.SetValue(T(index));
            });
    }

    /// Sets a fixed type without saving it, and hides the toggles.
    void SetForce(T type) {
        this->gameObject().SetActive(false);
        _currentType.SetValue(type);
    }
    void ResetTogglesWithoutNotify(int index) { Zav::ResetTogglesWithoutNotify(_toggles, index); }

    T CurrentType() const override { return _currentType.Value(); }
    /// Publishes the current type, then each change.
    const Stream<T>& OnChange() const { return _currentType; }
    /// Publishes the index of the selected toggle, then each change, with a sound.
    Stream<int> OnSelectChanged() const { return Zav::OnSelectChanged(_toggles); }

    FIELDS(_toggles)

  private:
    Toggles _toggles;
    ReactiveProperty<T> _currentType;
    std::shared_ptr<MusicSelectSaveData> _saveData;
    Disposable _subscription;
};

class ScoreToggles : public ViewTypeToggles<ScoreViewType, &MusicSelectSaveData::ScoreViewType> {
  public:
    static constexpr std::string_view TemplatePath = "ui/music/ScoreToggles";

    Task<> InitializeAsync(std::shared_ptr<MusicSelectSaveData> saveData = nullptr) {
        Initialize(true, std::move(saveData));
        return Done();
    }
};

class SubInfoToggles : public ViewTypeToggles<SubInfoViewType, &MusicSelectSaveData::SubInfoViewType> {
  public:
    static constexpr std::string_view TemplatePath = "ui/music/SubInfoToggles";
};

class ClearToggles : public ViewTypeToggles<ClearViewType, &MusicSelectSaveData::ClearViewType> {
  public:
    static constexpr std::string_view TemplatePath = "ui/music/ClearToggles";
};

class ComboRankToggles : public ViewTypeToggles<ComboRankViewType, &MusicSelectSaveData::ComboRankViewType> {
  public:
    static constexpr std::string_view TemplatePath = "ui/music/ComboRankToggles";
};

} // namespace Zav
