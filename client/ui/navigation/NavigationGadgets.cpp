/*
 * Draws the gadgets on a navigation card: status icons, temperature, clocks, date and birthday
 * frame. NavigationGadgetBase updates a gadget once at its start and then at a fixed interval.
 * Status gadgets first ask their NavigationGadgetCanvas whether they are unlocked and only then
 * draw, taking the values from NavigationGadgetData. Canvas, card clocks and the screen frame find
 * the card's camera through their place in the hierarchy, so moving these objects to another depth
 * breaks them.
 */
#include "client/ui/navigation/NavigationGadgets.h"

#include "client/app/CameraAdjuster.h"
#include "client/data/player/AutoTraining.h"
#include "client/data/player/PlayerStamina.h"
#include "engine/device/DeviceStatus.h"
#include "engine/draw/Camera.h"
#include "engine/draw/RenderTexture.h"
#include "engine/ui/Canvas.h"
#include "framework/extensions/TransformExtensions.h"
#include "shared/masters/CommonValueMaster.h"

COMPONENT(Zav::NavigationGadgetCanvas)
COMPONENT(Zav::NavigationIconWithGageGadget)
COMPONENT(Zav::NavigationIconGadget)
COMPONENT(Zav::NavigationTemperaturesGadget)
COMPONENT(Zav::NavigationWatchGadget)
COMPONENT(Zav::NavigationDateGadget)
COMPONENT(Zav::NavigationCardAnalogWatch)
COMPONENT(Zav::NavigationCardLiveWatch)
COMPONENT(Zav::BirthdayFrameView)
COMPONENT(Zav::PremiumCardScreenFrameView)

