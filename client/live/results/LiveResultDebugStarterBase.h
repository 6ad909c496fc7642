#pragma once
#include "client/app/ZavDebugStarter.h"
#include "client/live/results/LiveResultData.h"

namespace Zav {

/// Opens a result screen directly, with a generated result.
template <class T> class LiveResultDebugStarterBase : public ZavDebugStarter<T> {
  protected:
    Task<> InitializeAsync(T& scene) override { return scene.InitializeAsync(LiveResultData::CreateMock()); }
};

} // namespace Zav
