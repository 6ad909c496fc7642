#include "engine/core/Stream.h"

namespace engine {
namespace {

Subject<Unit>& Frames() {
    static Subject<Unit> frames;
    return frames;
}

} // namespace

const Stream<Unit>& EveryFrame() { return Frames(); }

void PublishFrame() { Frames().Publish(); }

} // namespace engine
