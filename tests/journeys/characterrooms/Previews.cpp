/*
 * Opens two screens about single characters, the clothes of character 1 and the memories of
 * character 3. The second needs a history, so it reads four episodes through the API, loads the
 * player again and only then initialises the screen.
 */
#include "client/api/ApiClient.h"
#include "client/data/player/Player.h"
#include "client/scenes/characters/clothes/CharacterClothSelectPresenter.h"
#include "client/scenes/characters/memories/CharacterMemoryPresenter.h"
#include "shared/services/IEpisodeService.h"
#include "tests/journeys/runner/Preview.h"

namespace Zav {

PREVIEW(IlkasCostumes) {
    co_await CharacterSceneBase::LoadAsync<CharacterClothSelectPresenter>(
        std::make_shared<CharacterSceneContext>(CharacterMaster::Get(1)));
}

/// After two talks in the town. An event has led to one of them.
PREVIEW(OonasMemories) {
    return SceneManager::LoadSceneAsync<CharacterMemoryPresenter>([](CharacterMemoryPresenter& screen) -> Task<> {
        return Hold([shown = Ptr(&screen)](Held) -> Task<> {
            // The first pair spells out its type because the element type of the list is deduced
            // from it; the bare braces after it could not supply one.
            for (const auto& [category, id] : {std::pair(EpisodeCategory::Event, 101),
                                               {EpisodeCategory::Event, 102},
                                               {EpisodeCategory::Map, 1},
                                               {EpisodeCategory::Map, 6}})
                co_await ApiClient::Create<IEpisodeService>().ReadEpisodeAsync(category, id, false, 1);
            // Has to follow the reads, so that the player data loaded here can include them.
            co_await Player::InitializeAsync({});
            co_await shown->InitializeAsync(std::make_shared<CharacterSceneContext>(CharacterMaster::Get(3)));
        });
    });
}

} // namespace Zav
