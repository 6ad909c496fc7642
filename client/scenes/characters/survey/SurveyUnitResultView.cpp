#include "client/scenes/characters/survey/SurveyUnitResultView.h"

#include "client/app/popups/Popup.h"
#include "client/app/sound/SoundExtensions.h"
#include "client/app/textures/TextureCache.h"
#include "client/app/textures/TextureExtensions.h"
#include "client/scenes/story/select/UnitStorySelectUnitInfoView.h"
#include "engine/core/Finally.h"
#include "framework/Config.h"
#include "framework/assetmanagement/RevisionManager.h"
#include "framework/extensions/CollectionExtensions.h"
#include "shared/masters/NavigationCardMasters.h"
#include "shared/masters/UnitMaster.h"

COMPONENT(Zav::SurveyCharacterInfoButton)
COMPONENT(Zav::SurveyUnitResultView)

namespace Zav {
namespace {

bool CanGreet(const Live2DUIChatMaster& chat, const CharacterMaster& character) {
    return std::ranges::count(chat.Character()->IdHistories, character.Id) > 0 && chat.IsEndless() &&
           std::ranges::count(chat.Categories, Live2DUIChatCategory::MenuCommon) > 0 && chat.ClothId == 0;
}

} // namespace

void SurveyCharacterInfoButton::Initialize(int characterId) {
    const auto character = CharacterMaster::Get(characterId);
    BindAsync(TextureCache::Instance().GetOrLoadAsync(character->CharacterInfoButtonImagePath()), *_buttonImage)
        .Forget();
    for (const Ptr<Button>& button : {_selfButton, _voiceButton}) {
        button->OnClick().Clear();
        AddSE(button->OnClick()).Subscribe([this, character] { PlaySoundAsync(character).Forget(); });
    }
}

Task<> SurveyCharacterInfoButton::PlaySoundAsync(CharacterMaster::Row character) {
    const int play = ++_plays;
    const std::string sheet = character->VoiceFilePath();
    co_await Zarodor::AssetManagement::RevisionManager::Instance().DownloadAsync(
        Zarodor::Config::Instance().SoundFilePath + "/" + sheet + ".acb");
    if (play != _plays)
        co_return;
    if (_voicePlayer)
        _voicePlayer->Dispose();
    _voicePlayer = std::make_unique<Zarodor::Sound::VoicePlayer>(sheet, 0);
    std::vector<Live2DUIChatMaster::Row> chats;
    for (const auto& chat : Live2DUIChatMaster::GetList())
        if (CanGreet(*chat, *character))
            chats.push_back(chat);
    if (const auto chat = Zarodor::Extensions::RandomOrDefault(chats))
        _voicePlayer->Play(chat->CueName());
}

void SurveyCharacterInfoButton::StopSound() {
    ++_plays;
    if (_voicePlayer)
        _voicePlayer->Stop();
}

void SurveyUnitResultView::Awake() { AddSE(_buttonReset->OnClick()); }

void SurveyUnitResultView::RemoveListeners() {
    for (const Ptr<Button>& button : {_buttonDecide, _leftButton, _rightButton})
        button->OnClick().Clear();
}

Task<> SurveyUnitResultView::Initialize(int surveyId, int unitId) {
    RemoveListeners();
    _currentUnit = unitId;
    AddSE(_buttonDecide->OnClick()).Subscribe([this, surveyId] { DecideAsync(surveyId).Forget(); });
    UpdateUnitAsync().Forget();
    for (const bool isAdd : {false, true})
        AddSE((isAdd ? _rightButton : _leftButton)->OnClick()).Subscribe([this, isAdd] {
            ChangeCurrentUnit(isAdd);
            UpdateUnitAsync().Forget();
        });
    gameObject().SetActive(true);
    return Done();
}

void SurveyUnitResultView::ChangeCurrentUnit(bool isAdd) {
    const auto next = [isAdd](int unit) { return (unit - 1 + (isAdd ? 1 : LastUnitId - 1)) % LastUnitId + 1; };
    int unit = next(_currentUnit);
    while (unit != _currentUnit && (unit == SkippedUnitId || !UnitMaster::GetOrDefault(unit)))
        unit = next(unit);
    _currentUnit = unit;
}

Task<> SurveyUnitResultView::UpdateUnitAsync() {
    const CancellationToken token = _updateUnitInfoViewCanceller.Token();
    const auto show = [this](bool isShown) {
        _uiGroup->SetActive(isShown);
        _logoImage->gameObject().SetActive(isShown);
        _charaInfoButtonGroup->SetActive(isShown);
    };
    StopCharacterVoices();
    show(false);
    _logoImage->SetSprite(size_t(_currentUnit) < _logoSprites.size() ? _logoSprites[size_t(_currentUnit)] : nullptr);
    co_await Finally(_unitInfoView->UpdateViewAsync(1, _currentUnit, token), [=, this] {
        if (token.IsCanceled())
            return;
        const auto& units = _unitInfoView->UnitCharacterIds();
        const std::vector<int> members =
            size_t(_currentUnit) < units.size() ? units[size_t(_currentUnit)].CharacterIds : std::vector<int>();
        for (size_t i = 0; i < _charaInfoButtons.size(); ++i) {
            _charaInfoButtons[i]->gameObject().SetActive(i < members.size());
            if (i < members.size())
                _charaInfoButtons[i]->Initialize(members[i]);
        }
        show(true);
    });
}

Task<> SurveyUnitResultView::DecideAsync(int surveyId) {
    const int unit = _currentUnit;
    if (!co_await Popup().ShowOkCancelPopupAsync(
            Format(DefinedGameTextType::UnitSurveyDecideConfirm, UnitMaster::Get(unit)->Name)))
        co_return;
    StopCharacterVoices();
    _onDecideUnitResult.Publish({surveyId, unit});
}

void SurveyUnitResultView::StopCharacterVoices() {
    for (const Ptr<SurveyCharacterInfoButton>& button : _charaInfoButtons)
        if (button)
            button->StopSound();
}

} // namespace Zav
