/*
 * Shows live popups and screens with sample data, and changes a song that is already being played.
 * LiveFever, SongLeaves and Touches look up objects of the running live through Scenes::Find, so
 * they need a loaded live scene and act on it in place. The others build their own data and can be
 * opened without a song.
 */
#include "client/api/DateTimeHelper.h"
#include "client/data/live/LiveStartInfo.h"
#include "client/live/flow/LiveMainPresenter.h"
#include "client/live/multi/MultiConnectionHolderModule.h"
#include "client/live/play/InputManager.h"
#include "client/live/play/TouchView.h"
#include "client/live/prelive/eventstock/EventStockSelectPopup.h"
#include "client/live/results/LiveAutoLoopIntervalPresenter.h"
#include "client/live/results/LiveResultData.h"
#include "client/live/stage/fever/FeverView.h"
#include "client/ui/decks/bonus/SpecificBonusCardPopup.h"
#include "engine/core/Scene.h"
#include "engine/scene/Template.h"
#include "shared/masters/ChartMaster.h"
#include "shared/masters/MusicMaster.h"
#include "shared/masters/TowerMaster.h"
#include "tests/journeys/runner/Preview.h"

namespace Zav {

PREVIEW(LiveAutoLoopInterval) {
    return LiveResultPresenterBase::LoadAsync<LiveAutoLoopIntervalPresenter>(LiveResultData::CreateMock());
}

/// Gives the running song a fever, with three other players whose gauges are always full in time.
PREVIEW(LiveFever) {
    const Ptr<MultiConnectionHolderModule> room =
        GameObject::Create("Room").AddComponent<MultiConnectionHolderModule>();
    // Four users with ids 0 to 3: the player and the three others.
    for (int64_t id = 0; id < 4; ++id)
        room->Users.push_back({.Id = id});
    // The view may still be switched off, so the search passes true and the object is then turned
    // on.
    Scenes::Find<LiveMainPresenter>()->GetComponentInChildren<FeverView>(true)->gameObject().SetActive(true);
    const auto fever = Scenes::Find<FeverManager>();
    fever->SetHolder(room);
    // Plays the part of the server: once the player's gauge is full, it reports each of the four
    // users as ready and then all of them together. The room is captured by value because this
    // function returns long before the event comes, and AddTo ties the subscription to the room.
    fever->OnFilled()
        .Subscribe([room] {
            // A message is recognized by the hash of its method name, so the strings below must
            // match the receiver's names to the letter. The arguments are packed to fit each
            // method: one 64-bit user id for the first, none for the second.
            const auto tell = [&](std::string_view event, std::string arguments) {
                room->Receiver->Receive({.MethodId = FNV1A32::GetHashCode(event), .Body = std::move(arguments)});
            };
            for (const RoomUser& user : room->Users)
                tell("OnReceiveFeverAvailable", PackArguments<int64_t>(user.Id));
            tell("OnAllUserFeverAvailable", PackArguments());
        })
        .AddTo(*room);
    return Done();
}

/// The running song leaves the game.
PREVIEW(SongLeaves) {
    // Master rows are handed out as const, hence the cast. Moving the end date to the present is
    // what makes each song of the running live count as gone.
    for (const auto& chart : Scenes::Find<LiveMainPresenter>()->StartInfo()->Charts)
        std::const_pointer_cast<MusicMaster>(chart->Master->Music())->EndDate = DateTimeHelper::Now();
    return Done();
}

/// Shows the fingers of whoever plays the running song.
PREVIEW(Touches) {
    const auto finger = co_await Template::LoadAsync<TouchView>("live/TouchView");
    const auto input = Scenes::Find<InputManager>();
    const Fields fields = FieldsOf(*input);
    // Reaches the manager's list of views through its field table, by name. Renaming the field
    // breaks the lookup, and the type in the cast must equal the declared one, because a
    // static_cast does not check it.
    auto& views = *static_cast<std::vector<Ptr<TouchView>>*>(fields.MutableValue(*fields.table.Find("touchViews")));
    // Only fills up what is missing: views already there are kept, and a second run adds none.
    while (views.size() < TouchInput::UsualFingers)
        views.emplace_back(finger->Instantiate<TouchView>(&input->transform()));
}

PREVIEW(EventStockSelectPopup) {
    const auto popup = co_await PopupCreator::CreateAsync<EventStockSelectPopup>();
    co_await popup->ShowAsync(StockMaster::Get(101), 5);
}

PREVIEW(SpecificBonusCardPopup) {
    auto bonus = std::make_shared<TowerMaster>();
    // Takes the first three cards of the master. Their ids add up in the list, but the character
    // list is replaced on each pass, so it ends with the third card's character alone.
    for (const auto& card : CardMaster::GetList())
        if (bonus->BonusCardIds.size() < 3) {
            bonus->BonusCardIds.push_back(card->Id);
            bonus->SpecificBonusCharacterIds = {card->CharacterId};
        }
    bonus->CharacterMatchParameterBonusId = 1;
    bonus->CardMatchParameterBonusIds = {2};
    const auto popup = co_await PopupCreator::CreateAsync<SpecificBonusCardPopup>();
    popup->SetTitle("Fog on the line"); // as a medley's set list is named
    co_await popup->ShowAsync(bonus);
}

} // namespace Zav
