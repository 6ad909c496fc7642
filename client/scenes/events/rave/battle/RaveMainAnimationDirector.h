#pragma once
#include "client/Namespace.h"
#include "engine/animation/Animation.h"
#include "engine/animation/Curve.h"
#include "engine/ui/Image.h"
#include "engine/ui/controls/Slider.h"

namespace Zav {

class RaveBackgroundModule;

/// A part of the audience, with lights in the colour of the side that it votes for.
class RaveAudience : public Component {
  public:
    /// Lights up after a random time of at most that many seconds.
    void LightOn(Color color, float randomDelayTime);
    void LightOff();

    void Update() override;

    FIELDS(lights)

  private:
    void SetLights(Color color);

    std::vector<Ptr<Image>> lights;
    std::optional<std::pair<double, Color>> _next; ///< the time and the colour
};

/// Shows the votes of a turn: the lights of the audience and two gauges.
class RaveMainAnimationDirector : public Component {
  public:
    NESTED_ENUM(VotingTheme, Music, Member, Performance)

    void SetupColor(Color playerColor, Color enemyColor);
    /// One vote. Completes when the dancers have reacted to it.
    Task<> PlayVotingAnimation(VotingTheme votingTheme, Ptr<RaveBackgroundModule> raveBackgroundModule, int playerScore,
                               int enemyScore);
    /// The result of a turn or of the battle. A tie counts for the player.
    Task<> PlayResultAnimation(int resultStatus);

    /// The player's share of the votes, from 0 to 1.
    static float GetShare(int playerScore, int enemyScore);

    FIELDS(_playerVotingGauge, _enemyVotingGauge, _playerColorImages, _enemyColorImages, _votingGaugeAnimationCurve,
           _votingTheme, _votingThemeSprites, _votingThemeAnimation, _votingThemeShowAnimation, _raveAudiences,
           _winEffect, _loseEffect, _gaugeFixEffect)

  private:
    void PlayVotingThemeAnimation(VotingTheme votingTheme);
    Task<> VotingAsync(int playerScore, int enemyScore);

    Ptr<Slider> _playerVotingGauge, _enemyVotingGauge;
    std::vector<Ptr<Graphic>> _playerColorImages, _enemyColorImages;
    Curve _votingGaugeAnimationCurve; ///< the gauges in the second before they stand
    Ptr<Image> _votingTheme;
    std::vector<std::shared_ptr<Sprite>> _votingThemeSprites; ///< by theme
    Ptr<Animation> _votingThemeAnimation;
    std::shared_ptr<Clip> _votingThemeShowAnimation;
    std::vector<Ptr<RaveAudience>> _raveAudiences;
    Ptr<GameObject> _winEffect, _loseEffect, _gaugeFixEffect;
    Color _playerColor, _enemyColor;
};

} // namespace Zav
