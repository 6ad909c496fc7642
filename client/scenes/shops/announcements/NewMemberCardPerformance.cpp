/*
 * Presents one card in steps that the caller runs in order: SetDataAsync fills the views and loads
 * the pictures, then the face animation plays with the voice, then the card animation. `_model`
 * and `_premiumCard` carry the card from the first step to the others, and the next SetDataAsync
 * replaces them. The voice player is created at its first use and kept for later cards.
 */
#include "client/scenes/shops/announcements/NewMemberCardPerformance.h"

#include "client/app/extensions/ColorExtensions.h"
#include "client/app/extensions/Skippable.h"
#include "client/app/textures/CardTextures.h"
#include "client/scenes/gacha/performance/reveal/GachaAnimationNameView.h"
#include "client/ui/cards/premium/PremiumCard.h"
#include "engine/ui/layout/Layout.h"
#include "framework/extensions/TransformExtensions.h"
#include "shared/masters/CardMaster.h"
#include "shared/masters/CharacterMaster.h"
#include "shared/masters/UnitMaster.h"

COMPONENT(Zav::NewMemberCardPerformance)

namespace Zav {
namespace {

constexpr double VoiceDelay = 1.15; // so that the face is visible first

// An index outside the list, also a negative one, falls back to the first element: with three
// sprites, 5 and -1 both give sprite 0. The list must not be empty, or `at` throws.
template <class T> const T& At(const std::vector<T>& list, int index) {
    return list.at(size_t(index) < list.size() ? size_t(index) : 0);
}

void SetClip(Animation& animation, size_t index) { animation.SetClip(animation.States().at(index)->GetClip()); }

} // namespace

CuePlayer& NewMemberCardPerformance::VoicePlayer() {
    if (!_playerCache)
        _playerCache = std::make_unique<CuePlayer>();
    return *_playerCache;
}

Task<> NewMemberCardPerformance::SetDataAsync(std::shared_ptr<NewMemberAnimationModel> model) {
    _model = std::move(model);
    const auto card = _model->Card();
    ShowUnit(*card);
    const std::string& message = card->Master()->GachaMessage;
    _message->SetText(message);
    _message->gameObject().SetActive(!message.empty());
    _nameView->Render(*card);

    // With this component as the context, the premium card is destroyed together with it. The
    // texts and the unit are already set while this loads.
    _premiumCard = co_await _model->LoadAsync(this);
    const auto picture = _model->CardLimitBreakTexture();
    // Without a picture both images are hidden, and the rest of the presentation goes on.
    _face->gameObject().SetActive(picture != nullptr);
    _card->gameObject().SetActive(picture != nullptr);
    if (!picture)
        co_return;
    _face->SetTexture(picture);
    _face->SetNativeSize();
    // The distance is relative to half of the image's height.
    const float head = card->GetCardIllustFocusDistance(IllustFocusType::HeadY) / 2;
    // Needs the native size set above. For a head distance of 0.4 and a height of 1000, `head` is
    // 0.2 and y becomes -200, which offsets the head's distance from the centre.
    Zarodor::Extensions::SetAnchoredPositionY(_face->rect(), -_face->rect().Size().y * head);
    const auto film = _model->CardMaxLimitBreakTexture();
    CoverScreen(*_card, film ? film : picture);
}

void NewMemberCardPerformance::ShowUnit(const Card& card) {
    const auto character = card.Master()->Character();
    const int unit = character->LatestUnit()->ImageIndex();
    _background->SetSprite(At(_unitBackgroundSprites, unit));
    for (const auto& logo : _logos)
        logo->SetSprite(At(_unitLogoSprites, unit));
    // The lights get the colour with alpha 0, so they start transparent. Without a colour they
    // keep the one they had.
    if (const auto color = CharacterColorOf(*character->LatestCharacter()))
        for (const auto& light : _lights)
            light->SetColor(color->WithAlpha(0));
}

Task<> NewMemberCardPerformance::PlayFaceAnimationAsync(CancellationToken cancellationToken) {
    const bool hasVoice = _model->HasVoice();
    // Clip 1 goes with a voice, clip 0 is for cards without one, and clip 2 closes both.
    SetClip(*_animationFace, hasVoice ? 1 : 0);
    Task<> voice = hasVoice ? SpeakAsync(cancellationToken) : Done();
    co_await PlayOrSkipAsync(_animationFace, cancellationToken);
    // The closing clip waits for the voice as well, so a line that is longer than the clip is not
    // cut off.
    co_await voice;
    SetClip(*_animationFace, 2);
    co_await PlayOrSkipAsync(_animationFace, cancellationToken);
    _animationFace->gameObject().SetActive(false);
    // After a cancellation SpeakAsync returns while the line is still playing, so it is silenced
    // here.
    if (hasVoice)
        VoicePlayer().Stop();
}

Task<> NewMemberCardPerformance::SpeakAsync(CancellationToken token) {
    co_await DelayOrSkipAsync(int(VoiceDelay * 1000), token);
    // A skip during the delay, or a voice that cannot be set, leaves the card silent without an
    // error.
    if (token.IsCanceled() || !VoicePlayer().SetCue(_model->Acb(), 0))
        co_return;
    const Playback playback = VoicePlayer().Start();
    co_await Until([=] { return token.IsCanceled() || Zarodor::Sound::CriUtility::IsFinished(playback); });
}

Task<> NewMemberCardPerformance::PlayCardAnimationAsync(CancellationToken cancellationToken) {
    // LoadAsync left it hidden. It is active during this step and hidden again at the end.
    if (_premiumCard)
        _premiumCard->gameObject().SetActive(true);
    _animationCard->gameObject().SetActive(true);
    _animationCardSet->Play();
    Layout::Rebuild(_animationCard->transform()); // the place depends on it, and the clip must begin in this frame
    AdjustCardIllustFullScreenPosition(*_model->Card(), _card->rect());
    co_await PlayOrSkipAsync(_animationCard, cancellationToken);
    if (!cancellationToken.IsCanceled()) {
        _animationCardSet->Rewind();
        _animationCardSet->Stop();
    }
    _animationCard->gameObject().SetActive(false);
    if (_premiumCard)
        _premiumCard->gameObject().SetActive(false);
}

} // namespace Zav
