/*
 * Works out what the balls of a draw change on a card, by comparing its lines before and after
 * them, and picks the one comment that a character makes.
 */
#include "client/ui/events/bingo/BingoDraw.h"

#include <algorithm>

namespace Zav {
namespace {

// `set_difference` needs both lists in ascending order, so this relies on `CheckBingo` returning
// its lines sorted.
std::vector<int> Subtract(const std::vector<int>& lines, const std::vector<int>& others) {
    std::vector<int> left;
    std::ranges::set_difference(lines, others, std::back_inserter(left));
    return left;
}

} // namespace

BingoDraw::BingoDraw(const std::vector<uint8_t>& numbers, const std::vector<uint8_t>& balls) {
    auto after = numbers;
    for (size_t square = 0; square < after.size(); ++square)
        if (after[square] != 0 && std::ranges::count(balls, after[square]) > 0) {
            after[square] = 0;
            HitSquares.push_back(int(square));
        }
    const auto linesBefore = EventBingo::CheckBingo(numbers), linesAfter = EventBingo::CheckBingo(after);
    NewLines = Subtract(linesAfter.Bingo, linesBefore.Bingo);
    Reaches = linesAfter.Reach;
    HasNewReach = !Subtract(linesAfter.Reach, linesBefore.Reach).empty();
    for (const int line : Reaches)
        for (const int square : EventBingo::BingoIndexes()[size_t(line)])
            if (after[size_t(square)] != 0 && std::ranges::count(ReachSquares, square) == 0)
                ReachSquares.push_back(square);

    constexpr int MostLines = 3, MostReaches = 4; // for which there are lines to say
    // New lines take precedence over reaches, and the index is their number up to a limit: five
    // lines give 3. Without a new reach, three waiting lines stay at `NoReach`, while four are
    // commented on.
    if (!NewLines.empty()) {
        VoiceType = CharacterVoiceType::Bingo;
        VoiceIndex = std::min(int(NewLines.size()), MostLines);
    } else if (HasNewReach || int(Reaches.size()) >= MostReaches) {
        VoiceType = CharacterVoiceType::Reach;
        VoiceIndex = std::min(int(Reaches.size()), MostReaches);
    }
}

} // namespace Zav
