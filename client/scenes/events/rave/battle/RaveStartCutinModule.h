#pragma once
#include "client/live/stage/intro/LiveStartCutinModule.h"
#include "client/scenes/events/rave/battle/RaveData.h"
#include "engine/ui/Label.h"

namespace Zav {

/// What a flyer says about the party of one side.
struct RaveStartCutinFlyerModel {
    using Picture = std::shared_ptr<Texture>;

    /// The cards are the leaders of the decks, of which the first is the star. Null cards and songs are left out.
    RaveStartCutinFlyerModel(std::vector<std::shared_ptr<Card>> cards, const std::vector<MusicMaster::Row>& musics,
                             const std::string& playerName, EventRaveClubMaster::Row club, DateTime date, bool isLeft);
    /// A picture that cannot be loaded stays empty.
    Task<> LoadAsync();

    /// "Mar"
    static std::string GetShortMonth(DateTime dateTime);

    Picture MainCharaImage, BgImage, OverCharaInnerImage, OverCharaOuterImage, ClubLogo;
    std::vector<Picture> SubCharaImages; ///< the other leaders
    std::string MainCharaName, MainCharaCardName;
    std::vector<std::string> MusicNames;
    std::string PlayerName, ClubName, YearText, MonthText, DayText;
    int UnitImageIndex = 0; ///< selects the colours

  private:
    static Task<> Load(Task<Picture> source, Picture& into);

    std::vector<std::shared_ptr<Card>> _cards;
    int _unitId = 0, _clubId = 0;
    bool _isLeft;
};

/// The poster of one side.
class RaveStartCutinFlyerView : public Component {
  public:
    static constexpr std::string_view TemplatePath = "scenes/events/rave/battle/Flyer";

    void SetData(const RaveStartCutinFlyerModel& flyerModel, Color fontColor, Color shadowColor);

    FIELDS(_charaImage, _cardNameText, _charaNameText, _bgImages, _overCharaInnerImage, _overCharaOuterImage,
           many(3, _subMemberImages), many(4, _musicNameTexts), _playerNameTexts, _clubNameTexts, _shadowTexts,
           _clubIconImage, _yearText, _monthText, _dayText)

  private:
    Ptr<RawImage> _charaImage;
    Ptr<Label> _cardNameText, _charaNameText;
    std::vector<Ptr<RawImage>> _bgImages;
    Ptr<RawImage> _overCharaInnerImage, _overCharaOuterImage;
    std::vector<Ptr<RawImage>> _subMemberImages;
    std::vector<Ptr<Label>> _musicNameTexts, _playerNameTexts, _clubNameTexts, _shadowTexts;
    Ptr<RawImage> _clubIconImage;
    Ptr<Label> _yearText, _monthText, _dayText;
};

/// Two flyers announce the parties of a battle. The screen that opens next removes them.
class RaveStartCutinModule : public LiveStartCutinModuleBase {
  public:
    /// Completes when the flyers have arrived.
    static Task<> ShowAsync(std::shared_ptr<const RaveOpponentModel> raveModel, int clubId, int partyDeckCount,
                            Ptr<IModule> caller);

    using LiveStartCutinModuleBase::InitializeAsync;
    Task<> InitializeAsync(std::shared_ptr<const RaveOpponentModel> raveModel, int clubId, int partyDeckCount);
    Task<> CloseAsync() override;

    MORE_FIELDS(LiveStartCutinModuleBase, _leftFlyerView, _rightFlyerView, _fontColors, _shadowColors)

  private:
    void Show(RaveStartCutinFlyerView& view, const RaveStartCutinFlyerModel& flyer) const;

    Ptr<RaveStartCutinFlyerView> _leftFlyerView, _rightFlyerView;
    std::vector<Color> _fontColors, _shadowColors; ///< by the unit's `ImageIndex`
};

} // namespace Zav
