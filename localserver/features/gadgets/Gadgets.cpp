/*
 * Answers weather requests from the coordinates and the player's clock alone, and gives a prepared
 * veteran the configured navigation cards, dated one day back.
 */
#include "localserver/game/Events.h"
#include "localserver/game/Feature.h"
#include "shared/masters/NavigationCardConfigMaster.h"
#include "shared/services/IGeolocationService.h"

namespace LocalServer {
namespace {

/// Made-up weather: colder towards the poles, and different every hour.
WeatherInfoResponse GetLocalWeather(Player& player, double longitude, double latitude) {
    Require(std::abs(longitude) <= 180 && std::abs(latitude) <= 90);
    using enum WeatherConditionType;
    // Latitude 50 gives 32 - 25 = 7 degrees, and a pole gives -13.
    const int temperature = 32 - int(std::abs(latitude) / 2);
    // The hour modulo 3 picks the entry, so 14 o'clock takes the last one: rain above 0 degrees,
    // snow otherwise.
    const std::array conditions{Sunny, Cloudy, temperature > 0 ? Rain : Snow};
    return {WeatherResponseStatus::Success, temperature, conditions[size_t(player.now.Hour()) % conditions.size()]};
}

} // namespace

FEATURE(Gadgets) {
    feature.On<VeteranPrepared>([](Player& player, auto&) {
        for (const auto& config : NavigationCardConfigMaster::GetList()) {
            const auto card = player.data.Cards()[config->CardId] = Card::CreatePerfectCard(config->CardId);
            card->AcquisitionDate = player.now.AddDays(-1);
        }
    });
    feature.Answer(&IGeolocationService::GetLocalWeatherAsync, GetLocalWeather);
}

} // namespace LocalServer
