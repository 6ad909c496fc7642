#pragma once
#include "client/Namespace.h"
#include "engine/ui/Label.h"
#include "engine/ui/RawImage.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/pointer/KeyFingerHandler.h"
#include "framework/AutoCancellationTokenSource.h"

namespace Zav {

/// A turntable with a song's jacket. It can be scratched and, while its song does not play, tapped to choose another.
class DJSimulatorDisc : public Component, public PressHandler, public DragHandler, public KeyFingerHandler {
  public:
    bool IsPlaying = false; ///< turns the disc

    const Event<>& OnClick() const { return _button->OnClick(); }
    const Event<>& OnScratch() const { return _onScratch; }
    void SetShowButton(bool value) { _showButton = value; }

    /// Null for a song that is not known yet.
    void SetJacket(std::shared_ptr<Texture> texture);
    /// Shows the jacket once it is loaded; the latest request wins. If that fails, the disc stays as it was.
    Task<> LoadJacketAsync(std::string path);
    /// Shows that no song follows.
    void ToggleFinishing(bool isFinishing);

    void Update() override;
    void OnPointerDown(const PointerEvent&) override { _prevDelta.reset(); }
    void OnDrag(const PointerEvent& event) override;
    void OnKeyDown(const PointerEvent&) override { _onScratch.Publish(); }

    FIELDS(_button, _record, _jacket, _emptyTexture, _text)

  private:
    void Render();

    Ptr<Button> _button;
    Ptr<Transform> _record; ///< the part that turns
    Ptr<RawImage> _jacket;
    std::shared_ptr<Texture> _emptyTexture;
    Ptr<Label> _text;
    Event<> _onScratch{*this};
    bool _showButton = true, _isFinishing = false;
    Zarodor::AutoCancellationTokenSource _loadCanceller{*this};
    std::optional<Vector2> _prevDelta; ///< the finger's previous movement
};

} // namespace Zav
