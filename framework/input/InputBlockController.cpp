/*
 * Counts input blocks and publishes as the count leaves zero or returns to it. Lifting moves the
 * current count into a new entry of `_lifted` and frees the input. When the handle ends, what is
 * left of that entry goes to the next newer lift or, if there is none, is blocked again. During a
 * question, Block adds to the newest entry and publishes nothing.
 */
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
int InputBlockController::_questionCount;
std::vector<std::shared_ptr<int>> InputBlockController::_lifted;

const Stream<Unit>& InputBlockController::OnBlock() { return Blocked(); }
const Stream<Unit>& InputBlockController::OnRelease() { return Released(); }

void InputBlockController::Block() {
    if (_questionCount > 0)
        ++*_lifted.back();
    else
        BlockNow();
}

void InputBlockController::BlockNow() {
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
    // An unmatched call reaches -1, which ReleaseNow sets back to 0, so it cannot cancel a later
    // block.
    --_blockCount;
    if (!IsBlocking())
        ReleaseNow();
}

void InputBlockController::ReleaseNow() {
    Released().Publish();
    _blockCount = 0;
}

void InputBlockController::ForceRelease() {
    // The entries stay in the list, because each open handle still looks up its own when it ends.
    for (const auto& lifted : _lifted)
        *lifted = 0;
    ReleaseNow();
}

InputBlockController::Handle InputBlockController::BlockWithUsing() {
    Block();
    return Handle(Release);
}

InputBlockController::Handle InputBlockController::BlockForPopup() {
    BlockNow();
    return Handle(Release);
}

InputBlockController::Handle InputBlockController::ForceReleaseTemporary() {
    // While an older lift is open, a new one starts even at zero, so that it can take over what
    // the older one gives back.
    return _blockCount == 0 && _lifted.empty() ? Handle() : Lift(0);
}

InputBlockController::Handle InputBlockController::ReleaseForQuestion() { return Lift(1); }

InputBlockController::Handle InputBlockController::Lift(int questions) {
    _questionCount += questions;
    auto count = _lifted.emplace_back(std::make_shared<int>(_blockCount));
    if (_blockCount > 0)
        ReleaseNow();
    // With two blocks lifted and one of them released meanwhile, the count is 1 here and one block
    // comes back.
    return Handle([count, questions] {
        _questionCount -= questions;
        const auto later = _lifted.erase(std::ranges::find(_lifted, count));
        if (later != _lifted.end())
            **later += *count; // whoever lifted blocks later still needs input
        else
            for (int i = 0; i < *count; ++i)
                Block();
    });
}

} // namespace Zarodor::Input
