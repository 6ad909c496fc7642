/*
 * Lets the player spend tickets as votes for a character, and also holds the popup for choosing
 * that character. ShowAsync builds a model of the usable tickets, ties the vote button to the
 * selected count and waits until the popup closes. The button runs VoteAsync, which asks for
 * confirmation, sends the tickets, updates the player's stocks and closes the popup. _hasVoted
 * carries the outcome from there back to the result of ShowAsync.
 */
#include "client/scenes/fanactivity/VadozaderCharacterVotePopup.h"

#include "client/api/ApiClient.h"
#include "client/api/DateTimeHelper.h"
#include "client/app/popups/ShowPopup.h"
#include "client/app/sound/EventSE.h"
#include "client/app/sound/SoundExtensions.h"
#include "client/app/textures/TextureCache.h"
#include "client/app/textures/TextureExtensions.h"
#include "client/data/live/VadozaderResourcePath.h"
#include "client/data/live/VadozaderUtility.h"
#include "client/data/player/Player.h"
#include "client/scenes/fanactivity/VadozaderVotePopups.h"
#include "client/ui/characters/CharacterUnitsPopup.h"
#include "framework/extensions/CollectionExtensions.h"
#include "shared/masters/CommonValueMaster.h"
#include "shared/services/IVadozaderService.h"

COMPONENT(Zav::VadozaderCharacterVotePopup)

