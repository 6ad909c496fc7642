#pragma once
#include "client/Namespace.h"
#include "engine/animation/Animation.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"

namespace Zav {

/// A player's name and score beside those of the others. It glides to its place when the order changes.
class MultiPlayerScoreView : public Component {
  public:
    static constexpr float PositionY = -110; ///< from one place to the next

    /// Only battles show places.
    void SetUser(std::string name, Color color, bool isBattle);
    int Score() const { return _score; }
    void SetScore(int score);
    /// The place, from 0.
    int Rank() const { return _rank; }
    void SetRank(int rank);

    /// The player's fever is ready.
    void PlayFeverAvailable();
    /// The fever of all players is running.
    void PlayFever();
    void StopAnimation();

    void Update() override;

    FIELDS(_nameBar, _nameText, _scoreText, _rankIcon, _rankSprites, own(_animation), _feverActiveClip)

  private:
    Ptr<Image> _nameBar;
    Ptr<Label> _nameText, _scoreText;
    Ptr<Image> _rankIcon;
    std::vector<std::shared_ptr<Sprite>> _rankSprites; ///< by place
    Ptr<Animation> _animation;                         ///< its default clip says that the fever is ready
    std::shared_ptr<Clip> _feverActiveClip;
    int _score = 0, _rank = 0;
};

} // namespace Zav
