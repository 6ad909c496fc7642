#include "client/ui/music/MusicDetailPopup.h"

#include "client/api/DateTimeHelper.h"
#include "client/app/popups/PopupButtonElements.h"
#include "client/app/sound/SoundExtensions.h"
#include "client/data/player/Player.h"
#include "client/ui/controls/Marquee.h"
#include "client/ui/music/MusicDetailViews.h"
#include "engine/ui/layout/LayoutElement.h"

COMPONENT(Zav::MusicDetailPopup)

namespace Zav {
namespace {

void Narrow(ButtonElement& element) {
    if (auto layout = element.GetComponent<LayoutElement>()) {
        const Vector2 size{MusicDetailPopup::ButtonWidth, element.gameObject().rect().Size().y};
        layout->SetMinSize(size);
        layout->SetPreferredSize(size);
    }
}

/// A song that is only free for a time can still be bought.
bool IsOwnedOutright(const MusicMaster& music) {
    return Player::Data()->Musics().contains(music.Id) ||
           (music.Category == MusicCategory::Original && !music.IsLimitedUnlock &&
            !music.HasUnlockInfo(DateTimeHelper::Now()));
}

} // namespace

const Stream<>& MusicDetailPopup::OnUpdateFavorite() const { return _favoriteButton->OnUpdate(); }

Task<> MusicDetailPopup::ShowAsync(MusicMaster::Row music, Action onBuy, std::optional<int64_t> buyTargetId,
                                   Action onGift, std::pair<std::string, Action> other, bool /*isFromExchangeShop*/) {
    _music = music;
    _onBuy = std::move(onBuy);
    _onGift = std::move(onGift);
    SetTitle(DefinedGameTextType::MusicDetail);
    Fill(*music);

    Narrow(*co_await AddCloseButtonAsync());
    if (_onBuy && !other.second && !music->IsLesson() && !music->IsVanticLesson() && !music->IsHidden)
        co_await AddShopButtonsAsync(buyTargetId.value_or(Player::Data()->Profile->Id));
    if (_onGift && other.second) {
        auto extra = co_await AddCloseButtonAsync(other.first, true);
        Narrow(*extra);
        extra->Button().OnClick().Subscribe(other.second);
    }
    co_await ShowAsync();
}

void MusicDetailPopup::Fill(const MusicMaster& music) {
    _jacket->SetDataChangeDifficulty(music.Id);
    PlayMarquee(*_musicName, music.Name, DestroyToken());
    PlayMarquee(*_unitName, music.UnitName(), DestroyToken());
    _authors->SetText(music.GetAuthors("\n"));
    _favoriteButton->SetData(music.Id);
    for (size_t i = 0; i < _difficulties.size(); ++i) {
        if (!_difficulties[i])
            continue;
        const auto chart = ChartMaster::Get(music.Id, ChartDifficulty(i));
        _difficulties[i]->SetActive(chart != nullptr);
        if (chart)
            _levels.at(i)->SetText(chart->LevelText());
    }
}

Task<> MusicDetailPopup::AddShopButtonsAsync(int64_t targetId) {
    const bool canBuy = MusicCellExchangeMaster::GetOrDefault(_music->Id) ||
                        (targetId == Player::Data()->Profile->Id && CanPurchase(_music->Category));
    const bool offersBuying = canBuy && !IsOwnedOutright(*_music);
    if (offersBuying) {
        auto buy = co_await AddBottomButtonAsync(true);
        Narrow(*buy);
        buy->SetText(ToText(DefinedGameTextType::Purchase));
        AddSE(buy->Button().OnClick()).Subscribe([] { NotBuilt("buying a song"); });
    }
    if (_onGift && CanPresent(_music->Category) && !_music->IsLimitedUnlock) {
        auto gift = co_await AddBottomButtonAsync(!offersBuying);
        Narrow(*gift);
        gift->SetText("Send Gift");
        AddSE(gift->Button().OnClick()).Subscribe([] { NotBuilt("sending a song as a gift"); });
    }
    _purchaseBonusButton->SetData(_music);
}

} // namespace Zav
