#pragma once
#include "client/Namespace.h"
#include "engine/core/Tween.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/pointer/PointerEvent.h"
#include "shared/masters/StaffCreditMaster.h"

namespace Zav {

/// Shows the credit text, and cross-fades the images beside it.
class StaffCreditView : public Component {
  public:
    static constexpr float FadeDuration = 1, DisplayDuration = 10; ///< seconds

    /// The font size of a heading; 0 for other rows.
    static int GetHeadingSize(StaffCreditCategory category);
    /// Returns a row's text with the markup for its category.
    static std::string GetCreditText(const std::string& text, StaffCreditCategory category);

    void Initialize(const std::vector<StaffCreditMaster::Row>& creditMasters);
    /// The label, whose layout contains the lines.
    Label& CreditTextInfo() const { return *_creditText; }
    /// Fades to an image, which fades out again after `DisplayDuration`. Completes when it has disappeared or was
    /// replaced.
    Task<> SetImageAsync(const std::shared_ptr<Texture>& texture, Vector2 offset);

    FIELDS(_images, _creditText, _safeArea, _imageRoot, _textRoot)

  private:
    std::vector<Ptr<Image>> _images; ///< two images used alternately, each with an `AspectRatioFitter`
    Ptr<Label> _creditText;
    Ptr<RectTransform> _safeArea, _imageRoot, _textRoot;
    size_t _fadeInIndex = 0;
    Sequence _fades;
};

/// Scrolls the credit text upwards, faster while the screen is held, until its last line has reached the end point.
class StaffCreditScroller : public Component, public PressHandler {
  public:
    static constexpr float StandardScreenHeight = 1080;
    /// The factor for both speed and time step while the screen is held.
    static constexpr float ScrollSpeedMultiplier = 2;
    static constexpr float HoldInterval = 0.2f; ///< seconds after which a press counts as holding

    /// Starts scrolling. The label must have its pivot at the top, and be a sibling of the start and end points.
    void Initialize(Label& text);
    /// Publishes the index of each text line when it comes within `GetEffectOffset` of the screen's lower edge.
    const Stream<int>& OnScroll() const { return _onScroll; }
    /// In pixels.
    float GetEffectOffset() const { return _currentOffset; }

    void Update() override;
    void OnPointerDown(const PointerEvent&) override { _isTouching = true; }
    void OnPointerUp(const PointerEvent&) override { _isTouching = false; }

    FIELDS(_startPoint, _endPoint)

  private:
    void ReportLine();

    Ptr<RectTransform> _startPoint, _endPoint;
    Ptr<Label> _text;
    float _defaultSpeed = 0, _currentOffset = 0, _holdCount = 0;
    float _distance = 0; ///< from the start point, in canvas units, so that resizing the window keeps the position
    bool _isTouching = false;
    size_t _currentLine = 0;
    Subject<int> _onScroll;
};

} // namespace Zav
