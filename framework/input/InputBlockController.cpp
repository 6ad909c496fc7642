#include "framework/input/InputBlockController.h"

#include <algorithm>
#include <ranges>

namespace Zarodor::Input {
namespace {

Subject<Unit>& Blocked() {
    static Subject<Unit> subject;
    return subject;
}
Subject<Unit>& Released() {
    static Subject<Unit> subject;
    return subject;
}

} // namespace

int InputBlockController::_blockCount;
std::vector<std::shared_ptr<int>> InputBlockController::_lifted;

const Stream<Unit>& InputBlockController::OnBlock() { return Blocked(); }
const Stream<Unit>& InputBlockController::OnRelease() { return Released(); }

void InputBlockController::Block() {
    if (!IsBlocking()) {
        _blockCount = 0;
        Blocked().Publish();
    }
    ++_blockCount;
}

void InputBlockController::Release() {
    // The released block may belong to a count that `ForceReleaseTemporary` has set aside.
    if (_blockCount == 0)
        for (const auto& lifted : std::views::reverse(_lifted))
            if (*lifted > 0) {
                --*lifted;
                return;
            }
    --_blockCount;
    if (!IsBlocking())
        ForceRelease();
}

void InputBlockController::ForceRelease() {
    Released().Publish();
    _blockCount = 0;
}

InputBlockController::Handle InputBlockController::BlockWithUsing() {
    Block();
    return Handle(Release);
}

InputBlockController::Handle InputBlockController::ForceReleaseTemporary() {
    if (_blockCount == 0 && _lifted.empty())
        return {};
    auto count = _lifted.emplace_back(std::make_shared<int>(_blockCount));
    if (_blockCount > 0)
        ForceRelease();
    return Handle([count] {
        const auto later = _lifted.erase(std::ranges::find(_lifted, count));
        if (later != _lifted.end())
            **later += *count; // whoever lifted blocks later still needs input
        else
            for (int i = 0; i < *count; ++i)
                Block();
    });
}

} // namespace Zarodor::Input
