/*
 * Fills one judgement item with its pictures and combo, then activates it.
 */
#include "client/live/stage/views/EvaluationViewItem.h"

COMPONENT(Zav::EvaluationViewItem)

namespace Zav {
namespace {

// A null sprite disables the image, so a reused item does not keep its former picture.
void SetPicture(Image& image, std::shared_ptr<Sprite> sprite) {
    image.SetEnabled(sprite != nullptr);
    if (!sprite)
        return;
    image.SetSprite(std::move(sprite));
    image.SetNativeSize();
}

void SetNumber(const Ptr<NumberTextureView>& view, int number) {
    if (!view)
        return;
    view->gameObject().SetActive(number > 0);
    if (number > 0)
        view->SetValue(number);
}

} // namespace

void EvaluationViewItem::Show(std::shared_ptr<Sprite> evaluationSprite, std::shared_ptr<Sprite> timingSprite, int combo,
                              bool isDecorated) {
    SetPicture(*_evaluationRenderer, std::move(evaluationSprite));
    SetPicture(*_fastSlotRenderer, std::move(timingSprite));
    // One of the two displays always receives 0 and is hidden, so they never appear together.
    SetNumber(_combo, isDecorated ? 0 : combo);
    SetNumber(_decoratedCombo, isDecorated ? combo : 0);
    // Comes last so that the animation starts with the new contents.
    gameObject().SetActive(true);
}

} // namespace Zav
