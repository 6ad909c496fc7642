#pragma once
#include "framework/savedata/SaveData.h"

/// A record for a popup that is shown only once.
template <class T> class ShowOncePopupSaveData : public Zarodor::SaveData::SaveData<T> {
  public:
    virtual ~ShowOncePopupSaveData() = default;

    virtual bool ShowedTips() const { return _showedTips; }
    /// Saves it as well.
    virtual void UpdateShowedTips(bool showed) {
        _showedTips = showed;
        this->Save();
    }

  protected:
    bool _showedTips = false;

    FIELDS(_showedTips)
};
