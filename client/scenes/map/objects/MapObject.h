#pragma once
#include "client/data/map/MapObjectData.h"
#include "engine/core/RectTransform.h"
#include "engine/ui/controls/Button.h"

namespace Zav {

/// An object on a map. Its own rectangle has no height and marks the ground line.
template <class T> class MapObject : public Component {
  public:
    std::shared_ptr<T> Data;

    const Event<>& OnPush() const { return _button->OnClick(); }

    /// Positions, scales and fills the object, which must be active.
    Task<> ShowAsync(std::shared_ptr<T> data) {
        Data = std::move(data);
        _rect->SetLocalPosition({Data->Position.x, Data->Position.y, 0});
        if (Data->CharacterScale > 0)
            _rect->SetLocalScale(_rect->LocalScale() * Data->CharacterScale);
        return CreateAsync();
    }
    void UpdateNewBadge() {
        if (_newBadge)
            _newBadge->SetActive(Data->IsNew());
    }

    FIELDS(own(_rect), optional(_button), optional(_newBadge))

  protected:
    /// Fills the object from `Data`.
    virtual Task<> CreateAsync() = 0;

    Ptr<RectTransform> _rect;
    Ptr<Button> _button;
    Ptr<GameObject> _newBadge;
};

} // namespace Zav
