#pragma once
#include "client/app/screens/FadeModuleBase.h"
#include "engine/animation/Animation.h"
#include "engine/ui/controls/Button.h"
#include "framework/AutoCancellationTokenSource.h"
#include "shared/masters/GachaMaster.h"

namespace Zav {

class NewMemberAnimationModel;
class NewMemberCardPerformance;
class NewMemberLogoPerformance;

/// Announces the new members of gachas that have just opened, once on each device.
class NewMemberAnimationModule : public FadeModuleBase {
  public:
    /// Whether there is anything to announce.
    static bool HasPerformance();

    void Awake() override;
    /// Downloads all files for the announcement.
    Task<> InitializeAsync() override;
    /// Completes after the last gacha.
    Task<> PlayAnimationAsync();

    FIELDS(_introAnimations, _memberAnimation, _gachaSummeryAnimation, _skipButton, _animationSkipButton)

  private:
    using Models = std::vector<std::shared_ptr<NewMemberAnimationModel>>;
    using PerformanceData = std::pair<GachaMaster::Row, Models>;

    Task<> PlayGachaAsync(PerformanceData data);
    /// Returns the number of cards that were loaded. The player may skip the rest.
    Task<size_t> PlayCardsAsync(Models models);

    std::vector<Ptr<Animation>> _introAnimations; ///< for new cards, and for cards that return
    Ptr<NewMemberCardPerformance> _memberAnimation;
    Ptr<NewMemberLogoPerformance> _gachaSummeryAnimation;
    Ptr<Button> _skipButton;          ///< skips the current step
    Ptr<Button> _animationSkipButton; ///< skips to the summary of the gacha

    std::vector<PerformanceData> _performanceDataList;
    Zarodor::AutoCancellationTokenSource _cancellationTokenSource{*this};
    bool _isSkip = false;
};

} // namespace Zav
