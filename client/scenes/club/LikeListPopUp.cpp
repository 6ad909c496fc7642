/*
 * Shows the received and the sent likes in two tabs, both cut from a single server response.
 * ShowAsync fetches the likes once, and each tab change filters the captured copy and hands the
 * result to the list view. A tap on a cell's visit button passes through the list view's own
 * stream to the popup, which hides and loads that player's club.
 */
#include "client/scenes/club/LikeListPopUp.h"

#include "client/api/ApiClient.h"
#include "client/app/sound/SoundExtensions.h"
#include "client/scenes/club/ClubPresenter.h"
#include "client/ui/controls/Tab.h"
#include "client/ui/profile/ProfileView.h"
#include "shared/masters/CommonValueMaster.h"
#include "shared/services/IHomeService.h"

COMPONENT(Zav::LikeListCell)
COMPONENT(Zav::LikeListView)
COMPONENT(Zav::LikeListPopUp)

namespace Zav {

void LikeListCell::UpdateData(const Like& like) {
    _visitButton->gameObject().SetActive(Context().VisitPlayerId != like.TargetUser->Id);
    // TargetUser is not checked for null in this method, because ShowAsync leaves out likes
    // without one.
    _profile->SetData(*like.TargetUser);
    _dateText->SetText(Format("{0:MM/dd HH:mm}", like.CreatedDateTime));
    // A sent like does not get the mark even when it is mutual, since Received is false for it.
    _likeDone->SetActive(like.Received && like.Mutual);
}

void LikeListView::ListenTo(LikeListCell& cell) {
    Base::ListenTo(cell);
    AddSE(cell.OnClickVisitButton()).Subscribe([this, &cell] {
        const Like like = DataList()[cell.ID()]; // a copy, because a listener may replace the list
        _onClickVisitButton.Publish(like);
    });
}

Task<> LikeListPopUp::ShowAsync(int64_t visitPlayerId) {
    const std::vector tabNames{ToText(DefinedGameTextType::UsersSentMeLikes),
                               ToText(DefinedGameTextType::UsersISentLikes)};
    SetTitle(DefinedGameTextType::LikeList);
    const Toggles tabs = _tab->Create(tabNames);
    co_await AddCloseButtonAsync();
    co_await ZavPopupContentBase::ShowAsync();
    const LikeResponse response = co_await ApiClient::Create<IHomeService>().GetAllLikesAsync();

    _listView->Initialize({visitPlayerId});
    _listView->OnSelected().Subscribe([this] { HideAsync().Forget(); });
    _listView->OnClickVisitButton().Subscribe([this](const Like& like) {
        HideAsync().Forget();
        ClubPresenter::LoadAsync(like.TargetUser->Id).Forget();
    });
    // The handler outlives this coroutine, so it captures the likes and the tab names by value
    // instead of referring to locals.
    OnSelectChanged(tabs)
        .Subscribe([this, tabNames, likes = response.Likes](int index) {
            std::vector<Like> shown;
            std::ranges::copy_if(likes, std::back_inserter(shown), [index](const Like& like) {
                // Tab 0 lists the received likes and tab 1 the sent ones: at index 1, `index == 0`
                // is false, so likes with Received == false match.
                return like.TargetUser && like.Received == (index == 0);
            });
            _emptyMessageText->SetText(Format(DefinedGameTextType::HasNobody, tabNames.at(size_t(index))));
            _listView->SetList(std::move(shown));
        })
        .AddTo(*this);
    _totalReceivedText->SetText(Format("{0}", response.LikeReceivedCount));
    _takeCountText->SetText(Format(DefinedGameTextType::ShowingNewest, GetValue(CommonValueType::LikeEachTakeCount)));
}

} // namespace Zav
