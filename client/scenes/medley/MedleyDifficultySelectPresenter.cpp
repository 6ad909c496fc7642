/*
 * Opens and runs the screen where each song of a medley gets its difficulty. Load turns song ids
 * into models from the saved selection and passes them with the start info to InitializeAsync,
 * which refreshes them, shows the club if there is one, and hands them to the selector. The decide
 * button writes the chosen charts into the same start info and opens deck selection with it, so
 * that one object carries the state between screens. A debug starter enters the same path with
 * random songs.
 */
#include "client/scenes/medley/MedleyDifficultySelectPresenter.h"

#include "client/api/DateTimeHelper.h"
#include "client/app/ZavDebugStarter.h"
#include "client/app/screens/OpenScreen.h"
#include "client/app/sound/MusicPreview.h"
#include "client/app/sound/SoundExtensions.h"
#include "client/data/live/LiveStartInfo.h"
#include "client/data/music/MusicSelectSaveData.h"
#include "client/data/player/Player.h"
#include "client/live/prelive/deckselect/LiveDeckSelectPresenter.h"
#include "client/ui/club/ClubItemListPopUp.h"
#include "client/ui/modules/ClubBackgroundModule.h"
#include "client/ui/music/MedleyChartDifficultySelector.h"
#include "client/ui/profile/ProfileView.h"
#include "engine/core/Random.h"
#include "framework/extensions/StringExtensions.h"
#include "shared/live/LiveConsts.h"

namespace Zav {
namespace {

MedleyDifficultySelectPresenter::Models CreateModels(const std::vector<int>& musicIds) {
    MedleyDifficultySelectPresenter::Models models;
    // The models are held by shared pointers, so when InitializeAsync rebuilds one in place, each
    // holder of it sees the new content.
    for (DifficultySelectModel& model : MusicSelectSaveData::Load().CreateDifficultySelectModels(musicIds))
        models.push_back(std::make_shared<DifficultySelectModel>(std::move(model)));
    return models;
}

} // namespace

class MedleyDifficultySelectDebugStarter : public ZavDebugStarter<MedleyDifficultySelectPresenter> {
    Task<> InitializeAsync(MedleyDifficultySelectPresenter& screen) override {
        std::vector<int> musicIds;
        for (const auto& chart : ChartMaster::GetList())
            musicIds.push_back(chart->Music()->Id);
        Random::Shared().Shuffle(musicIds);
        // With fewer charts than places, all are used. Growing the list instead would add ids of
        // 0.
        musicIds.resize(std::min<size_t>(musicIds.size(), LiveConsts::MedleyMusicCount));
        return screen.InitializeForDebugStarterAsync(std::make_shared<LiveStartInfo>(), CreateModels(musicIds));
    }
};

} // namespace Zav

COMPONENT(Zav::MedleyDifficultySelectClubInfo)
COMPONENT(Zav::MedleyDifficultySelectPresenter)
COMPONENT(Zav::MedleyDifficultySelectDebugStarter)

namespace Zav {

void MedleyDifficultySelectPresenter::Load(std::vector<int> musicIds, std::shared_ptr<LiveStartInfo> startInfo) {
    // The code after this reads the start info without checking it.
    if (!startInfo)
        startInfo = std::make_shared<LiveStartInfo>();
    OpenScreenAsync<MedleyDifficultySelectPresenter>(startInfo, CreateModels(musicIds)).Forget();
}

Task<> MedleyDifficultySelectPresenter::InitializeAsync(std::shared_ptr<LiveStartInfo> startInfo, Models models) {
    const bool isEvent = startInfo->SetlistMaster != nullptr;
    for (const auto& model : models) { // its records may have changed since the screen was first opened
        // Song and difficulty are enough to rebuild the model, and the player's difficulty is
        // kept. The new model is complete before the assignment replaces the one these values are
        // read from.
        const auto& chart = model->ChartModel()->Master;
        *model = DifficultySelectModel(chart->MusicPrimaryKey, chart->Difficulty);
    }
    // With an owner, the club room is drawn behind the screen, so the usual background is left
    // out.
    _backgroundMode = startInfo->DJBoothOwnerProfile ? BackgroundModule::Mode::None : BackgroundModule::Mode::Live;
    co_await _clubView->SetDataAsync(startInfo);
    _titleHeaderModule->UpdateData(DefinedGameTextType::MedleyLive, DefinedGameTextType::DifficultySelect);
    co_await _selector->InitializeAsync(models, isEvent);
    // One song outside its term is enough to disable the button. The check is told whether this is
    // an event, which is the case when the start info has a setlist.
    _decideButton->SetInteractable(std::ranges::all_of(models, [isEvent](const auto& model) {
        return model->ChartModel()->Master->Music()->IsValidTermForceShow(isEvent, DateTimeHelper::Now());
    }));
    AddSE(_decideButton->OnClick()).Subscribe([this, startInfo] {
        // Read at the moment of the click, so the last choice of difficulties counts.
        startInfo->Charts = _selector->CurrentSelectModels();
        OpenScreenAsync<LiveDeckSelectPresenter>(startInfo).Forget();
    });
}

Task<> MedleyDifficultySelectPresenter::FinishOpenAsync() {
    // Needs at least one song, since at(0) throws on an empty list. The token ties the preview to
    // the life of the screen.
    PlayPreviewAsync(_selector->CurrentSelectModels().at(0)->Master->Music(), DestroyToken()).Forget();
    return StandardSceneBase::FinishOpenAsync();
}

// ---- the club

Task<> MedleyDifficultySelectClubInfo::SetDataAsync(std::shared_ptr<LiveStartInfo> startInfo) {
    const auto owner = startInfo->DJBoothOwnerProfile;
    // A medley that does not come from a club leaves this view untouched.
    if (!owner)
        co_return;
    const bool isOwn = owner->Id == Player::Data()->Profile->Id;
    std::vector<int> clothIds;
    // The player's own choice of clothes applies only in their own club. For another owner an
    // empty map is passed, so those choices cannot appear on the owner's cards.
    for (const auto& card : startInfo->ClubCards)
        clothIds.push_back(
            card->Master()->GetClothCardId(isOwn ? Player::Data()->CharacterClothes : OrderedMap<int, int>()));
    const auto room = co_await ClubBackgroundModule::GetInstanceAsync();
    co_await room->SetAsync(std::move(clothIds), startInfo->Club());
    _clubCamera->gameObject().SetActive(true);
    // The condition holds for each item in another player's club, but in the player's own club
    // only for items marked as always animated.
    room->ToggleEffectAll([isOwn](const ClubItemObject& item) { return !isOwn || item.IsAlwaysAnimate; });
    // The owner's profile and the two buttons are for visitors; in their own club the player sees
    // just the room.
    if (isOwn)
        co_return;

    gameObject().SetActive(true);
    _profile->SetData(*owner);
    AddSE(_liveViewButton->OnClick()).Subscribe([room, camera = _clubCamera] {
        room->CheckClubAsync(camera->transform()).Forget();
    });
    AddSE(_itemListButton->OnClick()).Subscribe([owner, items = startInfo->Club()->Items] {
        ClubItemListPopUp::ShowItemsAsync(
            Format(DefinedGameTextType::ClubItemList, Zarodor::Extensions::UnableRichText(owner->Nickname)), items)
            .Forget();
    });
}

} // namespace Zav
