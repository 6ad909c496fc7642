/*
 * Orders songs by how well neighbours mix. CalcRating scores one transition; Generate adds up such
 * scores over every possible order, while FillSongList extends a list one song at a time and looks
 * only at the last song.
 */
#include "client/data/music/SongListGenerator.h"

#include "engine/core/Random.h"

namespace Zav::SongListGenerator {
namespace {

int RateTempo(float previous, float next) {
    // An unknown tempo earns nothing, and this also prevents a division by zero.
    if (previous <= 0 || next <= 0)
        return 0;
    float ratio = next / previous;
    // From 90 to 175 the ratio is 1.944, within 5% of 2, so it becomes 0.972. The change of 0.028
    // then earns the full 4 points.
    for (float whole : {0.5f, 2.f}) // half and double tempo are compatible
        if (std::abs(ratio / whole - 1) < 0.05f)
            ratio /= whole;
    const float change = std::abs(ratio - 1);
    return change < 0.03f ? 4 : change < 0.06f ? 3 : change < 0.1f ? 2 : change < 0.2f ? 1 : 0;
}

bool SharesAuthor(const MusicMaster& a, const MusicMaster& b) {
    // Empty names are skipped, or two songs without a composer would count as related.
    return (!a.Composer.empty() && a.Composer == b.Composer) || (!a.Arranger.empty() && a.Arranger == b.Arranger);
}

/// Rates a whole set list. Rising tempo is better.
int RateList(std::span<const MusicMaster::Row> musics) {
    int rating = 0;
    auto mixes = MusicMixMaster::CreateMixListWithHidden(musics);
    for (size_t i = 1; i < mixes.size(); ++i)
        rating += CalcRating(*mixes[i - 1], *mixes[i]) + (mixes[i]->StartTimeBpm >= mixes[i - 1]->EndTimeBpm);
    return rating;
}

/// The song's mixing data for its middle section. Without that data, only its tempo is rated.
MusicMixMaster::Row MixOf(const MusicMaster& music) {
    auto mix = MusicMixMaster::GetOrDefault({music.Id, ChartSectionType::Middle});
    return mix ? mix : MusicMixMaster::Create(music, 0);
}

} // namespace

int CalcRating(const MusicMixMaster& previous, const MusicMixMaster& next) {
    auto a = previous.Music(), b = next.Music();
    // The key match is tripled, tempo gives up to 4 points, and a shared unit or author gives 1
    // each. Unit 0 never counts as shared.
    return 3 * a->MatchesKeyOf(*b) + RateTempo(previous.EndTimeBpm, next.StartTimeBpm) +
           (a->UnitId && a->UnitId == b->UnitId) + SharesAuthor(*a, *b);
}

std::vector<MusicMaster::Row> Generate(std::vector<MusicMaster::Row> musics) {
    auto byId = [](const MusicMaster::Row& a, const MusicMaster::Row& b) { return a->Id < b->Id; };
    // next_permutation visits all orders only when it starts from the sorted one. Five songs give
    // 120 orders, eight already 40320.
    std::ranges::sort(musics, byId);
    auto best = musics;
    int bestRating = -1;
    do {
        // The strict comparison keeps the earliest order among equals.
        if (const int rating = RateList(musics); rating > bestRating) {
            best = musics;
            bestRating = rating;
        }
    } while (std::ranges::next_permutation(musics, byId).found);
    return best;
}

std::vector<MusicMaster::Row> FillSongList(std::vector<MusicMaster::Row> chosen,
                                           std::vector<MusicMaster::Row> candidates, int length) {
    constexpr int DrawCount = 20;
    // Prevents a chosen song from being added a second time.
    std::erase_if(candidates, [&](auto& music) { return std::ranges::find(chosen, music) != chosen.end(); });
    Random& random = Random::Shared();
    while (int(chosen.size()) < length && !candidates.empty()) {
        auto draw = [&] { return size_t(random.Int(0, int(candidates.size()))); };
        size_t best = draw();
        if (!chosen.empty()) {
            auto last = MixOf(*chosen.back());
            auto rate = [&](size_t i) { return CalcRating(*last, *MixOf(*candidates[i])); };
            // Compares up to 20 random draws, which may repeat, so the pick is good but not
            // necessarily the best candidate. With nothing chosen yet, the first draw is taken
            // unrated.
            for (int i = 1; i < DrawCount; ++i)
                if (const size_t other = draw(); rate(other) > rate(best))
                    best = other;
        }
        chosen.push_back(candidates[best]);
        candidates.erase(candidates.begin() + ptrdiff_t(best));
    }
    return chosen;
}

} // namespace Zav::SongListGenerator
