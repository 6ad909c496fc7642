/*
 * Ends a gacha's announcement with its logo and all its cards side by side. PlayAsync copies a
 * template for each card, lays the copies out, lets Render fill them and FaceCentering shift the
 * pictures so that the faces show, then plays and removes the copies. The models must have been
 * loaded before, since Render takes their textures as they are.
 */
#include "client/scenes/shops/announcements/NewMemberLogoPerformance.h"

#include "client/app/extensions/Skippable.h"
#include "client/app/textures/TextureCache.h"
#include "client/app/textures/TextureExtensions.h"
#include "engine/ui/layout/Layout.h"

COMPONENT(Zav::NewMemberLogoCard)
COMPONENT(Zav::NewMemberLogoPerformance)

namespace Zav {
namespace {

constexpr int HoldMilliseconds = 3000;
constexpr float MaskSeconds = 0.3f;

// The bound must not be negative, because `std::clamp` needs a lower limit that is not above the
// upper one. FaceCentering ensures this with its `max`.
float Limit(float distance, float bound) { return std::clamp(distance, -bound, bound); }

} // namespace

RectTransform& NewMemberLogoCard::Render(int index, const NewMemberAnimationModel& model, bool enableMaskAnimation) {
    gameObject().SetActive(true);
    _card->SetTexture(model.CardLimitBreakTexture());
    // Neighbours open in opposite directions. With a mask 400 high, cards 0 and 2 move theirs to y
    // -400, and card 1 moves its own to 400.
    const bool isEven = index % 2 == 0;
    _bottomMask->gameObject().SetActive(enableMaskAnimation && isEven);
    _topMask->gameObject().SetActive(enableMaskAnimation && !isEven);
    if (enableMaskAnimation) {
        RectTransform& mask = isEven ? *_bottomMask : *_topMask;
        const float height = mask.Size().y;
        AnchoredMoveTo(mask, {mask.AnchoredPosition().x, isEven ? -height : height}, MaskSeconds);
    }
    return _card->rect();
}

Task<> NewMemberLogoPerformance::PlayAsync(GachaMaster::Row master,
                                           std::vector<std::shared_ptr<NewMemberAnimationModel>> models,
                                           CancellationToken cancellationToken) {
    co_await BindAsync(TextureCache::Instance().GetOrLoadAsync(GachaMaster::GachaBannerUrl(master->Id)), *_logo,
                       DestroyToken(), true);
    gameObject().SetActive(true);
    std::vector<Ptr<NewMemberLogoCard>> copies;
    for (size_t i = 0; i < models.size(); ++i)
        copies.emplace_back(Copy(*_characterBase, _container.Get()));
    for (const auto& copy : copies)
        copy->gameObject().SetActive(true);
    // The sizes of the masks and pictures are read below, so the copies must be active and laid
    // out first.
    Layout::Rebuild(*_container);

    std::vector<CardObject> objects;
    for (size_t i = 0; i < models.size(); ++i) {
        // The distances are relative to half of the image's size.
        const Card& card = *models[i]->Card();
        objects.push_back({card.GetCardIllustFocusDistance(IllustFocusType::CenterX) / 2,
                           card.GetCardIllustFocusDistance(IllustFocusType::HeadY) / 2,
                           copies[i]->Render(int(i), *models[i], models.size() > 1)});
    }
    FaceCentering(objects);
    // Cancelling ends this step and the hold early, but the cleanup below still runs.
    co_await PlayOrSkipAsync(_logoAnimation, cancellationToken);
    co_await DelayOrSkipAsync(HoldMilliseconds, cancellationToken);
    gameObject().SetActive(false);
    for (const auto& copy : copies)
        if (copy)
            copy->gameObject().Destroy();
}

void NewMemberLogoPerformance::FaceCentering(const std::vector<CardObject>& cardObjectList) {
    const Vector2 container = _container->Size();
    // The width that one card may fill. The `max` avoids a division by zero for an empty list.
    const float share = container.x / float(std::max<size_t>(cardObjectList.size(), 1));
    for (const auto& [centerX, headY, image] : cardObjectList) {
        const Vector2 size = image->Size();
        // The bounds below divide by the size, so a picture without one stays as it is.
        if (size.x <= 0 || size.y <= 0)
            continue;
        image->SetAnchorMin({0.5f, 0.5f});
        image->SetAnchorMax({0.5f, 0.5f});
        // With both anchors at one point the size delta is the whole size. Setting it keeps the
        // picture from changing its size with the anchors.
        image->SetSizeDelta(size);
        // The pivot may move until the picture's edge reaches the edge of its share. For a 1200 by
        // 600 container with four cards, the share is 300, and a 1000 by 1000 picture gets the
        // bounds 0.35 and 0.2. A face at 0.45 is limited to 0.35, which leaves 150 of the picture
        // beyond the pivot, exactly half the share. A picture smaller than its share has the bound
        // 0 and is not shifted.
        const Vector2 bound{std::max(0.0f, 0.5f - share / 2 / size.x), std::max(0.0f, 0.5f - container.y / 2 / size.y)};
        // Adds to the present pivot, so it must run once for each copy. A second run would shift
        // the picture again.
        image->SetPivot(image->Pivot() + Vector2{Limit(centerX, bound.x), Limit(headY, bound.y)});
        image->SetAnchoredPosition({});
    }
}

} // namespace Zav
