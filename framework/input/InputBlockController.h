#pragma once
#include "engine/core/Stream.h"
#include "framework/Namespace.h"

#include <memory>

namespace Zarodor::Input {

/// A counted input block: while at least one is held, nothing on the screen can be touched. It only publishes changes;
/// `DefaultInputBlocker` enforces them.
class InputBlockController {
  public:
    /// A scope guard that can also be released early.
    class Handle {
      public:
        Handle() = default;
        explicit Handle(std::function<void()> end) : _end(std::move(end)) {}
        Handle(Handle&& other) noexcept : _end(std::exchange(other._end, nullptr)) {}
        Handle& operator=(Handle&& other) noexcept {
            std::swap(_end, other._end);
            return *this;
        }
        ~Handle() { Dispose(); }
        void Dispose() {
            if (auto end = std::exchange(_end, nullptr))
                end();
        }
        explicit operator bool() const { return _end != nullptr; }

      private:
        std::function<void()> _end;
    };

    static const Stream<Unit>& OnBlock();
    static const Stream<Unit>& OnRelease();
    static bool IsBlocking() { return _blockCount > 0; }

    static void Block();
    static void Release();
    /// Drops all blocks, also those that are lifted.
    static void ForceRelease();

    /// One block for as long as the handle lives.
    [[nodiscard]] static Handle BlockWithUsing();
    /// Lifts all blocks until the handle ends, for popups in the middle of a load. Blocks released meanwhile are not
    /// restored, and the others only when no later lift lasts. Returns an empty handle when none is held.
    [[nodiscard]] static Handle ForceReleaseTemporary();
    /// Lifts all blocks until the handle ends, also those that begin meanwhile. For a question about something that
    /// others may begin to wait for, as a screen that loads: their blocks must not cover it.
    [[nodiscard]] static Handle ReleaseForQuestion();
    /// One block for as long as the handle lives, also during a question: popups open and close behind these.
    [[nodiscard]] static Handle BlockForPopup();

  private:
    static void BlockNow();
    static void ReleaseNow();
    static Handle Lift(int questions);

    static int _blockCount;
    static int _questionCount;
    static std::vector<std::shared_ptr<int>> _lifted; ///< counts to restore, the newest last
};

} // namespace Zarodor::Input
