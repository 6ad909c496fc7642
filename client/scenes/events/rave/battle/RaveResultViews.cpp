#include "client/scenes/events/rave/battle/RaveResultViews.h"

#include "client/api/DateTimeHelper.h"
#include "client/app/textures/TextureCache.h"
#include "client/app/textures/TextureExtensions.h"
#include "client/scenes/events/rave/battle/RaveBattle.h"
#include "client/ui/cards/CardIcon.h"
#include "client/ui/events/rave/RaveDeckHelper.h"
#include "client/ui/events/rave/RaveTrendButtons.h"
#include "framework/extensions/CollectionExtensions.h"
#include "shared/masters/ExistingRows.h"

COMPONENT(Zav::RaveResultMusicView)
COMPONENT(Zav::RaveResultMemberTrendView)
COMPONENT(Zav::RaveResultMemberView)
COMPONENT(Zav::RaveResultScoreView)
COMPONENT(Zav::RaveResultBreakdown)

namespace Zav {

using Text = DefinedGameTextType;
using Zarodor::Extensions::GetOrDefault;

std::string RaveResultHelper::ToPoint(int score) {
    return score == EventRavePlayTurn::Unmeasurable ? ToText(Text::RaveResultUnknownPoint)
                                                    : Format(Text::RaveResultPoint, score);
}

// ---- songs

void RaveResultMusicView::Show(const EventRavePlayTurn& turn, const RaveUserScore& score) {
    if (const auto music = MusicMaster::GetOrDefault(turn.MusicId))
        OrLeaveEmptyAsync(
            BindAsync(TextureCache::Instance().GetOrLoadAsync(music->GetTexturePath(DateTimeHelper::Now())), *_jacket,
                      DestroyToken()))
            .Forget();
    for (size_t i = 0; i < _trendGroupScores.size(); ++i) {
        const auto& [text, image] = _trendGroupScores[i];
        const int group = int(i) + 1;
        const bool exists = EventRaveMusicTrendGroupMaster::GetOrDefault(group) != nullptr;
        const bool isHit = std::ranges::count(turn.MusicTrendGroupIds, group) > 0;
        text->gameObject().SetActive(exists);
        image->gameObject().SetActive(exists);
        image->SetColor(isHit ? Color::White : _disableTrendColor);
        text->SetText(RaveResultHelper::ToPoint(GetOrDefault(score.MusicTrendScoreDictionary, group)));
    }
    _repeatPenaltyLabel->SetActive(score.RepeatPenalty != 0);
    _repeatPenalty->gameObject().SetActive(score.RepeatPenalty != 0);
    _repeatPenalty->SetText(RaveResultHelper::ToPoint(score.RepeatPenalty));
    _score->SetText(RaveResultHelper::ToPoint(score.MusicScore));
}

// ---- members

void RaveResultMemberTrendView::ShowMember(std::shared_ptr<Card> card,
                                           const std::vector<EventRaveMemberTrendMaster::Row>& memberTrendMasters,
                                           const std::vector<int>& useTrendIds, int score) {
    OrLeaveEmptyAsync(_cardIcon->SetDataAsync(std::move(card), CardIcon::Settings::NoDetail)).Forget();
    for (size_t i = 0; i < _trendIcons.size(); ++i) {
        _trendIcons[i]->SetActive(i < memberTrendMasters.size());
        if (i < memberTrendMasters.size())
            OrLeaveEmptyAsync(
                _trendIcons[i]->SetIconAsync(memberTrendMasters[i],
                                             std::ranges::count(useTrendIds, memberTrendMasters[i]->Id) > 0))
                .Forget();
    }
    _score->SetText(RaveResultHelper::ToPoint(score));
}

void RaveResultMemberView::ShowData(const RaveResultMember& userData, const RaveResultMember& npcData) {
    ShowMember(userData, _userMemberTrendViews, *_userScore);
    ShowMember(npcData, _npcMemberTrendViews, *_npcScore);
}

void RaveResultMemberView::ShowMember(const RaveResultMember& data, const Views& memberTrendViews, Label& scoreText) {
    for (size_t i = 0; i < std::min(memberTrendViews.size(), data.Scores.size()); ++i)
        memberTrendViews[i]->ShowMember(i < data.Cards.size() ? data.Cards[i] : nullptr, data.MemberTrendMasters,
                                        GetOrDefault(data.UseTrendIds, int(i)), data.Scores[i]);
    scoreText.SetText(RaveResultHelper::ToPoint(data.Score));
}

// ---- performances

void RaveResultScoreView::Show(const RaveScore& playScore) {
    const auto show = [](const RaveUserScore& score, Label& recording, Label& deckPower, Label& total) {
        recording.SetText(RaveResultHelper::ToPoint(score.RecordingScore));
        deckPower.SetText(RaveResultHelper::ToPoint(score.DeckPowerScore));
        total.SetText(RaveResultHelper::ToPoint(score.PlayScore));
    };
    show(playScore.User, *_userRecordingScore, *_userDeckPowerScore, *_userScore);
    show(playScore.Npc, *_npcRecordingScore, *_npcDeckPowerScore, *_npcScore);
}

// ---- all of it

void RaveResultBreakdown::Show(const RaveData& data, int musicCount) {
    const RaveScore score(data.Result, musicCount);
    const auto& own = data.Result.UserTurns.at(size_t(musicCount));
    const auto& other = data.Result.NPCTurns.at(size_t(musicCount));
    const auto trends = GetExistingRows<EventRaveMemberTrendMaster>(data.Model->ShiftClubData.CurrentMemberTrendIds);
    _userMusicView->Show(own, score.User);
    _npcMusicView->Show(other, score.Npc);
    _memberView->ShowData(
        {trends, own.MemberTrendIds, RaveDeckHelper::GetDeckCardFromDeckIndex(data.ClubId(), musicCount),
         score.User.MemberScore, score.User.MemberScores},
        {trends, other.MemberTrendIds, RaveDeckHelper::GetCardFromDeckIndex(data.Model->CardDatas, musicCount),
         score.Npc.MemberScore, score.Npc.MemberScores});
    _scoreView->Show(score);
}

} // namespace Zav
