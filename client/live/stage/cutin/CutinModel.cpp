#include "client/live/stage/cutin/CutinModel.h"

#include "engine/core/Format.h"
#include "engine/core/GameObject.h"
#include "engine/ui/GraphicTweens.h"

COMPONENT(Zav::CutinModel)

namespace Zav {

Task<> CutinModel::LoadAsync(int live2dId, std::shared_ptr<Sprite> cardPicture) {
    gameObject().SetName(Format("live2d_card_chara_{0:000000000}", live2dId));
    gameObject().SetActive(cardPicture != nullptr);
    _picture->SetSprite(std::move(cardPicture));
    _picture->SetAlpha(0);
    SetLive2DCameraActive(false);
    return Done();
}

void CutinModel::Show(Transform& container, float fadeTime) {
    transform().SetParent(&container, Keep::Local);
    FadeTo(1, fadeTime);
}

void CutinModel::Hide(float fadeTime) { FadeTo(0, fadeTime); }

void CutinModel::FadeTo(float alpha, float seconds) {
    _fade.Stop();
    _fade = engine::FadeTo(*_picture, alpha, seconds);
}

void CutinModel::Update() {
    constexpr float LoudVoice = 0.2f, Nod = 0.015f;
    const float loudness = _rmsGetter ? Clamp01(_rmsGetter() / LoudVoice) : 0;
    _picture->transform().SetLocalScale({1, 1 - Nod * loudness, 1});
}

} // namespace Zav
