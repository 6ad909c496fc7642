/*
 * Compares each character's current parameter limit with the one the caller remembered, and shows
 * the increases in one popup. ShowAsync gathers the rows and refreshes the caller's map;
 * ShowRowsAsync then builds the popup with one copy of the template cell per row and completes
 * once it is closed.
 */
#include "client/scenes/characters/chapters/ParameterLimitUnlockPopup.h"

#include "client/app/textures/TextureCache.h"
#include "client/app/textures/TextureExtensions.h"
#include "client/data/player/Player.h"
#include "client/ui/controls/Marquee.h"

COMPONENT(Zav::ParameterLimitUnlockCell)
COMPONENT(Zav::ParameterLimitUnlockPopup)

namespace Zav {

Task<> ParameterLimitUnlockCell::RenderAsync(Row row) {
    gameObject().SetActive(true);
    PlayMarquee(*_limitText, Format(DefinedGameTextType::CharacterParameterLimit, row.Character->FirstName),
                _textCanceller.Token());
    _before->SetText(row.Before);
    _after->SetText(row.After);
    return BindAsync(TextureCache::Instance().GetOrLoadAsync(row.Character->GetCharacterRankHeaderPath()), *_icon);
}

Task<> ParameterLimitUnlockPopup::ShowAsync(Limits& prevData) {
    std::vector<ParameterLimitUnlockCell::Row> rows;
    for (const auto& character : CharacterMaster::GetList()) {
        // A rank below all rows has no limit yet.
        const auto limit = Player::GetLimitParameterLevel(character->CharacterId());
        if (!limit)
            continue;
        // The exchange stores the new limit even where no row follows. A character without an
        // earlier entry yields null here, so the first comparison only sets a baseline; later,
        // level 3 to level 4 gives a row, and 4 to 4 none.
        const auto previous = std::exchange(prevData[character->CharacterId()], limit);
        if (previous && previous->Level < limit->Level)
            rows.push_back({character->LatestCharacter(), previous->EffectValueText(), limit->EffectValueText()});
    }
    return rows.empty() ? Done() : ShowRowsAsync(std::move(rows));
}

Task<> ParameterLimitUnlockPopup::ShowRowsAsync(std::vector<ParameterLimitUnlockCell::Row> rows) {
    const auto popup = co_await PopupCreator::CreateAsync<ParameterLimitUnlockPopup>();
    popup->SetTitle(DefinedGameTextType::ParameterLimitUnlock);
    for (const auto& row : rows)
        Copy(*popup->_cellBase, popup->_cellBase->transform().Parent()).RenderAsync(row).Forget();
    // The template goes only after the loop, which copies it for each row.
    popup->_cellBase->gameObject().Destroy();
    co_await popup->AddCloseButtonAsync();
    co_await popup->ShowAsync();
    co_await popup->WaitHideAsync();
}

} // namespace Zav
