/*
 * Fills a gauge by the available share of a required amount and writes the progress or the missing
 * amount beside it.
 */
#include "client/ui/stocks/UsingNumberGauge.h"

COMPONENT(Zav::UsingNumberGauge)

namespace Zav {

void UsingNumberGauge::SetData(int usingNum, int neededNum, bool showProgress, int divisor) {
    SetFillAmount(neededNum > 0 ? float(usingNum) / float(neededNum) : 1);
    // Widened before subtracting, so the difference can't overflow an int. For 3 of 10 it is 7,
    // which a divisor of 10 turns into "0.70".
    const int64_t missing = int64_t(neededNum) - usingNum;
    if (showProgress)
        _number->SetText(Format("{0}/{1}", std::min(usingNum, neededNum), neededNum)); // missions go on counting
    else if (divisor == 1)
        _number->SetText(std::to_string(missing));
    else
        _number->SetText(Format("{0:0.00}", divisor < 1 ? 0.0 : double(missing) / divisor));
}

} // namespace Zav
