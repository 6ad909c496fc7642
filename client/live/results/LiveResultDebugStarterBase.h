#pragma once
#include "client/app/ZavDebugStarter.h"
#include "client/live/results/LiveResultData.h"

namespace Zav {

/// Opens a result screen by itself, with a result that nobody has played.
template <class T> class LiveResultDebugStarterBase : public ZavDebugStarter<T> {
  protected:
    Task<> InitializeAsync(T& scene) override { return scene.InitializeAsync(LiveResultData::CreateMock()); }
};

} // namespace Zav
