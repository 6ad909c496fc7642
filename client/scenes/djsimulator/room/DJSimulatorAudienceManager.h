#pragma once
#include "client/ui/modules/ClubBackgroundModule.h"
#include "shared/player/Club.h"

#include <deque>

namespace Zav {

class Audience;

/// The guests of a DJ room, in front of the club. The unit whose colour most of them show determines the club, and when
/// enough of them show it, the club is in a fever.
///
/// Colours and units have the same numbers: 0 is no colour, and the units follow in the order of their ids.
class DJSimulatorAudienceManager : public Component {
  public:
    static constexpr float FeverRate = 0.6f; ///< the share of the guests that makes a fever

    struct Data {
        int ColorIndex = -1;                         ///< -1 for no change
        int AnimationIndex = -1;                     ///< -1 for no change
        std::optional<std::pair<int, int>> ClubData; ///< a unit, and which of its clubs it shows
    };
    /// By unit, then by number.
    using Clubs = std::vector<std::map<int, std::shared_ptr<const Club>>>;

    /// Loads the clubs, so that they can change at once. Without this there are only guests.
    Task<> InitializeAsync();

    void AddUser(int sequence);
    void RemoveUser(int sequence);
    /// Takes effect when the data before it has. A negative seat is for data about the club only.
    void SetData(int sequence, Data data) { _dataQueue.emplace_back(sequence, std::move(data)); }

    static int UnitNum();
    const Clubs& UnitClubData() const { return _clubs; }

    void Awake() override;
    void Start() override { ApplyDataAsync().Forget(); }
    void Update() override;

    FIELDS(copied(_userBase), _mainColors, _subColors, _lightSpeed, _animationClips)

  private:
    Audience& GetOrCreate(int sequence);
    Task<> ApplyDataAsync();
    Task<> ApplyAsync(int sequence, Data data);
    Task<> SelectClubAsync(int unit, int clubIndex);
    Task<> CountColorAsync(int sequence, int colorIndex);
    Task<> ShowClubAsync();
    bool HasFever() const;
    void React();
    ClubBackgroundModule::ItemPredicate EffectFilter() const;

    Ptr<Audience> _userBase;
    std::vector<Color> _mainColors, _subColors; ///< by colour
    float _lightSpeed = 0.1f;                   ///< radians per frame
    std::vector<std::shared_ptr<Clip>> _animationClips;

    Clubs _clubs;
    std::vector<Ptr<Audience>> _users; ///< by seat
    std::vector<int> _numbers;         ///< their colours, also of those who have left
    std::deque<std::pair<int, Data>> _dataQueue;
    std::vector<int> _lightCounts; ///< by colour
    int _currentUnitIndex = 0;     ///< whose club is shown
    std::vector<int> _clubIndexes; ///< by unit
    int _currentUsers = 0;
    Ptr<ClubBackgroundModule> _background;
    bool _isFever = false;
    std::vector<int> _clothIds;
};

} // namespace Zav
