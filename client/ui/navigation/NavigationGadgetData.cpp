/*
 * Gathers what the gadgets of a navigation card display, and decides whether the birthday frame
 * applies today. SetNavigationCard must come before UpdateDataAsync, because it sets the unlock
 * flag without which no update happens. Timestamps limit the requests, and they are set before
 * each call so that parallel callers do not repeat it. RPC errors are caught here; readers learn
 * of them only through the stored state.
 */
#include "client/ui/navigation/NavigationGadgetData.h"

#include "client/api/ApiClient.h"
#include "client/api/DateTimeHelper.h"
#include "client/api/RpcException.h"
#include "client/data/account/PerLogin.h"
#include "client/data/device/GeoLocationSystem.h"
#include "engine/device/DeviceStatus.h"
#include "engine/draw/RenderTexture.h"
#include "engine/draw/Screen.h"
#include "shared/masters/CharacterMaster.h"
#include "shared/services/IGeolocationService.h"
#include "shared/services/ISugorokuService.h"
#include "shared/services/IUserService.h"

namespace Zav {

namespace {

PerLogin<std::shared_ptr<NavigationGadgetData>> gadgetData{[] { return std::make_shared<NavigationGadgetData>(); }};
PerLogin<BirthdayFrameViewData> birthdayFrameData;

// Unlisted conditions become Sunny. UpdateWeatherAsync sorts out Unknown beforehand, so an unknown
// condition is not displayed as sunshine.
WeatherType ToWeather(WeatherConditionType condition) {
    switch (condition) {
    case WeatherConditionType::Cloudy:
        return WeatherType::Cloudy;
    case WeatherConditionType::Rain:
        return WeatherType::Rainy;
    case WeatherConditionType::Snow:
        return WeatherType::Snowy;
    default:
        return WeatherType::Sunny;
    }
}

} // namespace

// The first dereference gives the shared pointer of the current login, the second the object
// itself.
NavigationGadgetData& NavigationGadgetData::Instance() { return **gadgetData; }

bool NavigationGadgetData::ReachableInternet() { return DeviceStatus::Current().isNetworkReachable; }

bool NavigationGadgetData::CheckConnectionLimit(DateTime lastCheckTime, int limitMilliseconds) {
    // The limit itself is enough: with 60,000 ms, a check after 59,999 ms fails and one after
    // 60,000 ms passes.
    return (DateTimeHelper::Now() - lastCheckTime).TotalMilliseconds() >= limitMilliseconds;
}

void NavigationGadgetData::SetNavigationCard(std::shared_ptr<Card> card) {
    // Card and flag are stored before publishing, because subscribers read them from this object.
    // Without a card the gadgets count as locked.
    _currentNavigationCard = card;
    _isUnlockedFunction = card && card->IsUnlockedNavigationFunction(NavigationCardUnlockFunctionCategory::Gadget);
    _onNavigationCardSet.Publish(card);
}

Task<> NavigationGadgetData::UpdateDataAsync(CancellationToken token) {
    if (!_isUnlockedFunction)
        co_return;
    if (!ReachableInternet()) {
        // Being offline also restarts the interval. If this runs at 12:00:00 and the network
        // returns at 12:00:10, the next request is made at 12:01:00 at the earliest. Unlike a
        // failed call, it discards the points.
        _lastUpdateTime = DateTimeHelper::Now();
        _sugorokuVoltageInfo.reset();
        _isLocationAcquired = false;
        co_return;
    }
    if (!CheckConnectionLimit(_lastUpdateTime, UpdateIntervalMilliseconds))
        co_return;
    _lastUpdateTime = DateTimeHelper::Now(); // before the calls, so that the interval also applies after a failure
    UpdateWeatherAsync(std::move(token)).Forget(); // not awaited, because finding the location can take seconds
    try {
        _sugorokuVoltageInfo = co_await ApiClient::Create<ISugorokuService>().GetSugorokuPointAsync();
    } catch (const RpcException&) { // the gadget keeps the previous points
    }
}

Task<> NavigationGadgetData::UpdateWeatherAsync(CancellationToken token) {
    constexpr float TimeoutSeconds = 10;
    const LocationData location = co_await GeoLocationSystem::GetLocationAsync(token, TimeoutSeconds);
    // Starts as Unknown, so a missing location and a failed request both end as not acquired
    // below.
    WeatherInfoResponse answer{.Status = WeatherResponseStatus::Unknown};
    if (location.CheckInErrorType == CheckInErrorType::None) {
        try {
            answer = co_await ApiClient::Create<IGeolocationService>().GetLocalWeatherAsync(location.Longitude,
                                                                                            location.Latitude);
        } catch (const RpcException&) {
        }
    }
    _isLocationAcquired =
        answer.Status == WeatherResponseStatus::Success && answer.Condition != WeatherConditionType::Unknown;
    // Otherwise the old weather and temperature remain, which is why readers must ask
    // IsLocationAcquired first.
    if (_isLocationAcquired) {
        _weather = ToWeather(answer.Condition);
        _temperature = answer.Temperature;
    }
}

Task<> NavigationGadgetData::MeasureRoundTripTimeAsync() {
    if (!ReachableInternet()) {
        _roundTripTime = UnmeasuredRoundTripTime;
        co_return;
    }
    if (!CheckConnectionLimit(_lastRoundTripTimeMeasurement, RoundTripTimeMeasurementIntervalMilliseconds))
        co_return;
    // Set before the call, so that another gadget asking during the ping does not start a second
    // one.
    _lastRoundTripTimeMeasurement = DateTimeHelper::Now();
    const double start = Time::RealNow();
    try {
        co_await ApiClient::Create<IUserService>().PingNV4Async();
        // Seconds become whole milliseconds: 0.25 gives 250.
        _roundTripTime = int64_t((Time::RealNow() - start) * 1000);
    } catch (const std::exception&) {
        // After a failure the interval counts from its end, not from the start of the ping.
        _lastRoundTripTimeMeasurement = DateTimeHelper::Now();
        _roundTripTime = UnmeasuredRoundTripTime;
    }
}

BirthdayFrameViewData& BirthdayFrameViewData::Instance() { return *birthdayFrameData; }

BirthdayFrameViewData::BirthdayFrameViewData()
    : _birthdayFrameTexture(std::make_shared<RenderTexture>(Screen::Width(), Screen::Height(), "BirthdayFrame")) {}

void BirthdayFrameViewData::SetCard(std::shared_ptr<Card> card, bool isDisplay) {
    _card = std::move(card);
    _isDisplay = isDisplay;
    // The unlock state is read only here, so a card that changes must be set again. UpdateData
    // renews just the birthday.
    _isUnlockedFunction =
        _card && _card->IsUnlockedNavigationFunction(NavigationCardUnlockFunctionCategory::BirthdayFrame);
    UpdateData();
}

// Compares month and day without the year. No card or no character means no birthday.
void BirthdayFrameViewData::UpdateData() {
    const DateTime now = DateTimeHelper::Now();
    const auto character = _card ? _card->Master()->Character() : nullptr;
    _isBirthdayCharacter =
        character && character->BirthdayMonth() == now.Month() && character->BirthdayDay() == now.Day();
}

} // namespace Zav
