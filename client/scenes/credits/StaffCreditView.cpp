/*
 * The view joins the rows into one label and fades two images in turn beside it. The scroller
 * moves that label every frame and publishes each line as it comes close enough to the lower edge
 * of the screen. The two do not know each other: the presenter passes the label from one to the
 * other and answers the published lines with new images. The scroller stands still until it has
 * been given a label.
 */
#include "client/scenes/credits/StaffCreditView.h"

#include "engine/core/Time.h"
#include "engine/draw/Screen.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/GraphicTweens.h"
#include "engine/ui/layout/AspectRatioFitter.h"
#include "framework/extensions/TransformExtensions.h"
#include "shared/DefinedGameTextType.h"
#include "shared/masters/CommonValueMaster.h"

COMPONENT(Zav::StaffCreditView)
COMPONENT(Zav::StaffCreditScroller)

namespace Zav {

int StaffCreditView::GetHeadingSize(StaffCreditCategory category) {
    const bool isHeading = category >= StaffCreditCategory::Majorheading && category <= StaffCreditCategory::Subheading;
    // Each step in the category makes the heading 5 smaller, so a category with the value 2 gets
    // size 50.
    return isHeading ? 60 - 5 * int(category) : 0;
}

std::string StaffCreditView::GetCreditText(const std::string& text, StaffCreditCategory category) {
    const int size = GetHeadingSize(category);
    switch (category) {
    case StaffCreditCategory::Majorheading:
        return Format(DefinedGameTextType::CreditMajorheadingFormat, size, text);
    case StaffCreditCategory::Crossheading:
        return Format(DefinedGameTextType::CreditCrossheadingFormat, size, text);
    case StaffCreditCategory::Subheading:
        return Format(DefinedGameTextType::CreditSubheadingFormat, size, text);
    default:
        return text;
    }
}

void StaffCreditView::Initialize(const std::vector<StaffCreditMaster::Row>& creditMasters) {
    constexpr float TextScreenRatio = 0.5f, ImageScreenRatio = 0.45f, ImageEmptySpace = 100;
    // Follows the safe area, so the columns stay right when the window or orientation changes. A
    // width of 2000 gives 1000 for the text and 800 for the images.
    EveryChange(*this, [this] { return _safeArea->Size().x; }).Subscribe([this](float width) {
        Zarodor::Extensions::SetSizeDeltaX(*_textRoot, width * TextScreenRatio);
        Zarodor::Extensions::SetSizeDeltaX(*_imageRoot, width * ImageScreenRatio - ImageEmptySpace);
    });
    std::string text;
    // The break goes before each row except the first, so the text does not end with an empty
    // line. Anything that matches rows to lines relies on each row taking one line.
    for (const auto& row : creditMasters)
        text += (row == creditMasters.front() ? "" : "\n") + GetCreditText(row->CreditText, row->Category);
    _creditText->SetText(std::move(text));
    for (const auto& image : _images)
        image->SetAlpha(0);
}

Task<> StaffCreditView::SetImageAsync(const std::shared_ptr<Texture>& texture, Vector2 offset) {
    // Without a texture or a second image, the display stays as it is and the task is complete at
    // once.
    if (_images.size() < 2 || !texture)
        return Done();
    Image& shown = *_images[_fadeInIndex];
    // From here on the index means the other image, which is fading out and will be used next
    // time.
    _fadeInIndex = 1 - _fadeInIndex;
    shown.SetSprite(std::make_shared<Sprite>(texture));
    shown.GetComponent<AspectRatioFitter>()->SetAspectRatio(texture->Size().x / texture->Size().y);
    shown.rect().SetAnchoredPosition(offset);

    _fades.Stop(); // the timer of the previous image must not fade out a later one
    _fades = Sequence();
    // Both fades run together in the first second. The new image starts to disappear after 10
    // seconds and is gone after 11, unless another one replaces it.
    _fades.Append(FadeTo(shown, 1, FadeDuration))
        .Join(FadeTo(*_images[_fadeInIndex], 0, FadeDuration))
        .Insert(DisplayDuration, FadeTo(shown, 0, FadeDuration))
        .TieTo(*this);
    return _fades.Wait();
}

void StaffCreditScroller::Initialize(Label& text) {
    _text = text;
    _defaultSpeed = float(GetValue(CommonValueType::StaffCreditScrollSpeed));
    _currentOffset = float(GetValue(CommonValueType::StaffCreditEffectOffset));
    text.rect().SetLocalPosition(_startPoint->LocalPosition());
}

void StaffCreditScroller::Update() {
    if (!_text)
        return;
    // Letting go resets the time, so short taps do not add up to a hold.
    _holdCount = _isTouching ? _holdCount + Time::Delta() : 0;
    // After 0.2 seconds of holding, the text moves 2 * 2 = 4 times as fast.
    const float boost = _holdCount > HoldInterval ? ScrollSpeedMultiplier * ScrollSpeedMultiplier : 1;
    // The speed is meant for a screen 1080 pixels high. One with 2160 moves twice as many pixels,
    // and so takes equally long.
    const float pixels = _defaultSpeed * float(Screen::Height()) / StandardScreenHeight * boost * Time::Delta();

    RectTransform& text = _text->rect();
    // The height of one canvas unit on the screen, measured between two points of the label. It
    // converts pixels to units, and must be positive for the division below.
    const float pixelsPerUnit = Canvas::ToScreen(text, {0, 1, 0}).y - Canvas::ToScreen(text).y;
    const Vector3 start = _startPoint->LocalPosition();
    if (pixelsPerUnit > 0)
        _distance =
            std::min(_distance + pixels / pixelsPerUnit, _endPoint->LocalPosition().y + text.Size().y - start.y);
    text.SetLocalPosition(start + Vector3(0, _distance, 0));
    ReportLine();
}

// Reports at most one line per frame. If several are due at once, the others follow in order in
// the next frames.
void StaffCreditScroller::ReportLine() {
    const auto& lines = _text->Layout().Lines();
    if (_currentLine >= lines.size())
        return;
    const RectTransform& text = _text->rect();
    // Converts the line's middle from the label's lower edge to its pivot. With the pivot at the
    // top and a height of 1000, a middle of 990 becomes -10.
    const float middle = lines[_currentLine].Middle() - text.Size().y * text.Pivot().y;
    if (_currentOffset + Canvas::ToScreen(text, {0, middle, 0}).y >= 0)
        _onScroll.Publish(int(_currentLine++));
}

} // namespace Zav
