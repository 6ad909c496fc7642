/*
 * Loads the shared tuning once and turns a timing offset, early or late, into a judgement.
 */
#include "client/live/play/LiveConfig.h"

#include "client/live/notes/Note.h"
#include "engine/scene/AssetStore.h"

namespace Zav {

const LiveConfig& LiveConfig::Instance() {
    static const auto instance = AssetStore::BuiltIn()->Load<LiveConfig>("settings/LiveConfig");
    return *instance;
}

Evaluation LiveConfig::GetEvaluation(float gap) const {
    // The first limit that fits wins, so the times must ascend; the index becomes the judgement's
    // value.
    for (size_t i = 0; i < _evaluationTimes.size(); ++i)
        if (std::abs(gap) <= _evaluationTimes[i])
            return Evaluation(i);
    return Evaluation::Miss;
}

Evaluation LiveConfig::GetEvaluation(const Note& note) const { return GetEvaluation(note.RemainingTime()); }

} // namespace Zav
