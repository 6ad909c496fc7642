#pragma once
#include "client/scenes/gacha/performance/GachaAnimationScreen.h"
#include "engine/ui/controls/Button.h"
#include "shared/player/Card.h"

namespace Zav {

/// Replays the intro and the reveal of a card that the player owns, then returns to the card's screen.
class PlayGachaAnimationPresenter : public GachaAnimationScreen {
  public:
    static constexpr int64_t GachaIntroSkipStartTime = 10000; ///< milliseconds of the music that are skipped

    /// Call it in the screen's initializer, without awaiting it.
    Task<> LoadGachaAnimationSceneAsync(std::shared_ptr<Card> card);
    /// Creates the data of a draw with only this card.
    static std::shared_ptr<GachaDrawData> CreateGachaDrawDataForCardDetail(const Card& card);

    using GachaAnimationScreen::InitializeAsync;
    Task<> InitializeAsync(std::shared_ptr<GachaDrawData> gachaDrawData);
    /// Plays the animation of a card, then leaves the screen.
    Task<> PlaySingleCardAnimationAsync(std::shared_ptr<GachaAnimationModel> model, CancellationToken token = {});

    MORE_FIELDS(GachaAnimationScreen, _allSkipButton)

  protected:
    std::optional<BGMAttribute> Music() const override { return BGMAttribute("bgm_gacha", GachaIntroSkipStartTime); }

  private:
    /// The skip button cancels the intro.
    Task<> PlayIntroAsync(std::shared_ptr<GachaAnimationModel> model);
    static Task<> LeaveAsync();

    Ptr<Button> _allSkipButton; ///< visible during the intro
    std::shared_ptr<GachaDrawData> _gachaDrawData;
    Models _models;
    CancellationSource _allSkipSource;
};

} // namespace Zav