namespace Zav {
namespace {

// A ticket stops being usable at the very moment of its EndDate. A BuffCharacterId of 0 fits every
// character; any other value fits that one character.
bool IsUsable(const StockMaster& ticket, int characterId) {
    return ticket.Category == StockCategory::TesselTicket && DateTimeHelper::Now() < ticket.EndDate &&
           (ticket.BuffCharacterId == 0 || ticket.BuffCharacterId == characterId);
}

} // namespace

VadozaderCharacterVotePopupModel::VadozaderCharacterVotePopupModel(int characterId) : UseItemSelectModel(0, INT_MAX) {
    for (const auto& [stockId, count] : Player::Data()->Stocks())
        if (const auto ticket = StockMaster::GetOrDefault(stockId); ticket && IsUsable(*ticket, characterId))
            _voteTicketItemModels.push_back(std::make_shared<VadozaderTicketItemModel>(stockId, count));
    std::ranges::sort(_voteTicketItemModels, {}, [](auto& model) { return model->Master->Id; });
    // Comes last, when the list of tickets is complete.
    Recalculate();
}

Task<bool> VadozaderCharacterVotePopup::ShowAsync(int characterId, int themeId) {
    // SupporterRankingThemeId stands for the character's own ranking: the theme banner is hidden,
    // and the vote is sent without a theme.
    const bool isVoteTheme = themeId != VadozaderUtility::SupporterRankingThemeId;
    SetTitle(DefinedGameTextType::VadozaderVoteCountSelect);
    _characterIcon
        ->RenderAsync(CharacterMaster::Get(characterId), VadozaderResourcePath::GetCharacterIconFilePath(characterId))
        .Forget();
    // A vote in a theme counts in both rankings.
    auto& textures = TextureCache::Instance();
    _themeRankingBannerImage->gameObject().SetActive(isVoteTheme);
    if (isVoteTheme)
        BindAsync(textures.GetOrLoadAsync(VadozaderResourcePath::GetThemeVoteBannerFilePath(themeId)),
                  *_themeRankingBannerImage)
            .Forget();
    BindAsync(textures.GetOrLoadAsync(VadozaderResourcePath::GetSupporterRankingBannerFilePath()),
              *_supporterRankingBannerImage)
        .Forget();
    // Must exist before the vote button is bound, because VoteAsync reads the selection from it.
    _model = std::make_shared<VadozaderCharacterVotePopupModel>(characterId);
    _useItemSelectView->Show(_model);
    if (_model->ItemModels().empty())
        _useItemSelectView->SetNotFoundMessage(ToText(DefinedGameTextType::VadozaderNoAvailableTesselTicketMessage));

    co_await AddCancelButtonAsync();
    const auto vote = co_await AddBottomButtonAsync(true);
    vote->SetText(ToText(DefinedGameTextType::Vote));
    AddSE(vote->Button().OnClick()).Subscribe([=, this] {
        VoteAsync(characterId, isVoteTheme ? std::optional(themeId) : std::nullopt).Forget();
    });
    // Keeps the button disabled while a recalculation gives no votes. The subscription ends with
    // the popup.
    _model->OnRecalculated().Subscribe([vote](int count) { vote->Button().SetInteractable(count > 0); }).AddTo(*this);
    co_await AskAsync({});
    // Read after the wait, so it includes a vote made while the popup was open. Closing without
    // one returns false.
    co_return _hasVoted;
}

Task<> VadozaderCharacterVotePopup::VoteAsync(int characterId, std::optional<int> themeId) {
    // A second tap while a vote is under way ends here. This must stay above the guard below, or
    // the second call would clear the flag of the first on its way out.
    if (std::exchange(_isVoting, true))
        co_return;
    // Clears the flag on every way out, including an exception, so the player can try again after
    // cancelling or a failed request.
    const Disposing finish = Disposable([this] { _isVoting = false; });
    // Tickets and count are taken before the confirmation, so what is sent matches what the player
    // agreed to.
    const OrderedMap<int, int> tickets = _model->GetUsedStocks();
    const VadozaderVoteData votes(_model->CurrentValue(), characterId, themeId);
    if (!co_await ShowPopupAsync<VadozaderVoteConfirmPopup>(votes))
        co_return;
    const auto service = ApiClient::Create<IVadozaderService>();
    const auto answer = themeId ? co_await service.ThemeVoteAsync({*themeId, characterId, tickets})
                                : co_await service.SupporterVoteAsync({characterId, tickets});
    // Without an answer, the stocks stay as they are and the popup remains open.
    if (!answer)
        co_return;
    _hasVoted = true;
    Player::UpdateStocks(answer->AfterStocks);
    SoundPlayer::SE().Play(EventSE::Vote);
    // The flag is still set while the result is shown, which blocks another vote until the popup
    // begins to hide.
    co_await ShowPopupAsync<VadozaderVoteResultPopup>(votes);
    HideAsync().Forget();
}

Task<std::optional<int>> SelectCharacterAsync(std::optional<VadozaderSelfGlobalStatusResponse> vadozaderStatus,
                                              std::optional<int> selectedCharacterId) {
    std::vector<CharacterMaster::Row> characters;
    std::map<int, std::string> points;
    for (int id : GetIntValues(CommonValueType::VadozaderAvailableCharacterIds)) {
        characters.push_back(CharacterMaster::Get(id));
        // Without a status, each character gets default point data, so the popup can still open.
        // Points of 120 read "120Pt".
        const auto own = vadozaderStatus
                             ? Zarodor::Extensions::GetOrDefault(vadozaderStatus->PlayerPointData.CharacterPoints, id)
                             : VadozaderSelfPointData();
        points[id] = Format("{0}Pt", own.Points);
    }
    const auto popup = co_await FullScreenPopupCreator::CreateAsync<CharacterUnitsPopup>();
    // Shared between this coroutine and the callback held by the popup. It starts with the present
    // selection, which is therefore the result if nothing is chosen.
    const auto chosen = std::make_shared<std::optional<int>>(selectedCharacterId);
    const auto choose = [popup, chosen](const CharacterMaster::Row& character) {
        *chosen = character->CharacterId();
        popup->HideAsync().Forget();
    };
    co_await popup->ShowAsync(std::move(characters), choose, selectedCharacterId.value_or(0), std::move(points));
    // The popup may already be gone when ShowAsync returns, and then there is nothing to wait for.
    if (popup)
        co_await popup->WaitHideAsync();
    co_return *chosen;
}

} // namespace Zav
