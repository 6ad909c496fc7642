/*
 * Reveals a list of texts together, once or in a loop. Each reveal begins a new run on `_source`,
 * whose token stops both the typing and the pause between loops.
 */
#include "client/scenes/gacha/performance/stages/TMProSimpleShow.h"

#include "client/app/extensions/TextElementExtensions.h"

COMPONENT(Zav::TMProSimpleShow)

namespace Zav {

void TMProSimpleShow::OnEnable() {
    if (_playOnEnable)
        PlayAsync().Forget();
}

Task<> TMProSimpleShow::PlayAsync() {
    // Without texts a reveal would have nothing to wait for, so the loop isn't entered.
    while (HasText()) {
        co_await PlayOnceAsync();
        if (!_loop)
            co_return;
        // The token of the previous reveal: cancelling that ends the loop too.
        co_await Delay(_loopIntervalTime, _source.Token());
    }
}

Task<> TMProSimpleShow::PlayOnceAsync() {
    const CurrentPlay::Run run = _source.Begin();
    std::vector<Task<>> reveals;
    for (const Ptr<Label>& text : _texts)
        switch (_type) {
        case AnimationType::TotalTime:
            reveals.push_back(PlaySimpleShowWithTotalTimeAsync(*text, _totalTime, {}, run.token));
            break;
        case AnimationType::CharIntervalTime:
            reveals.push_back(PlaySimpleShowWithIntervalTimeAsync(*text, _charIntervalTime, {}, run.token));
            break;
        }
    // The reveal lasts as long as its slowest text. At 0.2 seconds per character, texts of 5 and
    // 10 characters take 2 seconds together.
    co_await WhenAll(std::move(reveals));
}

} // namespace Zav
