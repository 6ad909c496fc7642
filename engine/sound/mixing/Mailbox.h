#pragma once
#include <array>
#include <atomic>

namespace engine {

/// Passes the newest value from one thread to another without blocking. Intermediate values may be skipped.
template <class T> class Mailbox {
  public:
    explicit Mailbox(const T& value = {}) { _slots.fill(value); }

    void Send(const T& value) {
        _slots[_writing] = value;
        _writing = _middle.exchange(_writing | New, std::memory_order_acq_rel) & ~New;
    }

    const T& Receive() {
        if (_middle.load(std::memory_order_relaxed) & New)
            _reading = _middle.exchange(_reading, std::memory_order_acq_rel) & ~New;
        return _slots[_reading];
    }

  private:
    static constexpr unsigned New = 4;

    std::array<T, 3> _slots;
    unsigned _writing = 0;
    unsigned _reading = 1;
    std::atomic<unsigned> _middle = 2;
};

} // namespace engine
