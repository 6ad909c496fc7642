#pragma once
#include "client/Namespace.h"
#include "engine/core/Stream.h"
#include "shared/events/Sugoroku.h"
#include "shared/player/Card.h"

namespace engine {
class RenderTexture;
}

namespace Zav {

ENUM(WeatherType, Sunny, Cloudy, Rainy, Snowy)

/// The data displayed by the gadgets on a navigation card. Each value is updated at a limited rate.
class NavigationGadgetData : public Retained {
  public:
    static constexpr int UpdateIntervalMilliseconds = 60'000;
    static constexpr int RoundTripTimeMeasurementIntervalMilliseconds = 180'000;
    static constexpr int64_t UnmeasuredRoundTripTime = -1;

    static NavigationGadgetData& Instance();
    static bool ReachableInternet();
    /// Whether that much time has passed on the server's clock.
    static bool CheckConnectionLimit(DateTime lastCheckTime, int limitMilliseconds);

    /// The card may be null. Await `UpdateDataAsync` afterwards.
    void SetNavigationCard(std::shared_ptr<Card> card);
    const std::shared_ptr<Card>& CurrentNavigationCard() const { return _currentNavigationCard; }
    const Stream<std::shared_ptr<Card>>& OnNavigationCardSet() const { return _onNavigationCardSet; }
    bool IsUnlockedFunction() const { return _isUnlockedFunction; }

    /// While a screen rebuilds its card display, the gadgets do not change.
    void SetTransitionStatus(bool isTransitioning) { _isTransitioning = isTransitioning; }
    bool IsTransitioning() const { return _isTransitioning; }

    /// Updates the board game's points, if the card has gadgets, and starts an update of the weather. A failed call
    /// does not throw, because the card is displayed regardless.
    Task<> UpdateDataAsync(CancellationToken token = {});
    const std::optional<SugorokuPointInfo>& SugorokuVoltageInfo() const { return _sugorokuVoltageInfo; }
    /// Whether weather and temperature are up to date.
    bool IsLocationAcquired() const { return _isLocationAcquired; }
    WeatherType Weather() const { return _weather; }
    int Temperature() const { return _temperature; }

    /// Never throws: after an error the time stays unmeasured.
    Task<> MeasureRoundTripTimeAsync();
    int64_t RoundTripTime() const { return _roundTripTime; } ///< milliseconds

    void Dispose() { _onNavigationCardSet.Complete(); }

  private:
    Task<> UpdateWeatherAsync(CancellationToken token);

    std::shared_ptr<Card> _currentNavigationCard;
    Subject<std::shared_ptr<Card>> _onNavigationCardSet;
    bool _isUnlockedFunction = false, _isTransitioning = false, _isLocationAcquired = false;
    WeatherType _weather = WeatherType::Sunny;
    int _temperature = 0;
    std::optional<SugorokuPointInfo> _sugorokuVoltageInfo;
    int64_t _roundTripTime = UnmeasuredRoundTripTime;
    DateTime _lastUpdateTime, _lastRoundTripTimeMeasurement;
};

/// Determines whether to show the birthday frame of a navigation card, and contains the texture into which it is
/// rendered.
class BirthdayFrameViewData {
  public:
    static BirthdayFrameViewData& Instance();

    BirthdayFrameViewData();

    /// The card may be null.
    void SetCard(std::shared_ptr<Card> card, bool isDisplay);
    /// Checks again whether today is the birthday of the card's character.
    void UpdateData();
    bool CanDisplay() const { return _isUnlockedFunction && _isBirthdayCharacter && _isDisplay; }
    /// Has the size of the screen at first use.
    const std::shared_ptr<RenderTexture>& BirthdayFrameTexture() const { return _birthdayFrameTexture; }

  private:
    std::shared_ptr<RenderTexture> _birthdayFrameTexture;
    std::shared_ptr<Card> _card;
    bool _isUnlockedFunction = false, _isBirthdayCharacter = false, _isDisplay = false;
};

} // namespace Zav
