/*
 * Fills the labels and jackets for a song or medley, plays the animation once and destroys its own
 * object. Texts are set at once, but the animation starts only after the jackets have loaded. A
 * medley shows a row of jackets and no unit name, a single song one large jacket.
 */
#include "client/live/stage/intro/LiveMusicInfoAnimation.h"

#include "client/api/DateTimeHelper.h"
#include "client/app/textures/TextureCache.h"
#include "client/app/textures/TextureExtensions.h"
#include "client/data/live/LiveMode.h"
#include "engine/core/Text.h"
#include "framework/extensions/StringExtensions.h"
#include "shared/masters/UnitMaster.h"

COMPONENT(Zav::LiveMusicInfoAnimation)

namespace Zav {

Task<> LiveMusicInfoAnimation::PlayAsync(std::shared_ptr<const LiveStartInfo> info, std::string passiveData) {
    // Taken before the first wait. If the object is destroyed while the jackets load, the check
    // after the wait throws before any member is used.
    const CancellationToken token = DestroyToken();
    auto show = [](Label& label, const std::string& text) {
        // An empty text hides the whole label object, not just its letters.
        label.gameObject().SetActive(!text.empty());
        label.SetText(text);
    };
    auto music = info->Charts.front()->Master->Music();
    // Some modes replace the song's data for a period, hence the current time. The unit name below
    // comes from the replaced data.
    if (info->Mode().GetRules(*info).UsesOverwriteData)
        music = music->GetOverwriteData(DateTimeHelper::Now());
    const auto [title, authors] = info->GetMusicInfo();
    ShowTitle(title);
    show(*_unitName, info->IsMedley() ? "" : GetUnitName(*music));
    show(*_author, authors);
    show(*_passiveText, passiveData);

    _musicJacket->gameObject().SetActive(!info->IsMedley());
    // A medley of three songs shows jackets 0 to 2 and hides the fourth; a single song hides them
    // all.
    for (size_t i = 0; i < _medleyMusicJackets.size(); ++i)
        _medleyMusicJackets[i]->gameObject().SetActive(info->IsMedley() && i < info->Charts.size());
    co_await LoadJacketsAsync(info);
    token.ThrowIfCanceled();

    _songNameAnimation->Play();
    co_await _songNameAnimation->WaitUntilStopped(token);
    gameObject().Destroy();
}

std::string LiveMusicInfoAnimation::GetUnitName(const MusicMaster& master) {
    constexpr int GuestUnits[] = {30, 50}; // placeholders for guest units; the song names the actual one
    const auto unit = master.Unit();
    // The missing unit is tested first, because the other cases read from it.
    return !unit ? "" : std::ranges::count(GuestUnits, unit->Id) ? master.SpecialUnitName : unit->Name;
}

/// Colours the first character of the title. Tags are disabled, because players can write titles too.
void LiveMusicInfoAnimation::ShowTitle(std::string_view title) {
    bool isLatin = true;
    // One character above U+00FF is enough to choose the other label: "é" (U+00E9) still counts as
    // Latin, "あ" (U+3042) does not. An empty title counts as Latin.
    for (std::string_view rest = title; !rest.empty();)
        isLatin &= TakeCharacter(rest) <= 0xFF;
    for (size_t i = 0; i < _musicNames.size(); ++i)
        _musicNames[i]->gameObject().SetActive(i == size_t(isLatin));
    // The first character stays outside the colour tag and so keeps the label's own colour; the
    // rest turns white.
    _musicNames.at(size_t(isLatin))
        ->SetText(Substring(title, 0, 1) + "<color=white>" + Zarodor::Extensions::UnableRichText(Substring(title, 1)));
}

// This is no coroutine: it collects the tasks and returns before they complete. The lambda may
// capture locals by reference only because it is not used after that.
Task<> LiveMusicInfoAnimation::LoadJacketsAsync(std::shared_ptr<const LiveStartInfo> info) {
    std::vector<Task<>> loads;
    auto load = [&](RawImage& image, const ChartModel& chart, bool useOverwrite) {
        const std::string path = chart.Master->Music()->GetTexturePath(DateTimeHelper::Now(), false, useOverwrite);
        loads.push_back(BindAsync(TextureCache::Instance().GetOrLoadAsync(path), image, DestroyToken()));
    };
    // The smaller count limits the loop, so songs without a jacket image are left out.
    if (info->IsMedley())
        for (size_t i = 0; i < std::min(info->Charts.size(), _medleyMusicJackets.size()); ++i)
            load(*_medleyMusicJackets[i], *info->Charts[i], false);
    else
        load(*_musicJacket, *info->Charts.front(), info->Mode().GetRules(*info).UsesOverwriteData);
    return WhenAll(std::move(loads));
}

} // namespace Zav
