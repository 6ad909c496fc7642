/*
 * Fills in the name panel of a revealed card and reveals its stars and new icon step by step.
 * Render comes first: it writes the texts, hides the icons, prepares the stars and stores the
 * rarity. A timeline then calls ShowStar, which reads that rarity to decide which stars may
 * appear.
 */
#include "client/scenes/gacha/performance/reveal/GachaAnimationNameView.h"

#include "client/app/sound/SoundPlayer.h"
#include "client/scenes/gacha/performance/GachaAnimationModel.h"
#include "shared/masters/CardMaster.h"

COMPONENT(Zav::GachaAnimationRarityStar)
COMPONENT(Zav::GachaAnimationNameView)
ANIMATION_EVENT(Zav::GachaAnimationNameView, ShowStar, 0, 1, 2, 3)

namespace Zav {

void GachaAnimationRarityStar::Setup(StarType starType, bool isLimitBreak) {
    gameObject().SetActive(false);
    _normalStars->SetActive(starType == StarType::Normal);
    _specialStars->SetActive(starType == StarType::Anniversary || starType == StarType::Cp);
    // A limit break changes the look of Navigation stars only; the other types ignore the flag.
    _navigationStars->SetActive(starType == StarType::Navigation && !isLimitBreak);
    _navigationBreakStars->SetActive(starType == StarType::Navigation && isLimitBreak);
}

void GachaAnimationRarityStar::Show() {
    gameObject().SetActive(true);
    SoundPlayer::SE().Play(OutgameSE::GachaRarity);
}

void GachaAnimationNameView::Render(const Card& card, std::optional<float> charaNameFontSize) {
    const auto master = card.Master();
    _charaName->SetText(master->Character()->FullName);
    if (charaNameFontSize)
        _charaName->SetSize(*charaNameFontSize);
    _cardName->SetText(master->CardName);
    _attributeIcon->Show(card);

    _newIcon->SetActive(false);
    // ShowPickupImage only activates the object, so the alpha set here stays 0 until something
    // else raises it.
    _pickupImage->SetAlpha(0);
    _pickupImage->gameObject().SetActive(false);
    _pickupImage->SetSprite(_pickupSprites[master->IsPermanent ? 1 : 0]);

    using enum GachaAnimationRarityStar::StarType;
    const auto star = master->RarityId == GachaAnimationConstValues::CpRarityId            ? Cp
                      : master->RarityId == GachaAnimationConstValues::NavigationRarityId  ? Navigation
                      : master->RarityId == GachaAnimationConstValues::AnniversaryRarityId ? Anniversary
                                                                                           : Normal;
    // The first LimitBreakCount stars count as broken: with 2, stars 0 and 1 do, and stars 2 and 3
    // do not.
    for (size_t i = 0; i < _rarityStars.size(); ++i)
        _rarityStars[i]->Setup(star, int(i) < card.LimitBreakCount);
    _master = master->Rarity();
}

void GachaAnimationNameView::ShowNewIcon() {
    _newIcon->transform().SetLocalScale({0, 0, 0});
    _newIcon->SetActive(true);
}

void GachaAnimationNameView::ShowStar(int index) {
    // Before the first Render there is no rarity, so the event is ignored. With a StarCount of 3,
    // indices 0 to 2 show a star and index 3 does nothing.
    if (_master && index >= 0 && index < _master->StarCount && size_t(index) < _rarityStars.size())
        _rarityStars[size_t(index)]->Show();
}

} // namespace Zav
