#pragma once
#include "client/Namespace.h"
#include "engine/core/GameObject.h"

namespace Zav {

/// A short list whose cells are reused when it is refilled.
template <class T> class ReusableList : public Component {
  public:
    /// Returns the next unused cell. The caller must fill and show it.
    T& GetCell() {
        if (_nextIndex == _cells.size())
            InitializeCell(*_cells.emplace_back(Copy(*_cellBase, _container.Get())));
        return *_cells[_nextIndex++];
    }

    void Clear() {
        for (auto& cell : _cells)
            cell->gameObject().SetActive(false);
        _nextIndex = 0;
    }

    /// All cells created so far, visible or not.
    const std::vector<Ptr<T>>& Cells() const { return _cells; }

    FIELDS(copied(_cellBase), _container)

  protected:
    /// Called once for each new cell.
    virtual void InitializeCell(T&) {}

  private:
    Ptr<T> _cellBase;
    Ptr<Transform> _container;
    std::vector<Ptr<T>> _cells;
    size_t _nextIndex = 0;
};

} // namespace Zav
