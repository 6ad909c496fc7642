/*
 * Shows one player's row and moves it towards the place given by its rank. SetRank only stores the
 * rank and changes the icon; Update does the moving over the following frames.
 */
#include "client/live/stage/views/MultiPlayerScoreView.h"

#include "client/app/extensions/AnimationExtensions.h"
#include "client/app/extensions/TextElementExtensions.h"
#include "engine/core/GameObject.h"

COMPONENT(Zav::MultiPlayerScoreView)

namespace Zav {

void MultiPlayerScoreView::SetUser(std::string name, Color color, bool isBattle) {
    _nameText->SetText(std::move(name));
    _nameText->SetColor(color);
    _nameBar->SetColor(color);
    _rankIcon->gameObject().SetActive(isBattle);
}

void MultiPlayerScoreView::SetScore(int score) {
    _score = score;
    SetInt(*_scoreText, score);
}

void MultiPlayerScoreView::SetRank(int rank) {
    _rank = rank;
    // A rank without a sprite makes at() throw.
    _rankIcon->SetSprite(_rankSprites.at(size_t(rank)));
}

void MultiPlayerScoreView::PlayFeverAvailable() { _animation->Play(); }
void MultiPlayerScoreView::PlayFever() { _animation->Play(_animation->GetState(_feverActiveClip)); }
void MultiPlayerScoreView::StopAnimation() { RewindAndStop(*_animation); }

void MultiPlayerScoreView::Update() {
    constexpr float ShareOfWay = 0.1f; // in a frame
    constexpr float Invisible = 0.1f;  // a row that rests costs nothing
    Vector3 position = transform().LocalPosition();
    const float way = float(_rank) * PositionY - position.y;
    if (way == 0)
        return;
    // From 0 to rank 1 the way is -110, so the first step is -11 and the next -9.9. Below 0.1 the
    // row takes the whole rest, which lets the test above end the work.
    position.y += std::abs(way) < Invisible ? way : way * ShareOfWay;
    transform().SetLocalPosition(position);
}

} // namespace Zav
