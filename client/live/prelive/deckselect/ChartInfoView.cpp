/*
 * Fills one of two panels, for a single chart or for several, from the live's start data and the
 * run that its mode reports. `SetData` picks the panel and stores the start data, which the other
 * methods then read. `UpdateEventMedleySpecificView` does nothing until that has happened.
 */
#include "client/live/prelive/deckselect/ChartInfoView.h"

#include "client/api/DateTimeHelper.h"
#include "client/app/textures/TextureCache.h"
#include "client/app/textures/TextureExtensions.h"
#include "client/data/live/LiveMode.h"
#include "client/ui/controls/Marquee.h"
#include "engine/core/Text.h"
#include "shared/DefinedGameTextType.h"
#include "shared/masters/EventMedleySetlistMaster.h"

COMPONENT(Zav::ChartInfoView)

namespace Zav {

void ChartInfoView::SetData(std::shared_ptr<const LiveStartInfo> startInfo) {
    _startInfo = std::move(startInfo);
    const LiveStartInfo& live = *_startInfo;
    const std::vector<LiveRunSong> run = live.Mode().GetRun(live);
    // A finished run counts as a summary only if its second song was reached. A run of four songs
    // that ended during the first is therefore shown as a single chart, unless the live is a
    // medley.
    const bool isGradeSummary = live.Mode().IsRunOver() && run.size() > 1 && run[1].IsReached;
    _normalInfo->SetActive(!isGradeSummary && !live.IsMedley());
    _medleyInfo->SetActive(isGradeSummary || live.IsMedley());

    // The songs of a run take precedence over the live's own charts, which serve when the mode
    // reports no run.
    if (live.IsMedley() && _jackets && !run.empty())
        _jackets->SetData(run);
    else if (live.IsMedley() && _jackets)
        _jackets->SetData(live.Charts, live.Mode().GetRules(live).UsesOverwriteData);
    if (isGradeSummary) {
        _mode->SetSprite(_gradeSprite);
        std::vector<int> chartIds;
        for (const auto& song : run)
            chartIds.push_back(song.ChartId);
        ShowSeveral(live.Mode().GetMedleyTitle(live), chartIds);
    } else if (live.IsMedley())
        ShowSeveral(live.GetMusicInfo().first, live.ChartIds());
    else
        ShowChart(*live.Charts.at(0)->Master);
}

void ChartInfoView::UpdateEventMedleySpecificView() {
    if (!_startInfo || !_deckEventView || !_startInfo->IsMedley())
        return;
    const auto& setlist = _startInfo->SetlistMaster;
    // Either kind of bonus is enough, and without a set list the view is hidden.
    const bool hasBonus = setlist && (!setlist->SpecificBonusCharacterIds.empty() || !setlist->BonusCardIds.empty());
    _deckEventView->gameObject().SetActive(hasBonus);
    if (hasBonus)
        _deckEventView->SetData(setlist);
}

void ChartInfoView::ShowChart(const ChartMaster& chart) {
    // One time serves both the name and the jacket, so the two cannot come from different sides of
    // a change of the overwrite data.
    const DateTime now = DateTimeHelper::Now();
    const bool useOverwrite = _startInfo->Mode().GetRules(*_startInfo).UsesOverwriteData;
    const auto music = chart.Music();
    const auto named = useOverwrite ? music->GetOverwriteData(now) : music;
    Scroll(*_title, named->Name);
    _level->SetText(chart.LevelText());
    _difficulty->SetSprite(_difficultySprites.at(size_t(chart.Difficulty)));
    // Optional fields are null in layouts without them, so each is tested before use.
    if (_difficultyName)
        _difficultyName->SetText(ToUpper(ToText(chart.Difficulty)));
    if (_unitName)
        _unitName->SetText(named->UnitName());
    if (_jacket)
        BindAsync(TextureCache::Instance().GetOrLoadAsync(music->GetTexturePath(now, true, useOverwrite)), *_jacket)
            .Forget();
}

void ChartInfoView::ShowSeveral(const std::string& title, const std::vector<int>& chartIds) {
    Scroll(*_medleyTitle, title);
    std::string levels;
    // Puts the arrow between levels but not before the first: levels 7, 9 and 12 give "7", arrow,
    // "9", arrow, "12".
    for (int id : chartIds)
        levels +=
            (levels.empty() ? "" : ToText(DefinedGameTextType::LeftArrowSymbol)) + ChartMaster::Get(id)->LevelText();
    _medleyLevels->SetText(levels);
}

void ChartInfoView::Scroll(LoopText& label, const std::string& text) {
    PlayMarquee(label, text, _loopTextCanceller.Token());
}

} // namespace Zav
