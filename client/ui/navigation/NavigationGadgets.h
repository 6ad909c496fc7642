#pragma once
#include "client/ui/navigation/NavigationGadgetData.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Image.h"

namespace engine {
class Camera;
class Canvas;
} // namespace engine

// The clocks and status icons on the premium illustration of a navigation card. Digit images are listed starting with
// the ones digit.

namespace Zav {

ENUM(NavigationGadgetType, AutoTraining, Voltage, GrowthVoltage, ConnectionStatus, Battery, Weather, Temperatures,
     Watch, DateTime)

struct NavigationGadgetUtility {
    static constexpr int UpdateIntervalMilliseconds = 300;

    /// The camera that renders the card with this object: "Camera" below its grandparent. May be null.
    static Ptr<Camera> FindCardCamera(const Transform& part);
};

/// Updates itself on a timer, which also runs while its object is hidden.
class NavigationGadgetBase : public Component {
  public:
    virtual void UpdateInterval() = 0;

    void Start() override;

  protected:
    using Images = std::vector<Ptr<Image>>;
    using Sprites = std::vector<std::shared_ptr<Sprite>>;
};

/// The root object of the status gadgets.
class NavigationGadgetCanvas : public Component {
  public:
    bool IsUnlockedGadget = false;

    void Start() override;

    FIELDS(own(_targetCanvas))

  private:
    Task<> AdoptUnlockAsync();

    Ptr<Canvas> _targetCanvas;
    std::shared_ptr<Card> _currentNavigationCard;
};

/// A gadget that is only visible if the card's gadgets are unlocked.
class NavigationStatusGadget : public NavigationGadgetBase {
  public:
    void UpdateInterval() final;

    FIELDS(_isEnabled, _disableIconObject)

  protected:
    virtual void Draw() = 0;

    bool _isEnabled = true;
    Ptr<GameObject> _disableIconObject;

  private:
    Ptr<NavigationGadgetCanvas> _gadgetCanvas;
};

/// An icon with up to three lit segments: automatic training, voltage, or the board game's points.
class NavigationIconWithGageGadget : public NavigationStatusGadget {
  public:
    static constexpr float DisabledAlpha = 0.5f;

    void Enable();
    void Disable();
    void ShowAutoTrainingStatus(float level) { Show(_autoTrainingSprite, level); }
    void ShowVoltageStatus(float level) { Show(_voltageSprite, level); }
    void ShowGrowthVoltageStatus(float level) { Show(_growthVoltageSprite, level); }

    MORE_FIELDS(NavigationStatusGadget, _gadgetType, _iconImage, own(_iconCanvasGroup), _autoTrainingSprite,
                _voltageSprite, _growthVoltageSprite, _gageObjects)

  private:
    void Draw() override;
    void Show(const std::shared_ptr<Sprite>& icon, float level);

    NavigationGadgetType _gadgetType = NavigationGadgetType::Battery;
    Ptr<Image> _iconImage;
    Ptr<CanvasGroup> _iconCanvasGroup;
    std::shared_ptr<Sprite> _autoTrainingSprite, _voltageSprite, _growthVoltageSprite;
    std::vector<Ptr<GameObject>> _gageObjects;
};

/// Shows the quality of the connection, the battery level or the weather.
class NavigationIconGadget : public NavigationStatusGadget {
  public:
    static constexpr int WarningRoundTripTime = 1000, GoodRoundTripTime = 500; ///< milliseconds

    void Disable() { ShowOnly(*_disableIconObject); }
    void ShowConnectionStatus();
    void ShowBatteryStatus();
    void ShowWeather();

    void Start() override;

    MORE_FIELDS(NavigationStatusGadget, _gadgetType, _iconImage, _connectionStatusSprites, _batteryRootObject,
                _batteryGaugeObjects, _weatherSprites)

  private:
    void Draw() override;
    void ShowOnly(const GameObject& part);
    void ShowIcon(const std::shared_ptr<Sprite>& icon);

