/*
 * Declares the views for the ranking of supporters and for the leaders of past months. The ranking
 * goes through a list manager that hands each row its data. The short archive list and the lines
 * of a carousel page build on ReusableList instead, and their owners clear and refill them.
 */
#pragma once
#include "client/ui/controls/ArrowAttachedCarousel.h"
#include "client/ui/lists/ReusableList.h"
#include "client/ui/profile/ProfileView.h"
#include "framework/list/ListManager.h"
#include "shared/outgame/Vadozader.h"

// The supporters of a character: this month's, and the leaders of earlier months. Each row opens its player's profile.

namespace Zav {

// A row of the ranking. It may be given other data later, so UpdateData sets the profile, the rank
// and the points each time.
class VadozaderUserRankingListItem : public Zarodor::List::ListItemViewBase<VadozaderUserRankingData> {
  public:
    void UpdateData(const VadozaderUserRankingData& data) override;

    FIELDS(own(_profile), _rankText, _topRankImage, _topRankSprites, _pointText)

  private:
    Ptr<ProfileView> _profile;
    Ptr<Label> _rankText, _pointText;
    Ptr<Image> _topRankImage;
    // Handed to ShowVadozaderRank together with the image and the label, which shows the rank
    // through them.
    std::vector<std::shared_ptr<Sprite>> _topRankSprites;
};

class VadozaderUserRankingList
    : public Zarodor::List::VerticalGridListManager<VadozaderUserRankingListItem, VadozaderUserRankingData> {};

/// The leader of one month.
class VadozaderArchiveUserRankingListItem : public Component {
  public:
    // Also activates the row. The data must have a profile.
    void SetData(const VadozaderTopSupporterUserArchiveData& data);

    FIELDS(own(_profile), _monthText, _pointText)

  private:
    Ptr<ProfileView> _profile;
    Ptr<Label> _monthText, _pointText;
};

class VadozaderArchiveUserRankingList : public ReusableList<VadozaderArchiveUserRankingListItem> {
  public:
    // Replaces the whole content and keeps the order given, so the caller sorts and shortens the
    // list. An empty list shows _noDataObject.
    void SetList(const std::vector<VadozaderTopSupporterUserArchiveData>& dataList);

    MORE_FIELDS(ReusableList<VadozaderArchiveUserRankingListItem>, _noDataObject)

  private:
    Ptr<GameObject> _noDataObject;
};

/// A line of the full history.
class VadozaderArchiveTopUserDataView : public Component {
  public:
    // A line does not know its neighbours, so the page decides whether the year is shown.
    void UpdateData(const VadozaderTopSupporterUserArchiveData& data, bool isShowYear);

    FIELDS(_yearText, _monthText, _userNameText, _supportPointsText)

  private:
    Ptr<Label> _yearText, _monthText, _userNameText, _supportPointsText;
};

// A class of its own rather than an alias, so that it can be registered as a component by name.
class VadozaderArchiveTopUserLines : public ReusableList<VadozaderArchiveTopUserDataView> {};

/// A page of months.
using VadozaderArchiveTopUserCarouselData = std::vector<VadozaderTopSupporterUserArchiveData>;

// Shows one page of the history, with a line for each month.
class VadozaderArchiveTopUserCarouselCell : public CarouselCell<VadozaderArchiveTopUserCarouselData> {
  public:
    // Rebuilds the lines from scratch, since the same cell can be given another page. Pages may
    // differ in length; the last one is often shorter.
    void UpdateContent(const VadozaderArchiveTopUserCarouselData& page) override;

    MORE_FIELDS(CarouselCell<VadozaderArchiveTopUserCarouselData>, _lines)

  private:
    Ptr<VadozaderArchiveTopUserLines> _lines;
};

/// The leaders of all months, in pages.
class VadozaderArchiveTopUserCarousel : public ArrowAttachedCarousel<VadozaderArchiveTopUserCarouselData> {};

} // namespace Zav
