/*
 * Shows the pictures, name, summary and background colour of the selected unit. Season 1 uses one
 * picture per character and the divided animation, other seasons a single unit picture and the
 * unified one. `UpdateViewAsync` requests the textures, plays the old content out, waits for the
 * textures and only then plays the new content in.
 */
#include "client/scenes/story/select/UnitStorySelectUnitInfoView.h"

#include "client/app/textures/TextureCache.h"
#include "shared/masters/CharacterMaster.h"
#include "shared/masters/UnitMaster.h"

COMPONENT(Zav::UnitStorySelectUnitInfoAnimation)
COMPONENT(Zav::UnitStorySelectUnitInfoView)

namespace Zav {

void UnitStorySelectUnitInfoAnimation::PlayIn(const std::vector<std::shared_ptr<Texture>>& textures) {
    for (size_t i = 0; i < _images.size(); ++i) {
        // Images without a texture are hidden, so units can differ in size: with five images and
        // four textures, the fifth disappears. Textures beyond the last image are ignored.
        const bool isShown = i < textures.size() && textures[i];
        _images[i]->gameObject().SetActive(isShown);
        if (isShown) {
            _images[i]->SetTexture(textures[i]);
            // Must follow `SetTexture`, as the size is taken from the texture.
            _images[i]->SetNativeSize();
        }
    }
    _animation->Play(_animation->GetState(_inAnimation));
}

Task<> UnitStorySelectUnitInfoAnimation::PlayOutAsync() {
    _animation->Play(_animation->GetState(_outAnimation));
    return _animation->WaitUntilStopped();
}

Task<> UnitStorySelectUnitInfoView::UpdateViewAsync(int season, int unitId, CancellationToken token) {
    const bool isDivided = season == 1;
    _dividedAnimation->gameObject().SetActive(isDivided);
    _unifiedAnimation->gameObject().SetActive(!isDivided);
    const auto animation = isDivided ? _dividedAnimation : _unifiedAnimation;
    TextureLoads loads = isDivided ? LoadCharacterTexturesAsync(unitId) : LoadUnitTexturesAsync(unitId);
    // The first time there is nothing to play out.
    if (_isInitialized)
        co_await animation->PlayOutAsync();
    std::vector<std::shared_ptr<Texture>> textures;
    // Awaited in order, so that each texture keeps its place among the images.
    for (auto& load : loads)
        textures.push_back(co_await load);
    // The selection may have changed or the view may be gone after the waits, so this comes before
    // any further access to members.
    if (token.IsCanceled() || !IsAlive())
        co_return;

    _isInitialized = true;
    animation->PlayIn(textures);
    const auto unit = UnitMaster::Get(unitId);
    _unitName->SetText(unit->Name);
    // Summaries start with season 1 at index 0, whereas the colours below are indexed by the unit
    // id itself. A missing summary clears the text; a missing colour leaves the previous one.
    _unitSummary->SetText(size_t(season - 1) < unit->Summaries.size() ? unit->Summaries[size_t(season - 1)] : "");
    if (size_t(unitId) < _unitSummaryBackgroundColors.size())
        _unitSummaryBackground->SetColor(_unitSummaryBackgroundColors[size_t(unitId)]);
}

UnitStorySelectUnitInfoView::TextureLoads UnitStorySelectUnitInfoView::LoadCharacterTexturesAsync(int unitId) const {
    TextureLoads loads;
    // Unknown characters are skipped, so the following ones move up by one image.
    if (size_t(unitId) < _unitCharacterIds.size())
        for (int id : _unitCharacterIds[size_t(unitId)].CharacterIds)
            if (const auto character = CharacterMaster::GetOrDefault(id))
                loads.push_back(TextureCache::Instance().GetOrLoadAsync(character->StandUpIllustPath()));
    return loads;
}

UnitStorySelectUnitInfoView::TextureLoads UnitStorySelectUnitInfoView::LoadUnitTexturesAsync(int unitId) {
    TextureLoads loads;
    loads.push_back(TextureCache::Instance().GetOrLoadAsync(Format("ondemand/unit/story_select_unit_{0}.png", unitId)));
    return loads;
}

} // namespace Zav
