/*
 * Lists the stories with the current character that the player has read, by category, and replays
 * the chosen one. Choosing a category builds a list of memories, each with a closure that starts
 * its story, and gives it to the memory carousel. A click on the selected cell runs that closure
 * through PlayAsync, which hides the character first, shows it again at the end and ignores
 * further clicks in between.
 */
#include "client/scenes/characters/memories/CharacterMemoryPresenter.h"

#include "client/app/sound/SoundExtensions.h"
#include "client/data/player/Player.h"
#include "client/scenes/characters/CharacterAbstractView.h"
#include "client/scenes/story/AdvPlayer.h"
#include "client/ui/characters/UnitLive2DSelectSceneBase.h"
#include "framework/input/InputBlockController.h"
#include "shared/masters/ChapterEpisodeMasters.h"
#include "shared/masters/ConditionMaster.h"
#include "shared/masters/EpisodeMaster.h"
#include "shared/masters/EventMaster.h"
#include "shared/masters/MapMasters.h"

namespace Zav {

using Text = DefinedGameTextType;

std::vector<Zarodor::Scene::ModuleField> CharacterMemoryPresenter::GetModuleFields() {
    return JoinModuleFields({_characterModule}, CharacterSceneBase::GetModuleFields());
}

Task<> CharacterMemoryPresenter::InitializeInternalAsync() {
    _titleHeaderModule->UpdateData(Text::Character, Text::MemoryList);
    _abstractView->SetData(*_context->Character);
    AddSE(_characterSelectButton->OnClick()).Subscribe([this] { _context->ShowCharacterSelectPopup(); });
    _backgroundView->SetData(*_context->Character);
    // Without categories there is no index 0 to jump to, and the memory carousel is not filled
    // here.
    if (!_displayCategories.empty()) {
        _categoryCarousel->SetData(_displayCategories);
        // The listener is attached before the jump to index 0, so a selection change raised by the
        // jump already reaches UpdateCategory.
        _categoryCarousel->OnSelectedChanged()
            .Subscribe([this](int index) { UpdateCategory(_displayCategories.at(size_t(index))); })
            .AddTo(*this);
        _categoryCarousel->Jump(0);
    }
    return Done();
}

Task<> CharacterMemoryPresenter::FinishOpenAsync() {
    // Not awaited, so opening the screen does not wait for the character to appear.
    ShowCharacterAsync().Forget();
    co_await _characterModule->HideMessageWindowAsync();
    co_await CharacterSceneBase::FinishOpenAsync();
}

Task<> CharacterMemoryPresenter::ShowCharacterAsync() {
    return _characterModule->ShowAsync(_context->Character->Id, Live2DUIChatCategory::MenuCommon,
                                       Live2DUIPosition::Center);
}

// A category other than Sugoroku and Map gives an empty list, which clears the carousel.
void CharacterMemoryPresenter::UpdateCategory(EpisodeCategory category) {
    std::vector<CharacterMemoryModel> memories;
    if (category == EpisodeCategory::Sugoroku)
        memories = CreateSugorokuMemoryModel();
    else if (category == EpisodeCategory::Map)
        memories = CreateMapMemoryModel();
    _memoryCarousel->SetData(memories);
    // The old listener holds its own copy of the previous list. If it stayed connected, a click
    // would also start a story of the category chosen before.
    _subscription.Dispose();
    _subscription = _memoryCarousel->OnClickedSelectedCell().Subscribe([this, memories](int index) {
        if (size_t(index) < memories.size())
            PlayAsync(memories[size_t(index)]).Forget();
    });
    _subscription.AddTo(*this);
}

// The memory is passed by value, so the coroutine keeps its own callback even if the list is
// replaced while the story plays.
Task<> CharacterMemoryPresenter::PlayAsync(CharacterMemoryModel memory) {
    // The order of the two tests matters: a memory without a callback returns before _isPlaying is
    // set, as the guard that resets the flag does not exist yet.
    if (!memory.OnPlayAdv || std::exchange(_isPlaying, true))
        co_return;
    const Disposing end = Disposable([this] { // also after a failed story
        _isPlaying = false;
        if (IsAlive() && _characterModule)
            ShowCharacterAsync().Forget();
    });
    {
        // The inner braces end the block as soon as the character is hidden, so input works again
        // during the story.
        const auto block = Zarodor::Input::InputBlockController::BlockWithUsing(); // nobody leaves before the story
        co_await _characterModule->HideAsync();
    }
    co_await memory.OnPlayAdv();
}

// ---- the memories

std::vector<CharacterMemoryModel> CharacterMemoryPresenter::CreateMapMemoryModel() const {
    std::vector<CharacterMemoryModel> memories;
    for (const auto& row : MapEventMaster::GetList()) {
        // An event can have several characters, and one match with the character of this screen is
        // enough.
        const auto shows = [this](const CharacterMaster::Row& character) {
            return character->CharacterId() == _context->Character->CharacterId();
        };
        if (row->IsHiddenMemoryList || !Player::IsEpisodeRead(EpisodeCategory::Map, row->Id) ||
            std::ranges::none_of(row->Characters(), shows))
            continue;
        const Episode episode = Player::GetOrCreateEpisode(EpisodeCategory::Map, row->Id);
        auto map = MapMaster::GetOrDefault(row->MapId);
        if (!map) // the conversation is not bound to a map
            map = MapMaster::FirstOrDefault();
        // If there is no map at all, the path stays empty. Otherwise a background id of 12 gives
        // "adv/ondemand/background/bg_adv_12.jpg".
        const std::string background = map ? Format(BackgroundTexturePathFormat, map->ADVBackgroundId) : "";
        // The closure captures copies because it runs long after the loop variables are gone.
        memories.push_back({episode, GetUnlockTriggerEventName(episode), [episode, background] {
                                return AdvPlayer::PlayImmediatelyWithBackgroundAsync({episode, background},
                                                                                     {.IgnoreTermCheck = true});
                            }});
    }
    return memories;
}

std::vector<CharacterMemoryModel> CharacterMemoryPresenter::CreateSugorokuMemoryModel() const {
    std::vector<CharacterMemoryModel> memories;
    for (const auto& row : SugorokuEpisodeMaster::GetList()) {
        if (row->CharacterId != _context->Character->CharacterId() ||
            !Player::IsEpisodeRead(EpisodeCategory::Sugoroku, row->Id))
            continue;
        const Episode episode = Player::GetOrCreateEpisode(EpisodeCategory::Sugoroku, row->Id);
        // The empty subtitle makes the cell use the title labels for memories without a subtitle.
        memories.push_back({episode, "", [episode] { return AdvPlayer::PlayImmediatelyAsync(episode); }});
    }
    return memories;
}

// For a story condition, Value[0] is the episode category and Value[1] the id. Other conditions,
// and those with fewer than two values, give null.
EpisodeMaster::Row CharacterMemoryPresenter::GetUnlockTriggerEpisode(const ConditionMaster& condition) {
    if (condition.Category != ConditionCategory::Story || condition.Value.size() < 2)
        return nullptr;
    return EpisodeMaster::GetOrDefault({EpisodeCategory(condition.Value[0]), condition.Value[1]});
}

std::string CharacterMemoryPresenter::GetUnlockTriggerEventName(const Episode& episode) {
    const auto master = episode.Master();
    if (!master)
        return "";
    // The first condition that leads to an existing event episode decides the name; conditions on
    // other episode categories are passed over.
    for (const auto& condition : master->Conditions()) {
        const auto trigger = GetUnlockTriggerEpisode(*condition);
        if (!trigger || trigger->Category != EpisodeCategory::Event)
            continue;
        if (const auto eventEpisode = EventEpisodeMaster::GetOrDefault(trigger->Id))
            return eventEpisode->Event()->Name;
    }
    return "";
}

// ---- opening the screen directly, for development

class CharacterMemoryDebugStarter : public CharacterDebugStarterBase<CharacterMemoryPresenter> {};

} // namespace Zav

COMPONENT(Zav::CharacterMemoryPresenter)
COMPONENT(Zav::CharacterMemoryDebugStarter)
