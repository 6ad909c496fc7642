/*
 * Lets the player pick a day with a spinner that runs from 1 to the number of active days. The
 * text sets the day already on screen beside the one under the spinner, and the change button
 * publishes the spinner's value.
 */
#include "client/scenes/events/ranking/EventDailyRankingSelectPopup.h"

#include "client/app/sound/SoundExtensions.h"
#include "client/ui/controls/SpinnerInput.h"

COMPONENT(Zav::EventDailyRankingSelectPopup)

namespace Zav {
namespace {

using Text = DefinedGameTextType;

std::string DescribeDay(const EventMaster& event, int day) {
    const auto [start, end] = event.GetDailyRankingDateTime(day);
    return Format(Text::DailyRankingDate, day, start, end);
}

} // namespace

Task<> EventDailyRankingSelectPopup::ShowAsync(EventMaster::Row eventMaster, int activeDayCount, int defaultDay) {
    SetTitle("Select a day");
    co_await AddCancelButtonAsync();
    const auto change = co_await AddCloseButtonAsync(Text::Change, true);
    change->Button().OnClick().Subscribe([this] { _onSelect.Publish(_spinner->IntValue()); });

    _spinner->SetMax(float(activeDayCount));
    _spinner->SetMin(1);
    _spinner->SetValue(float(defaultDay));
    BindSpinnerInput(_spinner, _inputField, 1);
    // Captures by value, because the handler still runs after this coroutine has ended and its
    // parameters are gone.
    AddSE(_spinner->OnValueChanged(), OutgameSE::Select, 1).Subscribe([=, this] {
        const int day = _spinner->IntValue();
        _textDayInfo->SetText(Format(Text::DailyRankingSelectDateFormat, DescribeDay(*eventMaster, defaultDay),
                                     DescribeDay(*eventMaster, day)));
        // The day already on screen can't be chosen again: with defaultDay 3 the button is off at
        // 3 and on at 2.
        change->Button().SetInteractable(day != defaultDay);
    });
    co_await ShowAsync();
}

} // namespace Zav
