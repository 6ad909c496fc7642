#include "client/scenes/events/rave/battle/RaveStartCutinModule.h"

#include "client/app/sound/SoundPlayer.h"
#include "client/app/textures/CardTextures.h"
#include "client/app/textures/TextureCache.h"
#include "client/data/player/Player.h"
#include "client/scenes/events/rave/battle/RaveBattle.h"
#include "client/ui/events/rave/RaveDeckHelper.h"
#include "framework/extensions/TransformExtensions.h"
#include "framework/input/InputBlockController.h"
#include "framework/scene/SceneManager.h"
#include "shared/masters/UnitMaster.h"

COMPONENT(Zav::RaveStartCutinFlyerView)
COMPONENT(Zav::RaveStartCutinModule)

namespace Zav {
namespace {

/// The first card of each deck.
RaveDeckHelper::Cards GetLeaders(const RaveDeckHelper::Cards& cards, int deckCount) {
    RaveDeckHelper::Cards leaders;
    for (int i = 0; i < deckCount; ++i)
        if (const auto deck = RaveDeckHelper::GetCardFromDeckIndex(cards, i); !deck.empty())
            leaders.push_back(deck.front());
    return leaders;
}

} // namespace

// ---- a flyer

RaveStartCutinFlyerModel::RaveStartCutinFlyerModel(std::vector<std::shared_ptr<Card>> cards,
                                                   const std::vector<MusicMaster::Row>& musics,
                                                   const std::string& playerName, EventRaveClubMaster::Row club,
                                                   DateTime date, bool isLeft)
    : PlayerName(Format(DefinedGameTextType::DJName, playerName)), YearText(std::to_string(date.Year())),
      MonthText(GetShortMonth(date)), DayText(std::to_string(date.Day())), _cards(std::move(cards)), _isLeft(isLeft) {
    std::erase(_cards, nullptr);
    for (const auto& music : musics)
        if (music)
            MusicNames.push_back(music->Name);
    if (club) {
        ClubName = "@" + club->Name;
        _clubId = club->Id;
    }
    if (_cards.empty())
        return;
    const auto star = _cards.front()->Master();
    MainCharaName = star->Character()->FullName;
    MainCharaCardName = star->CardName;
    if (const auto unit = star->Character()->LatestUnit()) {
        _unitId = unit->Id;
        UnitImageIndex = unit->ImageIndex();
    }
}

std::string RaveStartCutinFlyerModel::GetShortMonth(DateTime dateTime) {
    constexpr std::array Months{"Jan", "Feb", "Mar", "Apr", "May", "Jun", "Jul", "Aug", "Sep", "Oct", "Nov", "Dec"};
    return Months.at(size_t(dateTime.Month() - 1));
}

Task<> RaveStartCutinFlyerModel::Load(Task<Picture> source, Picture& into) {
    return OrLeaveEmptyAsync(
        Hold([source = std::move(source), &into](Held) mutable -> Task<> { into = co_await source; }));
}

Task<> RaveStartCutinFlyerModel::LoadAsync() {
    const auto path = [this](std::string_view file) {
        return TextureCache::Instance().GetOrLoadAsync(
            Format("ondemand/RaveStartCutin/Unit/{0:00}/{1}_{0:00}.png", _unitId, file));
    };
    const std::string overlay = _isLeft ? "OverCharaLeft" : "OverCharaRight";
    std::vector<Task<>> loads;
    if (_unitId != 0) {
        loads.push_back(Load(path("Background"), BgImage));
        loads.push_back(Load(path(overlay + "Inner"), OverCharaInnerImage));
        loads.push_back(Load(path(overlay + "Outer"), OverCharaOuterImage));
    }
    loads.push_back(Load(
        TextureCache::Instance().GetOrLoadAsync(Format("ondemand/RaveStartCutin/Club/ClubLogo_{0:00}.png", _clubId)),
        ClubLogo));
    SubCharaImages.resize(_cards.empty() ? 0 : _cards.size() - 1);
    if (!_cards.empty())
        loads.push_back(Load(LoadTransparentImageAsync(*_cards.front()), MainCharaImage));
    for (size_t i = 0; i < SubCharaImages.size(); ++i)
        loads.push_back(Load(LoadIconImageAsync(*_cards[i + 1]), SubCharaImages[i]));
    return WhenAll(std::move(loads));
}

void RaveStartCutinFlyerView::SetData(const RaveStartCutinFlyerModel& flyerModel, Color fontColor, Color shadowColor) {
    const auto show = [](RawImage& image, const std::shared_ptr<Texture>& picture) {
        image.SetTexture(picture);
        image.gameObject().SetActive(picture != nullptr);
    };
    const auto write = [](const std::vector<Ptr<Label>>& texts, const std::string& text) {
        for (const auto& label : texts)
            label->SetText(text);
    };
    show(*_charaImage, flyerModel.MainCharaImage);
    _cardNameText->SetText(flyerModel.MainCharaCardName);
    _charaNameText->SetText(flyerModel.MainCharaName);
    for (const auto& image : _bgImages)
        show(*image, flyerModel.BgImage);
    show(*_overCharaInnerImage, flyerModel.OverCharaInnerImage);
    show(*_overCharaOuterImage, flyerModel.OverCharaOuterImage);
    for (size_t i = 0; i < _subMemberImages.size(); ++i)
        show(*_subMemberImages[i], i < flyerModel.SubCharaImages.size() ? flyerModel.SubCharaImages[i] : nullptr);
    for (size_t i = 0; i < _musicNameTexts.size(); ++i) {
        const bool exists = i < flyerModel.MusicNames.size();
        _musicNameTexts[i]->gameObject().SetActive(exists);
        _musicNameTexts[i]->SetText(exists ? flyerModel.MusicNames[i] : "");
        Zarodor::Extensions::SetRGB(*_musicNameTexts[i], fontColor);
    }
    write(_playerNameTexts, flyerModel.PlayerName);
    write(_clubNameTexts, flyerModel.ClubName);
    for (const auto& text : _shadowTexts)
        Zarodor::Extensions::SetRGB(*text, shadowColor);
    show(*_clubIconImage, flyerModel.ClubLogo);
    for (const auto& [label, text] : {std::pair{_yearText, flyerModel.YearText},
                                      {_monthText, flyerModel.MonthText},
                                      {_dayText, flyerModel.DayText}}) {
        label->SetText(text);
        Zarodor::Extensions::SetRGB(*label, fontColor);
    }
}

// ---- the module

Task<> RaveStartCutinModule::ShowAsync(std::shared_ptr<const RaveOpponentModel> raveModel, int clubId,
                                       int partyDeckCount, Ptr<IModule> caller) {
    using Zarodor::Scene::SceneManager;
    const auto block = Zarodor::Input::InputBlockController::BlockWithUsing();
    const auto module = co_await SceneManager::LoadModuleAsync<RaveStartCutinModule>();
    co_await module->InitializeAsync(raveModel, clubId, partyDeckCount);
    module->_sePlayback = SoundPlayer::SE().Play(OutgameSE::RaveStartIn); // the clip moves with it
    co_await module->LiveStartCutinModuleBase::ShowAsync(caller, nullptr, {});
}

Task<> RaveStartCutinModule::InitializeAsync(std::shared_ptr<const RaveOpponentModel> raveModel, int clubId,
                                             int partyDeckCount) {
    TextureCache::Instance().ClearAll(); // the pictures of the screens below, which are covered now
    const auto shift = EventRaveShiftMaster::GetOrDefault(raveModel->ShiftId);
    const auto club = EventRaveClubMaster::GetOrDefault(clubId);
    const DateTime date = shift ? shift->StartDate : DateTime();
    const auto& deck = RaveDeckHelper::GetDeck(clubId);
    std::vector<MusicMaster::Row> songs;
    for (size_t i = 0; i < std::min(deck.MusicIds.size(), size_t(std::max(partyDeckCount, 0))); ++i)
        songs.push_back(MusicMaster::GetOrDefault(deck.MusicIds[i]));

    RaveStartCutinFlyerModel left(GetLeaders(RaveDeckHelper::GetCards(deck.CardIds), partyDeckCount), songs,
                                  Player::Data()->Profile->Nickname, club, date, true);
    RaveStartCutinFlyerModel right(GetLeaders(raveModel->CardDatas, partyDeckCount), raveModel->MusicMasters,
                                   raveModel->Name, club, date, false);
    std::vector<Task<>> loads;
    loads.push_back(left.LoadAsync());
    loads.push_back(right.LoadAsync());
    co_await WhenAll(std::move(loads));
    Show(*_leftFlyerView, left);
    Show(*_rightFlyerView, right);
}

void RaveStartCutinModule::Show(RaveStartCutinFlyerView& view, const RaveStartCutinFlyerModel& flyer) const {
    const auto choose = [&](const std::vector<Color>& colors) {
        return size_t(flyer.UnitImageIndex) < colors.size() ? colors[size_t(flyer.UnitImageIndex)] : Color::White;
    };
    view.SetData(flyer, choose(_fontColors), choose(_shadowColors));
}

Task<> RaveStartCutinModule::CloseAsync() {
    SoundPlayer::SE().Play(OutgameSE::RaveStartOut);
    return LiveStartCutinModuleBase::CloseAsync();
}

} // namespace Zav
