/*
 * Keeps the player's record of each story episode: opening it, reading it, and the choices made in
 * it. `Read` checks access, marks the episode as read, gives its rewards the first time and emits
 * `EpisodeRead` for other features. `Unlock` opens episodes that come as rewards or whose event is
 * over, and `Read` then asks for neither term nor conditions if `IsOpenTo` accepts them. Choices
 * are stored apart from the records, in `StoryChoices`.
 */
#include "localserver/features/story/Episodes.h"

#include "localserver/features/events/EventFeature.h"
#include "localserver/game/Economy.h"
#include "localserver/game/Feature.h"
#include "shared/masters/ChapterEpisodeMasters.h"
#include "shared/masters/CharacterMaster.h"
#include "shared/masters/ConditionMaster.h"
#include "shared/masters/EpisodeMaster.h"
#include "shared/masters/EventMaster.h"
#include "shared/masters/JukeboxMaster.h"
#include "shared/masters/RewardMaster.h"
#include "shared/masters/Term.h"
#include "shared/masters/UnitMaster.h"
#include "shared/masters/UserExpMaster.h"
#include "shared/services/IEpisodeService.h"

namespace LocalServer {

// Searches by category and id together, since the same id can occur in several categories.
Episode& GetEpisode(Player& player, EpisodeCategory category, int id) {
    auto& episodes = player.data.Episodes;
    const auto found = std::ranges::find_if(episodes, [&](auto& it) { return it.Category == category && it.Id == id; });
    return found != episodes.end() ? *found : episodes.emplace_back(Episode{category, id});
}

namespace {

struct StoryChoices {
    static constexpr std::string_view Key = "StoryChoices";
    // Limits one request, not what is stored over time.
    static constexpr size_t MaxPerCall = 100;

    // The innermost set keeps an option once, however often the player picks it.
    std::map<int, std::map<int, std::set<int>>> options; ///< by episode and question

