#include "shared/live/MultiLiveHub.h"

#include "localserver/game/Feature.h"

namespace LocalServer {

FEATURE(MultiLiveHub) {
    feature.AnswerGuest(&IMultiLiveHub::PingAsync, [](Guest&) {});
}

} // namespace LocalServer
