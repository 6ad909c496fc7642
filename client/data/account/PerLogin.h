#pragma once
#include "client/Namespace.h"
#include "engine/app/ScopedState.h"

namespace Zav {

/// The lifetime of per-login state. It ends when another account logs in (`LoginSaveData::LoginAsync`); logging in to
/// the same account again keeps the state.
inline constexpr StateScope LoginScope;

/// Global state that belongs to the logged-in account. Every mutable static of a feature is one of these:
///
///     static inline PerLogin<int> SelectedCardId;     // *SelectedCardId, SelectedCardId = 5
///     PerLogin<Option> current{&Option::Load};        // a cached save record; Reset() has it loaded again
template <class T> using PerLogin = ScopedState<T, LoginScope>;

} // namespace Zav