    FIELDS(options)
};

/// A talk in the town gives experience to the player, and to the units of those who take part.
void GiveTalkExperience(Player& player, const EpisodeMaster& talk, EpisodeResponse& response) {
    const Economy& economy = player.world.Settings<Economy>();
    Level& user = player.data.Profile->Level;
    // Kept because `AddExperience` changes the level in place, and the recovery below needs both
    // ends. A rise from 5 to 7 asks for the voltage of 5 to 7 in one step.
    const int oldLevel = user.Value;
    AddExperience(user, economy.UserExp, UserExpMaster::LevelToExp);
    response.ModifiedUserLevel = user;
    if (user.Value > oldLevel)
        player.RestoreStamina(StaminaCategory::Voltage, UserExpMaster::GetRecoveryVoltage(oldLevel, user.Value));

    for (const int characterId : talk.EpisodeCharacters)
        if (const auto character = CharacterMaster::GetOrDefault(characterId)) {
            // The reference points to the stored level. If two characters share a latest unit,
            // that unit gains experience twice, and the response shows the level after the second
            // gain.
            Level& unit = player.data.UnitLevels[character->LatestUnit()->Id];
            AddExperience(unit, economy.UnitExp, UnitExpMaster::LevelToExp);
            response.Units[character->LatestUnit()->Id] = unit;
        }
}

EpisodeResponse Read(Player& player, EpisodeCategory category, int id, bool /*isSkipped*/, int /*readPage*/) {
    const auto master = EpisodeMaster::Get({category, id});
    // Term and conditions matter only for an episode that is not open yet. One that is open can be
    // read again after its term has ended.
    if (!IsOpenTo(player.data, category, id)) {
        Require(IsValidTerm(*master, player.now), ApiStatusCode::TermsNotValid);
        // The deck of the last live is not known here; other conditions are.
        const int points = GetStoryPoints(player, category, id);
        // A condition on a card counts as met. All others must hold, with the story points as
        // their score.
        Require(std::ranges::all_of(master->Conditions(), [&](const auto& condition) {
            return condition->Category == ConditionCategory::CardId || condition->IsSatisfied(player.data, points);
        }));
    }

    Episode& episode = GetEpisode(player, category, id);
    // The exchange stores the new status and hands back the old one, so the same line marks the
    // episode and tells whether this is the first reading. A second call finds `ReadCompleted` and
    // gives no rewards.
    const bool isFirstTime =
        std::exchange(episode.Status, EpisodeStatus::ReadCompleted) != EpisodeStatus::ReadCompleted;
    EpisodeResponse response{.Episode = episode};
    if (isFirstTime) {
        for (const auto& row : master->Rewards())
            response.ShowRewards.push_back(ToReward(*row));
        response.Inventory = player.GiveOrSend(response.ShowRewards, master->Title);
        if (category == EpisodeCategory::Map)
            GiveTalkExperience(player, *master, response);
    }
    // Emitted on repeated readings too, so listeners must look at `isFirstTime`. The staminas are
    // copied afterwards, so they include a recovery from a level gained above and whatever a
    // listener changed.
    player.Emit(EpisodeRead{category, id, isFirstTime});
    response.Staminas = player.data.Staminas;
    return response;
}

void Unlock(Player& player, EpisodeCategory category, int id) {
    Episode& episode = GetEpisode(player, category, id);
    // The larger status wins, so granting an episode again does not lower one that ranks above
    // `Unlocked`.
    episode.Status = std::max(episode.Status, EpisodeStatus::Unlocked);
}

/// All events of the last round are over, so their stories were released. Their dates have moved, but the stories stay.
void KeepReleasedStories(Player& player, const CycleBegan& cycle) {
    for (const auto& story : EventEpisodeMaster::GetList())
        if (const auto event = EventMaster::GetOrDefault(story->EventId); event && cycle.Restarts(*event))
            Unlock(player, EpisodeCategory::Event, story->Id);
}

OrderedMap<int, std::vector<int>> GetChoices(Player& player, int episodeId) {
    OrderedMap<int, std::vector<int>> choices;
    const auto& stored = player.State<StoryChoices>().options;
    // Uses `find` rather than `[]`, so asking about an episode without choices adds no empty
    // entry.
    if (const auto found = stored.find(episodeId); found != stored.end())
        for (const auto& [question, options] : found->second)
            choices[question].assign(options.begin(), options.end());
    return choices;
}

void AddChoices(Player& player, EpisodeCategory category, int episodeId, std::vector<EpisodeSelectionHistory> choices) {
    // Checked before the loop, so a request with an unknown episode or with 101 choices stores
    // none of them.
    Require(EpisodeMaster::GetOrDefault({category, episodeId}) && choices.size() <= StoryChoices::MaxPerCall);
    for (const auto& choice : choices)
        player.State<StoryChoices>().options[episodeId][choice.QuestionId].insert(choice.OptionId);
}

} // namespace

FEATURE(Episodes) {
    feature.Answer(&IEpisodeService::ReadEpisodeAsync, Read);
    feature.Answer(&IEpisodeService::GetEpisodeSelectionHistoriesAsync, GetChoices);
    feature.Answer(&IEpisodeService::AddEpisodeSelectionHistoryAsync, AddChoices);
    feature.On<VeteranPrepared>([](Player& player, const VeteranPrepared&) {
        // All dramas but the last, so that the list has both kinds.
        auto& owned = player.data.Inventory.AudioDramas;
        for (const auto& drama : AudioDramaMaster::GetList())
            owned.insert(drama->Id);
        if (!owned.empty())
            owned.erase(*owned.rbegin());
    });
    // Listens to the reward itself, so an episode is unlocked no matter which feature gave it.
    feature.On<RewardGained>([](Player& player, const RewardGained& gained) {
        if (gained.reward.Category == RewardCategory::Episode)
            Unlock(player, gained.reward.EpisodeCategory, gained.reward.Id);
    });
    feature.On<CycleBegan>(KeepReleasedStories);
}

} // namespace LocalServer
