/*
 * Filters and converts the rows of a table while they are being iterated. The sequence owns the
 * table, the filter and the conversion; its iterators hold a place in the table and point back to
 * the sequence. Nothing is stored between passes, so each pass runs the filter again and each
 * dereference the conversion.
 */
#pragma once
#include "framework/Namespace.h"

#include <functional>
#include <iterator>
#include <memory>
#include <vector>

namespace Zarodor::AssetManagement {

struct EveryRow {
    template <class Row> bool operator()(const Row&) const { return true; }
};

/// A lazy sequence of a table's rows, or of values derived from them. It keeps its table alive, so it can be stored.
template <class Table, class Keep, class Make> class MasterSequence {
  public:
    // An input iterator, since dereferencing may produce a temporary instead of a reference to a
    // stored element.
    class Iterator {
      public:
        using iterator_category = std::input_iterator_tag;
        using reference = std::invoke_result_t<const Make&, const typename Table::mapped_type&>;
        using value_type = std::remove_cvref_t<reference>;
        using pointer = const value_type*;
        using difference_type = ptrdiff_t;

        Iterator(const MasterSequence& sequence, typename Table::const_iterator place)
            : _sequence(&sequence), _place(place) {
            // Without this, `begin()` could stand on a row that the filter rejects. The place is
            // always a kept row or the end.
            SkipOthers();
        }

        reference operator*() const { return std::invoke(_sequence->_make, _place->second); }
        Iterator& operator++() {
            ++_place;
            SkipOthers();
            return *this;
        }
        void operator++(int) { ++*this; }
        bool operator==(const Iterator& other) const { return _place == other._place; }

      private:
        void SkipOthers() {
            // The end is tested first because it has no row to pass to the filter.
            while (_place != _sequence->_table->end() && !std::invoke(_sequence->_keep, _place->second))
                ++_place;
        }

        // Not owning: the sequence must neither be moved nor destroyed while its iterators are in
        // use.
        const MasterSequence* _sequence;
        typename Table::const_iterator _place;
    };

    MasterSequence(std::shared_ptr<const Table> table, Keep keep, Make make)
        : _table(std::move(table)), _keep(std::move(keep)), _make(std::move(make)) {}

    Iterator begin() const { return {*this, _table->begin()}; }
    Iterator end() const { return {*this, _table->end()}; }

    // Runs the whole pass now and copies the results, in table order, so the list no longer
    // depends on this sequence.
    std::vector<typename Iterator::value_type> ToList() const { return {begin(), end()}; }

  private:
    std::shared_ptr<const Table> _table;
    Keep _keep;
    Make _make;
};

} // namespace Zarodor::AssetManagement
