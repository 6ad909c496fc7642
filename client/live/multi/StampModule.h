#pragma once
#include "client/app/RingBuffer.h"
#include "client/app/screens/FadeModuleBase.h"
#include "engine/ui/Image.h"

namespace Zav {

class MultiConnectionHolderModule;
class StampSelectModule;

/// The stamps of a room: the player picks and sends them, and all that arrive appear over their sender's place.
class StampModule : public FadeModuleBase {
  public:
    static constexpr float CoolTime = 3; ///< seconds between two stamps

    using FadeModuleBase::InitializeAsync;
    /// Each screen of the room calls this. `areas` are its places for the players, by seat.
    Task<> InitializeAsync(Ptr<MultiConnectionHolderModule> holder, std::vector<Ptr<RectTransform>> areas);
    /// The same for components, such as cells. The stamps of a cell that has a `StampArea` keep to it.
    template <class T>
    Task<> InitializeAsync(Ptr<MultiConnectionHolderModule> holder, const std::vector<Ptr<T>>& cells) {
        std::vector<Ptr<RectTransform>> areas;
        for (const Ptr<T>& cell : cells)
            areas.push_back(GetArea(cell->gameObject()));
        return InitializeAsync(std::move(holder), std::move(areas));
    }
    /// Moves the button of the picker into a place of the screen. No later screen may use this module.
    void MoveButton(Ptr<Transform> place);
    Task<> CloseAsync() override;
    /// Lets the player send the next stamp.
    void FinishCoolTime();
    void LateUpdate() override;

    FIELDS(copied(_stampViewBase))

  private:
    static RectTransform& GetArea(const GameObject& cell);
    void Show(int64_t userId, int stampId);
    void Send(int stampId);

    Ptr<Image> _stampViewBase;
    Ptr<StampSelectModule> _stampSelect;
    Ptr<Transform> _buttonPlace;
    Ptr<MultiConnectionHolderModule> _holder;
    std::vector<Ptr<RectTransform>> _displayAreas;
    std::optional<RingBuffer<Image>> _stamps;
    bool _isClose = false;
    bool _isCoolTime = false;
    float _sendWaitCoolTime = 0;
};

} // namespace Zav