namespace Zav {

namespace {

bool IsNavigationCardEnabled() { return Player::Data()->Profile->FavoriteCardConfig.EnableNavigationCard; }

// The clocks follow the device's time zone, while the growth voltage below is computed with
// DateTimeHelper, like the data it comes from.
DateTime DeviceNow() { return DateTime::UtcNow().ToDeviceTime(); }

void SetAtNativeSize(Image& image, const std::shared_ptr<Sprite>& sprite) {
    image.SetSprite(sprite);
    // Must follow SetSprite, since the preferred size depends on the new sprite.
    image.rect().SetSize(image.PreferredSize());
}

// The first image gets the lowest digit: 7 on two images gives 7 and then 0, read as 07. Digits
// beyond the last image are dropped. The value must not be negative, or the index is out of range.
// Hidden images are shown again, which ShowTemperatures relies on.
void ShowDigits(const std::vector<Ptr<Image>>& images, const std::vector<std::shared_ptr<Sprite>>& digits, int value) {
    for (const auto& image : images) {
        image->gameObject().SetActive(true);
        image->SetSprite(digits.at(size_t(value % 10)));
        value /= 10;
    }
}

// Lights the segments whose index is below the count: 2 lights the first two, 0 none.
void LightSegments(const std::vector<Ptr<GameObject>>& segments, float count) {
    for (size_t i = 0; i < segments.size(); ++i)
        segments[i]->SetActive(float(i) < count);
}

// Adds the points recovered since the last change to the stored value. With a maximum of 10, 3
// stored points and 1500 seconds at 600 per point give 5.5; the whole part 5 exceeds (10 - 1) / 2
// = 4, so the level is 2. Level 3 needs the full 10. The lower bounds prevent a division by zero
// and a loss of points when the change lies in the future.
int GetGrowthVoltageLevel(const Stamina& stamina) {
    const int max = GetValue(CommonValueType::SugorokuPointMaxCount);
    const int recoverySeconds = std::max(1, GetValue(CommonValueType::SugorokuPointRecoverySeconds));
    const double elapsed = std::max(0.0, (DateTimeHelper::Now() - stamina.LastModifiedDateTime).TotalSeconds());
    const double points = stamina.LastModifiedValue + elapsed / recoverySeconds;
    return points >= max ? 3 : int(points) > (max - 1) / 2 ? 2 : 1;
}

// Level 0, for no status or an idle one, lights no segment; a finished training gives 3.
int GetAutoTrainingLevel() {
    const auto status = AutoTrainingRepository::GetAutoTrainingStatusCache();
    if (!status || status->AutoTrainingState == AutoTrainingState::Idle)
        return 0;
    return status->IsOver() ? 3 : status->RemainingTime().Hours() < 12 ? 2 : 1;
}

} // namespace

// Expects the part two levels below the card, and the camera as the card's child named Camera. A
// missing link gives null.
Ptr<Camera> NavigationGadgetUtility::FindCardCamera(const Transform& part) {
    const Transform* card = part.Parent() ? part.Parent()->Parent() : nullptr;
    const Transform* camera = card ? card->Find("Camera") : nullptr;
    return camera ? camera->GetComponent<Camera>() : nullptr;
}

void NavigationGadgetBase::Start() {
    // The first update comes at once, so that the gadget does not show its initial content for a
    // whole interval.
    UpdateInterval();
    EveryFrame()
        .Latest(NavigationGadgetUtility::UpdateIntervalMilliseconds)
        .Subscribe([this] { UpdateInterval(); })
        .AddTo(*this);
}

// ---- status

void NavigationGadgetCanvas::Start() {
    const auto& data = NavigationGadgetData::Instance();
    _currentNavigationCard = data.CurrentNavigationCard();
    IsUnlockedGadget = data.IsUnlockedFunction();
    data.OnNavigationCardSet()
        .Subscribe([this](const std::shared_ptr<Card>& card) {
            // A canvas belongs to the card that was set when it started. It accepts only the same
            // card again, for example with a changed unlock state, and ignores other cards. A
            // canvas that started without a card accepts none.
            if (!card || !_currentNavigationCard || card->Id != _currentNavigationCard->Id)
                return;
            _currentNavigationCard = card;
            AdoptUnlockAsync().Forget();
        })
        .AddTo(*this);

    const auto camera = NavigationGadgetUtility::FindCardCamera(transform());
    if (camera)
        _targetCanvas->SetCamera(camera);
    _targetCanvas->gameObject().SetActive(camera && IsNavigationCardEnabled());
}

// Waits for the end of the transition, so that gadgets do not appear or vanish in the middle of
// it. The flag is read after the wait, so the latest state counts.
Task<> NavigationGadgetCanvas::AdoptUnlockAsync() {
    co_await While([] { return NavigationGadgetData::Instance().IsTransitioning(); }, DestroyToken());
    IsUnlockedGadget = NavigationGadgetData::Instance().IsUnlockedFunction();
}

// Also hides the gadget itself, so the updates have to go on while the object is inactive: only
// this method makes it visible again.
void NavigationStatusGadget::UpdateInterval() {
    if (!_gadgetCanvas)
        _gadgetCanvas = GetComponentInParent<NavigationGadgetCanvas>();
    const bool isUnlocked = _gadgetCanvas && _gadgetCanvas->IsUnlockedGadget;
    gameObject().SetActive(isUnlocked);
    if (isUnlocked)
        Draw();
}

void NavigationIconWithGageGadget::Enable() {
    _iconCanvasGroup->SetAlpha(1);
    _disableIconObject->SetActive(false);
}

void NavigationIconWithGageGadget::Disable() {
    _iconCanvasGroup->SetAlpha(DisabledAlpha);
    _disableIconObject->SetActive(true);
    LightSegments(_gageObjects, 0);
}

void NavigationIconWithGageGadget::Draw() {
    // Comes before the level is shown, because Disable puts out all segments and Show lights them
    // only for an enabled gadget.
    _isEnabled ? Enable() : Disable();
    switch (_gadgetType) {
    case NavigationGadgetType::GrowthVoltage:
        if (const auto& points = NavigationGadgetData::Instance().SugorokuVoltageInfo())
            return ShowGrowthVoltageStatus(float(GetGrowthVoltageLevel(points->Stamina)));
        return Disable();
    case NavigationGadgetType::Voltage:
        // Integer division makes steps of five: 0 to 4 give level 1, 5 to 9 level 2, and 10 or
        // more level 3.
        return ShowVoltageStatus(float(std::clamp(GetVoltage() / 5 + 1, 1, 3)));
    case NavigationGadgetType::AutoTraining:
        return ShowAutoTrainingStatus(float(GetAutoTrainingLevel()));
    default:
        gameObject().SetActive(false);
    }
}

void NavigationIconWithGageGadget::Show(const std::shared_ptr<Sprite>& icon, float level) {
    SetAtNativeSize(*_iconImage, icon);
    if (_isEnabled)
        LightSegments(_gageObjects, level);
}

void NavigationIconGadget::Start() {
    NavigationStatusGadget::Start();
    // Several icon gadgets may each ask for a measurement; the limit inside
    // MeasureRoundTripTimeAsync keeps them to the common rate.
    EveryFrame()
        .Latest(NavigationGadgetData::RoundTripTimeMeasurementIntervalMilliseconds)
        .Subscribe([] { NavigationGadgetData::Instance().MeasureRoundTripTimeAsync().Forget(); })
        .AddTo(*this);
}

void NavigationIconGadget::Draw() {
    if (!_isEnabled)
        return Disable();
    switch (_gadgetType) {
    case NavigationGadgetType::ConnectionStatus:
        return ShowConnectionStatus();
    case NavigationGadgetType::Battery:
        return ShowBatteryStatus();
    case NavigationGadgetType::Weather:
        return ShowWeather();
    default:
        gameObject().SetActive(false);
    }
}

void NavigationIconGadget::ShowConnectionStatus() {
    const int64_t time = NavigationGadgetData::Instance().RoundTripTime();
    // The unmeasured time is -1 and has to be sorted out first, or it would count as the fastest
    // connection.
    if (time == NavigationGadgetData::UnmeasuredRoundTripTime || !NavigationGadgetData::ReachableInternet())
        return Disable();
    // The sprites must be ordered from slow to good. A time equal to a threshold belongs to the
    // slower class.
    ShowIcon(_connectionStatusSprites.at(time >= WarningRoundTripTime ? 0 : time >= GoodRoundTripTime ? 1 : 2));
}

void NavigationIconGadget::ShowBatteryStatus() {
    const float level = DeviceStatus::Current().BatteryLevel(), count = float(_batteryGaugeObjects.size());
    // Only a level of exactly 1 lights everything. With three segments, 0.3 gives 0.9 and lights
    // one, while 0.5 gives 1.5 and lights two, as does 0.99.
    LightSegments(_batteryGaugeObjects, level == 1 ? count : level * count <= 1 ? 1 : 2);
    ShowOnly(*_batteryRootObject);
}

void NavigationIconGadget::ShowWeather() {
    const auto& data = NavigationGadgetData::Instance();
    if (!data.IsLocationAcquired())
        return Disable();
    // The enum value is the index, so the sprites must be in the order Sunny, Cloudy, Rainy,
    // Snowy.
    ShowIcon(_weatherSprites.at(size_t(data.Weather())));
}

void NavigationIconGadget::ShowIcon(const std::shared_ptr<Sprite>& icon) {
    SetAtNativeSize(*_iconImage, icon);
    ShowOnly(_iconImage->gameObject());
}

// Compares addresses, so the part must be one of these three objects; for another one, all three
// are hidden.
void NavigationIconGadget::ShowOnly(const GameObject& part) {
    for (GameObject* object : {&_iconImage->gameObject(), _batteryRootObject.Get(), _disableIconObject.Get()})
        object->SetActive(object == &part);
}

void NavigationTemperaturesGadget::Draw() {
    _isEnabled = NavigationGadgetData::Instance().IsLocationAcquired();
    _isEnabled ? Enable() : Disable();
    ShowTemperatures(float(NavigationGadgetData::Instance().Temperature()));
}

void NavigationTemperaturesGadget::ShowTemperatures(float temperature) {
    const int degrees = int(std::lrint(temperature)); // rounds halves to the even number
    // Stores the new value and skips the drawing if nothing has changed.
    if (std::exchange(_prevTemperature, degrees) == degrees)
        return;
    _minusImage->gameObject().SetActive(degrees < 0);
    // The sign has its own image, so only the absolute value is drawn, limited to what
    // MaxTemperature allows.
    ShowDigits(_temperatureImages, _temperatureSprites, std::abs(std::clamp(degrees, -MaxTemperature, MaxTemperature)));
    // Hides a leading zero: -5 is drawn as 5 and 0, and the last image, which has the highest
    // digit, is switched off. At 0 the first image remains, and a single image is never hidden.
    if (_temperatureImages.size() > 1 && _temperatureImages.back()->Sprite() == _temperatureSprites.front())
        _temperatureImages.back()->gameObject().SetActive(false);
}

// ---- clocks

void NavigationWatchGadget::UpdateInterval() {
    const DateTime now = DeviceNow();
    ShowDigits(_hourImages, _sprites, now.Hour());
    ShowDigits(_minuteImages, _sprites, now.Minute());
}

void NavigationDateGadget::UpdateInterval() {
    const DateTime now = DeviceNow();
    ShowDigits(_monthImages, _numberSprites, now.Month());
    ShowDigits(_dayImages, _numberSprites, now.Day());
    // The day of the week is the index, so the sprites must follow the order of that enum.
    SetAtNativeSize(*_weekImage, _weekDaySprites.at(size_t(now.DayOfWeek())));
}

void NavigationCardWatchBase::Start() {
    _targetCanvas->SetCamera(NavigationGadgetUtility::FindCardCamera(transform()));
    NavigationGadgetBase::Start();
    // Follows the base class's start, so the clock already has the right time when it is shown.
    SetVisible(IsNavigationCardEnabled());
}

// The other object, if there is one, is the clock's counterpart: exactly one of the two is active.
void NavigationCardWatchBase::SetVisible(bool isVisible) {
    gameObject().SetActive(isVisible);
    if (_autoGraph)
        _autoGraph->SetActive(!isVisible);
}

void NavigationCardAnalogWatch::UpdateInterval() {
    const DateTime now = DeviceNow();
    // An hour is 30 degrees and a minute adds half a degree: 15:40 gives 3 * 30 + 20 = 110, and 40
    // * 6 = 240 for the minute hand. The angles are negative because positive rotation runs
    // counterclockwise.
    _hourHand->SetLocalEulerAngles({0, 0, -(float(now.Minute()) * 0.5f + float(now.Hour() % 12) * 30)});
    _minuteHand->SetLocalEulerAngles({0, 0, -float(now.Minute()) * 6});
}

void NavigationCardLiveWatch::UpdateInterval() {
    const DateTime now = DeviceNow();
    ShowDigits(_hourImages, _sprites, now.Hour());
    ShowDigits(_minuteImages, _sprites, now.Minute());
    ShowDigits(_yearImages, _sprites, now.Year());
    ShowDigits(_monthImages, _sprites, now.Month());
    ShowDigits(_dayImages, _sprites, now.Day());
}

// ---- the birthday frame

void BirthdayFrameView::UpdateInterval() {
    // The date is checked at each interval, so the frame can appear or vanish at midnight while
    // the card stays on the screen.
    BirthdayFrameViewData::Instance().UpdateData();
    gameObject().SetActive(BirthdayFrameViewData::Instance().CanDisplay());
}

void PremiumCardScreenFrameView::SetLayerRecursively(Transform& target, const std::string& layerName) {
    Zarodor::Extensions::SetLayerRecursively(target.gameObject(), layerName);
}

void PremiumCardScreenFrameView::Start() {
    const auto cardCamera = NavigationGadgetUtility::FindCardCamera(transform());
    if (!cardCamera)
        return gameObject().SetActive(false);
    // Must happen before the camera takes over this object's layer below, so that it renders the
    // frame's parts.
    SetLayerRecursively(transform(), LayerName);

    const auto& texture = BirthdayFrameViewData::Instance().BirthdayFrameTexture();
    Transform& card = *cardCamera->transform().Parent();
    // The copy has the same parent as the card's camera and starts with its settings, so the frame
    // matches the card's view. It draws into the shared texture, with a clear background that
    // leaves everything but the frame transparent.
    Camera& camera = Copy(*cardCamera, &card);
    camera.gameObject().AddComponent<CameraAdjuster>();
    camera.SetLayer(gameObject().Layer());
    camera.SetTarget(texture);
    camera.SetBackground(Color::Clear);
    camera.SetOrthographic(false);
    camera.SetRange(1, CardFrameCameraFarClipPlane);
    camera.SetEnabled(true);

    // The parts are positioned in world space, because the card's scene may be scaled and is far from the origin.
    const float depth = -camera.transform().LocalPosition().z;
    // The target and projection must be set by now, as the conversion depends on them. The corners
    // come from the texture's size, since the camera renders into it.
    const Vector3 low = camera.ScreenToWorld({0, 0, depth});
    const Vector3 high = camera.ScreenToWorld({float(texture->Width()), float(texture->Height()), depth});
    const Vector3 middle = (low + high) / 2;
    // Each part sits in the middle of its edge. Corners at (-4, -8) and (4, 8) put the top at (0,
    // 8) and the right side at (4, 0).
    _frameTopObject->SetPosition({middle.x, high.y, middle.z});
    _frameBottomObject->SetPosition({middle.x, low.y, middle.z});
    _frameLeftObject->SetPosition({low.x, middle.y, middle.z});
    _frameRightObject->SetPosition({high.x, middle.y, middle.z});
}

} // namespace Zav
