/*
 * Turns ratings by chart into models and shows them in a popup with a fixed set of slots. The
 * popup sorts its own copy of the models and hands each slot a pointer, or null where no chart is
 * left. A slot then shows either its chart or its cover.
 */
#include "client/scenes/profile/records/RatedSongs.h"

#include "client/api/DateTimeHelper.h"
#include "client/app/extensions/TextElementExtensions.h"
#include "client/app/textures/TextureCache.h"
#include "client/app/textures/TextureExtensions.h"
#include "client/ui/controls/Marquee.h"
#include "client/ui/music/DifficultyLabel.h"
#include "client/ui/music/MusicSelectParts.h"

COMPONENT(Zav::UserRatingGridCell)
COMPONENT(Zav::MusicRatingInfoCell)
COMPONENT(Zav::TopMusicRatingListPopup)

namespace Zav {

std::vector<UserRatingModel> GetRatedSongs(const OrderedMap<int, int>& ratings) {
    std::vector<UserRatingModel> models;
    for (const auto& [chartId, rating] : ratings)
        if (const auto chart = rating > 0 ? ChartMaster::GetOrDefault(chartId) : nullptr)
            models.push_back({.Chart = chart, .Rating = rating});
    return models;
}

void UserRatingGridCell::UpdateData(const UserRatingModel& model) {
    const auto music = model.Chart->Music();
    // The marquee and the loading of the jacket share one token, so they are cancelled together.
    const CancellationToken token = _canceller.Token();
    PlayMarquee(*_musicName, music->Name, token);
    _level->SetText(model.Chart->LevelText());
    BindAsync(TextureCache::Instance().GetOrLoadAsync(music->GetTexturePath(DateTimeHelper::Now())), *_jacketImage,
              token)
        .Forget();
    _categoryLabel->Show(music->Category);
    _difficultyLabel->SetData(int(model.Chart->Difficulty));
    SetInt(*_userRating, model.Rating);
}

void MusicRatingInfoCell::SetData(const UserRatingModel* model) {
    // Exactly one of the two objects is visible, so a slot that is reused for null does not keep
    // showing its old chart.
    _displayRootObject->gameObject().SetActive(model != nullptr);
    _coverObject->SetActive(model == nullptr);
    if (model)
        _displayRootObject->UpdateData(*model);
}

Task<> TopMusicRatingListPopup::ShowAsync(std::vector<UserRatingModel> models) {
    SetTitle(DefinedGameTextType::Rating);
    // Charts with equal ratings keep the order in which they were passed.
    std::ranges::stable_sort(models, std::greater(), &UserRatingModel::Rating);
    // With 3 models and 5 slots, the last 2 slots get null; models beyond the last slot are not
    // shown. The pointers lead into the local vector, so a slot must not keep them.
    for (size_t i = 0; i < _musicRatingCells.size(); ++i)
        _musicRatingCells[i]->SetData(i < models.size() ? &models[i] : nullptr);
    co_await AddCloseButtonAsync();
    co_await ShowAsync();
}

} // namespace Zav
