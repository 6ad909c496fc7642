// What lives earn in events that cannot be played yet.
#include "client/live/results/LiveResultData.h"
#include "client/live/results/events/LiveResultEventPresenter.h"
#include "tests/journeys/runner/Preview.h"

namespace Zav {

PREVIEW(RecordingResult) {
    return LiveResultPresenterBase::LoadAsync<LiveResultEventPresenter>(LiveResultData::CreateMock(false, true));
}

} // namespace Zav