    NavigationGadgetType _gadgetType = NavigationGadgetType::Battery;
    Ptr<Image> _iconImage;
    Sprites _connectionStatusSprites; ///< bad, medium, good
    Ptr<GameObject> _batteryRootObject;
    std::vector<Ptr<GameObject>> _batteryGaugeObjects;
    Sprites _weatherSprites; ///< by `WeatherType`
};

class NavigationTemperaturesGadget : public NavigationStatusGadget {
  public:
    static constexpr int MaxTemperature = 99;

    void Enable() { _rootObject->SetActive(true), _disableIconObject->SetActive(false); }
    void Disable() { _rootObject->SetActive(false), _disableIconObject->SetActive(true); }
    void ShowTemperatures(float temperature);

    MORE_FIELDS(NavigationStatusGadget, _temperatureImages, _temperatureSprites, _minusImage, _rootObject)

  private:
    void Draw() override;

    Images _temperatureImages;
    Sprites _temperatureSprites;
    Ptr<Image> _minusImage;
    Ptr<GameObject> _rootObject;
    int _prevTemperature = INT_MIN;
};

/// Shows the device's time of day.
class NavigationWatchGadget : public NavigationGadgetBase {
  public:
    void SetVisible(bool isVisible) { gameObject().SetActive(isVisible); }
    void UpdateInterval() override;

    FIELDS(_hourImages, _minuteImages, _sprites)

  private:
    Images _hourImages, _minuteImages;
    Sprites _sprites;
};

/// Shows the device's date.
class NavigationDateGadget : public NavigationGadgetBase {
  public:
    void UpdateInterval() override;

    FIELDS(_monthImages, _dayImages, _weekImage, _numberSprites, _weekDaySprites)

  private:
    Images _monthImages, _dayImages;
    Ptr<Image> _weekImage;
    Sprites _numberSprites;
    Sprites _weekDaySprites; ///< starting with Sunday
};

/// A clock on a separate canvas. It is replaced by the card's autograph if the player disables navigation cards.
class NavigationCardWatchBase : public NavigationGadgetBase {
  public:
    void SetVisible(bool isVisible);

    void Start() override;

    FIELDS(own(_targetCanvas), optional(_autoGraph))

  private:
    Ptr<Canvas> _targetCanvas;
    Ptr<GameObject> _autoGraph;
};

class NavigationCardAnalogWatch : public NavigationCardWatchBase {
  public:
    void UpdateInterval() override;

    MORE_FIELDS(NavigationCardWatchBase, _hourHand, _minuteHand)

  private:
    Ptr<Transform> _hourHand, _minuteHand;
};

class NavigationCardLiveWatch : public NavigationCardWatchBase {
  public:
    void UpdateInterval() override;

    MORE_FIELDS(NavigationCardWatchBase, _hourImages, _minuteImages, _sprites, optional(_yearImages),
                optional(_monthImages), optional(_dayImages))

  private:
    Images _hourImages, _minuteImages, _yearImages, _monthImages, _dayImages;
    Sprites _sprites;
};

/// Shows its object on the birthday of the card's character.
class BirthdayFrameView : public NavigationGadgetBase {
  public:
    void UpdateInterval() override;
};

/// Renders the parts of a frame to `BirthdayFrameViewData::BirthdayFrameTexture`, each at its edge of the view.
class PremiumCardScreenFrameView : public Component {
  public:
    static constexpr const char* LayerName = "PremiumCardFrame";
    static constexpr float CardFrameCameraFarClipPlane = 200;

    static void SetLayerRecursively(Transform& target, const std::string& layerName);

    void Start() override;

    FIELDS(_frameTopObject, _frameBottomObject, _frameLeftObject, _frameRightObject)

  private:
    Ptr<Transform> _frameTopObject, _frameBottomObject, _frameLeftObject, _frameRightObject;
};

} // namespace Zav
