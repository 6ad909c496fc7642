#include "client/live/score/InvokeTimes.h"

#include "client/app/extensions/NumberExtensions.h"

namespace Zav {
namespace {

/// Keeps the first choice whose intervals are the most even.
struct Evenest {
    std::vector<int> choice;
    float variance = std::numeric_limits<float>::infinity();

    void Offer(const std::vector<int>& other, const std::vector<float>& lengths) {
        if (const float value = GetVariance(lengths); value < variance)
            choice = other, variance = value;
    }
};

/// The start and end of the live, with the proposed times between them.
using Times = std::vector<float>;

/// Tries all ways to choose `count` more of the times, after those already chosen.
void TakeSome(const Times& times, size_t count, std::vector<int>& taken, std::vector<float>& gaps, Evenest& best) {
    const size_t last = taken.empty() ? 0 : size_t(taken.back());
    if (count == 0) {
        gaps.push_back(times.back() - times[last]);
        best.Offer(taken, gaps);
        gaps.pop_back();
        return;
    }
    for (size_t next = last + 1; next + count < times.size(); ++next) {
        taken.push_back(int(next));
        gaps.push_back(times[next] - times[last]);
        TakeSome(times, count - 1, taken, gaps, best);
        taken.pop_back();
        gaps.pop_back();
    }
}

/// Tries all ways to distribute `count` additional times over the intervals that have none yet.
void PutBetween(const Times& times, int count, std::vector<int>& added, std::vector<float>& lengths, Evenest& best) {
    const size_t interval = added.size();
    const bool isLast = interval + 2 == times.size();
    for (int here = isLast ? count : 0; here <= count; ++here) {
        added.push_back(here);
        lengths.push_back((times[interval + 1] - times[interval]) / float(here + 1));
        if (isLast)
            best.Offer(added, lengths);
        else
            PutBetween(times, count - here, added, lengths, best);
        added.pop_back();
        lengths.pop_back();
    }
}

} // namespace

std::vector<float> ChooseInvokeTimes(float startTime, float endTime, std::vector<float> proposed, int count) {
    const int missing = count - int(proposed.size());
    if (missing == 0)
        return proposed;
    Times times = std::move(proposed);
    times.insert(times.begin(), startTime);
    times.push_back(endTime);

    Evenest best;
    std::vector<int> choice;
    std::vector<float> lengths, chosen;
    if (missing < 0) {
        TakeSome(times, size_t(count), choice, lengths, best);
        for (int index : best.choice)
            chosen.push_back(times[size_t(index)]);
        return chosen;
    }
    PutBetween(times, missing, choice, lengths, best);
    for (size_t i = 0; i < best.choice.size(); ++i) {
        if (i > 0)
            chosen.push_back(times[i]);
        const float step = (times[i + 1] - times[i]) / float(best.choice[i] + 1);
        for (int j = 1; j <= best.choice[i]; ++j)
            chosen.push_back(times[i] + step * float(j));
    }
    return chosen;
}

} // namespace Zav
