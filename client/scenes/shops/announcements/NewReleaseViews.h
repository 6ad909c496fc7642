#pragma once
#include "client/ui/lists/SelectableList.h"
#include "engine/animation/Animation.h"
#include "engine/ui/RawImage.h"
#include "framework/AutoCancellationTokenSource.h"
#include "shared/masters/MusicMaster.h"

namespace Zav {

class LoopText;
class MusicCategoryLabel;
class UnitLogo;

/// A song with its jacket.
using NewReleaseSongs = std::vector<std::pair<MusicMaster::Row, std::shared_ptr<Texture>>>;

/// Shows the title and credits of a new song.
class NewReleaseJacketCell : public Component {
  public:
    void SetData(const MusicMaster& music, std::shared_ptr<Texture> texture);
    void PlayLoopText();

    FIELDS(_jacket, _title, _authors, _categoryLabel)

  private:
    Ptr<RawImage> _jacket;
    Ptr<LoopText> _title, _authors;
    Ptr<MusicCategoryLabel> _categoryLabel;
    Zarodor::AutoCancellationTokenSource _loopTextCanceller{*this};
};

/// Presents songs one by one.
class OneEachReleaseAnimationView : public Component {
  public:
    /// Plays an introduction, then the songs. A button continues to the next one.
    Task<> PlayAnimationAsync(NewReleaseSongs songs);
    /// Completes when the song's information is visible. Its preview continues to play.
    Task<> PlayAsync(MusicMaster::Row music, std::shared_ptr<Texture> texture);

    FIELDS(_introAnimation, _musicJacketAnimation, _musicInfoCell, _jacketBackground, _unitLogo, _nextButton)

  private:
    Ptr<Animation> _introAnimation, _musicJacketAnimation;
    Ptr<NewReleaseJacketCell> _musicInfoCell;
    Ptr<RawImage> _jacketBackground;
    Ptr<UnitLogo> _unitLogo;
    Ptr<Button> _nextButton;
};

/// A song in the list. The list's cells are recycled, so the model stores whether the song has slid in.
struct MultiReleaseModel {
    MusicMaster::Row Music;
    std::shared_ptr<Texture> Tex;
    bool IsUpdateFirst = true;    ///< whether no cell has shown it yet
    bool IsWaitAnimation = false; ///< whether it has yet to slide in
    bool IsSkip = false;

    /// `startTime` is the delay in seconds after the creation of the list.
    MultiReleaseModel(MusicMaster::Row music, std::shared_ptr<Texture> tex, float startTime, float duration)
        : Music(std::move(music)), Tex(std::move(tex)), _startTime(startTime), _duration(duration) {}

    int DelayMillSecondAnimation() const;
    void SetSkip() { _duration = 0, IsSkip = true; }
    void SetFlagWaitAnimation() { IsUpdateFirst = false, IsWaitAnimation = true; }
    void SetFlagStartAnimation() { IsWaitAnimation = false; }

  private:
    float _startTime, _duration;
};

class MultiReleaseCell : public SelectableListItemViewBase<std::shared_ptr<MultiReleaseModel>> {
  public:
    using Base = SelectableListItemViewBase<std::shared_ptr<MultiReleaseModel>>;

    void UpdateData(const std::shared_ptr<MultiReleaseModel>& model) override;

    MORE_FIELDS(Base, _jacket, _animation)

  private:
    Task<> SlideInAsync(std::shared_ptr<MultiReleaseModel> model);

    Ptr<NewReleaseJacketCell> _jacket;
    Ptr<Animation> _animation;
    std::shared_ptr<MultiReleaseModel> _model;
};

class MultiReleaseListView
    : public SelectableVerticalGridListManager<MultiReleaseCell, std::shared_ptr<MultiReleaseModel>> {};

/// Shows many songs in a list, into which they slide one after another.
class MultiReleaseAnimationView : public Component {
  public:
    /// Completes when the player continues.
    Task<> PlayAnimationAsync(NewReleaseSongs songs);

    FIELDS(_introAnimation, _nextButton, _skipButton, _listView)

  private:
    Ptr<Animation> _introAnimation;
    Ptr<Button> _nextButton, _skipButton;
    Ptr<MultiReleaseListView> _listView;
};

} // namespace Zav
