#include "client/scenes/characters/survey/SurveyCharacterResultView.h"

#include "client/api/DateTimeHelper.h"
#include "client/app/extensions/UIEventExtensions.h"
#include "client/app/sound/SoundExtensions.h"
#include "client/app/textures/CardTextures.h"
#include "client/app/textures/TextureCache.h"
#include "client/app/textures/TextureExtensions.h"
#include "client/scenes/characters/CharacterProfilePresenter.h"
#include "client/scenes/characters/survey/SurveyCharacterAnimator.h"
#include "client/scenes/gacha/performance/GachaAnimationModel.h"
#include "client/scenes/gacha/performance/reveal/CardGetAnimator.h"
#include "client/scenes/story/AdvPlayer.h"
#include "client/ui/characters/CharacterUnitsPopup.h"
#include "client/ui/download/DownloadModule.h"
#include "framework/assetmanagement/bundles/AssetBundleAssetLoader.h"
#include "shared/masters/CardMaster.h"
#include "shared/masters/ChapterEpisodeMasters.h"
#include "shared/masters/UnitMaster.h"

COMPONENT(Zav::SurveyCharacterResultView)

namespace Zav {
namespace {

using Zarodor::AssetManagement::RevisionManager;

/// Loads an illustration of the character, which is the same for all cards of the character.
Task<std::shared_ptr<Texture>> LoadIllustrationAsync(CardMaster::Row result) {
    constexpr int PortraitRarityId = 2;
    Card card;
    card.Id = result->Id;
    for (const auto& row : CardMaster::GetList())
        if (row->CharacterId == result->CharacterId && row->RarityId == PortraitRarityId) {
            card.Id = row->Id;
            break;
        }
    co_return co_await LoadTransparentImageAsync(card);
}

Task<> LoadCardAsync(Card card, Ptr<RawImage> image) {
    co_await BindAsync(LoadCardImageAsync(card), *image);
    AdjustCardIllustFullScreenPosition(card, image->rect());
}

} // namespace

void SurveyCharacterResultView::Initialize(Ptr<SurveyCharacterAnimator> animator) {
    _animator = std::move(animator);
    for (const auto& button :
         {_buttonProfile, _buttonIntroduction, _buttonDecide, _buttonChangeCharacter, _buttonReset})
        AddSE(button->OnClick());
    _buttonProfile->OnClick().Subscribe([this] {
        SceneManager::LoadSceneAsync<CharacterProfilePresenter>([context = _profileContext](
                                                                    CharacterProfilePresenter& screen) {
            screen.DisableHeaders();
            return screen.InitializeAsync(context);
        }).Forget();
    });
    _buttonIntroduction->OnClick().Subscribe([this] { PlayIntroduction(); });
    _buttonDecide->OnClick().Subscribe([this] { _onDecideResult.Publish(_resultId); });
}

Task<> SurveyCharacterResultView::RenderAsync(int resultId) {
    const auto master = CardMaster::GetOrDefault(resultId);
    if (!master)
        throw Error(Format("the result of the survey is the unknown card {0}", resultId));
    _resultId = resultId;
    _model = std::make_shared<GachaAnimationModel>(resultId, false, false);
    co_await Zarodor::AssetManagement::AssetBundleAssetLoader::Instance()->UpdateListAsync();
    co_await DownloadModule::DownloadAsync(
        RevisionManager::Instance().GetNeedsDownloadFiles(_model->GetDownloadPaths()), {.ShowUI = false});
    const auto character = master->Character();
    _profileContext = std::make_shared<CharacterSceneContext>(character);
    _textMessage->SetText(master->GachaMessage);
    co_await BindAsync(LoadIllustrationAsync(master), *_characterIllust);

    Card card;
    card.Id = resultId;
    card.IllustType = CardIllustType::LimitBreak;
    const auto load = [](const std::string& path, const Ptr<RawImage>& image) {
        return BindAsync(TextureCache::Instance().GetOrLoadAsync(ImagePath + path), *image);
    };
    const int unitId = character->LatestUnit()->Id;
    std::vector<Task<>> loads;
    loads.push_back(_model->LoadAsync());
    loads.push_back(LoadCardAsync(card, _cardIllust));
    loads.push_back(load(Format("/character_name/survey_character_{0}.png", character->Id), _characterName));
    loads.push_back(load(Format("/unit_name/survey_character_unit_{0}.png", unitId), _unitName));
    for (const Ptr<RawImage>& background : _unitBackgroundNames)
        loads.push_back(load(Format("/background/survey_character_unit_background_{0}.png", unitId), background));
    co_await WhenAll(std::move(loads));
}

Task<> SurveyCharacterResultView::ShowAsync() { return _animator->ShowResultAsync(_model->Acb()); }

Task<> SurveyCharacterResultView::HideAsync(bool isRestartQuestion) {
    co_await _animator->ChangeCharacterAsync();
    if (isRestartQuestion)
        co_await _animator->RestartQuestionAsync();
}

Task<> SurveyCharacterResultView::PlayCardGetAnimationAsync(bool isNew) {
    _model->UpdateNewFlag(isNew);
    return _cardAnimator->PlayAsync(_model, _canceller.Token());
}

Task<std::optional<int>> SurveyCharacterResultView::ShowCharacterSelectPopupAsync(std::vector<int> resultIds) {
    struct Choice {
        OrderedMap<int, int> results; ///< by character
        std::optional<int> chosen;
        bool isOver = false;
    };
    const auto choice = std::make_shared<Choice>();
    std::vector<CharacterMaster::Row> characters;
    for (const int id : resultIds)
        if (const auto card = CardMaster::GetOrDefault(id)) {
            const int characterId = card->Character()->CharacterId();
            if (!choice->results.contains(characterId))
                characters.push_back(CharacterMaster::Get(characterId));
            choice->results[characterId] = id;
        }
    const auto popup = co_await FullScreenPopupCreator::CreateAsync<CharacterUnitsPopup>();
    popup->OnClose().Subscribe([choice] { choice->isOver = true; });
    popup
        ->ShowAsync(
            characters,
            [choice, popup](const CharacterMaster::Row& character) {
                if (choice->isOver)
                    return;
                const auto result = choice->results.find(character->CharacterId());
                if (result != choice->results.end())
                    choice->chosen = result->second;
                choice->isOver = true;
                popup->HideAsync().Forget();
            },
            _profileContext->Character->Id)
        .Forget();
    co_await Until([choice, popup] { return choice->isOver || !popup; }, DestroyToken());
    co_return choice->chosen;
}

void SurveyCharacterResultView::PlayIntroduction() {
    for (const auto& row :
         CharacterEpisodeMaster::GetList(_profileContext->Character->IdHistories, DateTimeHelper::Now()))
        if (row->IsFirstChapter()) {
            const auto [category, id] = row->EpisodeKey();
            AdvPlayer::PlayWithConfirmPopupAsync({{category, id, EpisodeStatus::ReadCompleted}},
                                                 {.SkipCompleteReadingRequest = true})
                .Forget();
            return;
        }
}

} // namespace Zav
