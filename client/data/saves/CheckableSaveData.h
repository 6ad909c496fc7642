#pragma once
#include "client/Namespace.h"
#include "framework/savedata/SaveData.h"

namespace Zav {

/// Remembers which ids the player has seen.
class ICheckableSaveData {
  public:
    virtual ~ICheckableSaveData() = default;
    virtual bool IsChecked(int id) const = 0;
    /// Adds the ids and saves the record at once.
    virtual void MarkAsChecked(const std::vector<int>& ids) = 0;
};

/// A stored set of seen ids, for "new" badges. Ids that are no longer valid are forgotten on loading.
template <class T> class CheckableSaveData : public Zarodor::SaveData::SaveData<T>, public ICheckableSaveData {
  public:
    virtual void OnBeforeSerialize() const { _checkedIdsArray.assign(_checkedIds.begin(), _checkedIds.end()); }
    virtual void OnAfterDeserialize() {
        const std::set<int> stored(_checkedIdsArray.begin(), _checkedIdsArray.end());
        _checkedIds.clear();
        for (int id : ValidIds())
            if (stored.contains(id))
                _checkedIds.insert(id);
    }

    bool IsChecked(int id) const override { return _checkedIds.contains(id); }
    void MarkAsChecked(const std::vector<int>& ids) override {
        _checkedIds.insert(ids.begin(), ids.end());
        this->Save();
    }
    bool AnyUnchecked() const {
        return std::ranges::any_of(ValidIds(), [this](int id) { return !IsChecked(id); });
    }
    /// The ids that currently exist. All others are forgotten on loading.
    virtual std::vector<int> ValidIds() const { return {}; }

    FIELDS(_checkedIdsArray)

  private:
    std::set<int> _checkedIds;
    mutable std::vector<int> _checkedIdsArray;
};

} // namespace Zav
