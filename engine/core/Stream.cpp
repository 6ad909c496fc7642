#include "engine/core/Stream.h"

namespace engine {
namespace {

Subject<Unit>& Frames() {
    static Subject<Unit> frames;
    return frames;
}

} // namespace

const Stream<Unit>& EveryFrame() {
    // A subscriber's error must neither keep the frame from the other subscribers nor end the program.
    static const Stream<Unit> frames([](Observer<Unit> observer) {
        return Frames().Subscribe([next = std::move(observer.next)](const Unit& unit) {
            try {
                next(unit);
            } catch (...) {
                Scheduler::ReportUnobserved(std::current_exception());
            }
        });
    });
    return frames;
}

void PublishFrame() { Frames().Publish(); }

} // namespace engine
