#pragma once
#include "client/app/sound/SoundPlayer.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"

namespace Zav {

/// How a value of a member or an action card has changed.
struct GrowthStatusChange {
    int CardId = 0, Before = 0, After = 0;
};

/// The arrow beside a value that rises or falls.
class EventGrowthMapStatusArrowAnimator : public Component {
  public:
    static constexpr float ArrowUpEndPosY = 71, ArrowDownEndPosY = 19;

    /// Shows the arrow while the text counts from one value to the other. Cancellation jumps to the end.
    Task<> PlayEffectAsync(Ptr<Label> text, int before, int after, bool isBuff, std::string prefix = {},
                           CancellationToken token = {});

    FIELDS(own(_arrowCanvas), _statusArrow, _arrowSprites)

  private:
    Ptr<CanvasGroup> _arrowCanvas;
    Ptr<Image> _statusArrow;
    std::vector<std::shared_ptr<Sprite>> _arrowSprites; ///< falling, rising
    Tween _sequenceArrow;
};

/// Plays the effects of all cells whose values change, and the sound once.
template <class Cell>
Task<> PlayStatusChangesAsync(const std::vector<Ptr<Cell>>& cells, const std::vector<GrowthStatusChange>& changes,
                              bool isBuff) {
    std::vector<Task<>> effects;
    for (const GrowthStatusChange& change : changes)
        for (const auto& cell : cells)
            if (cell->CardId() == change.CardId)
                effects.push_back(cell->PlayEffectAsync(change.Before, change.After, isBuff));
    if (!effects.empty())
        SoundPlayer::SE().Play(isBuff ? OutgameSE::GrowthStatusBuff : OutgameSE::GrowthStatusDebuff);
    return WhenAll(std::move(effects));
}

} // namespace Zav
