/*
 * Applies what the guests do, one change at a time. SetData fills a queue, and the loop begun in
 * Start takes out the first entry, gives the guest its colour and movement, and then lets the
 * colour count decide which club is shown and whether there is a fever. Awake must have sized the
 * tables by colour before that. As long as InitializeAsync has not filled _clubs, changes reach
 * the guests alone and no colour is counted.
 */
#include "client/scenes/djsimulator/room/DJSimulatorAudienceManager.h"

#include "client/data/Term.h"
#include "client/live/stage/audience/Audience.h"
#include "engine/core/Time.h"
#include "framework/extensions/CollectionExtensions.h"
#include "shared/masters/DJSimulatorMasters.h"
#include "shared/masters/UnitMaster.h"

COMPONENT(Zav::DJSimulatorAudienceManager)

namespace Zav {

// One more than the latest unit id, because 0 stands for no colour: with 5 as the latest id the
// numbers run from 0 to 5.
int DJSimulatorAudienceManager::UnitNum() { return GetValue(CommonValueType::AvailableLatestNormalUnitId) + 1; }

void DJSimulatorAudienceManager::Awake() {
    _lightCounts.resize(size_t(UnitNum()));
    _clubIndexes.resize(size_t(UnitNum()));
}

Task<> DJSimulatorAudienceManager::InitializeAsync() {
    if (const auto host = DJSimulatorHostCharacterMaster::FirstOrDefault([](auto& row) { return IsValidTerm(*row); }))
        _clothIds = host->ClothIds;
    _background = co_await ClubBackgroundModule::GetInstanceAsync();

    // The empty club takes place 0, so that the units after it land at their own numbers. This
    // needs them in the order of their ids, without gaps.
    Clubs clubs = {{{0, std::make_shared<Club>()}}};
    for (const auto& unit : UnitMaster::Where([](auto& row) { return row->IsNormalUnit(); })) {
        auto& ofUnit = clubs.emplace_back();
        for (auto& [index, club] : DJSimulatorHostClubSetListMaster::GetUnitAllAvailableClubPresets(unit->Id))
            ofUnit[index] = std::make_shared<Club>(std::move(club));
    }
    // Each is shown once, the empty one last, so that all pictures are at hand.
    std::vector<std::shared_ptr<const Club>> all;
    for (const auto& ofUnit : clubs)
        for (const auto& [index, club] : ofUnit)
            all.push_back(club);
    for (auto club = all.rbegin(); club != all.rend(); ++club)
        co_await _background->SetAsync(_clothIds, *club);
    // Set last: ApplyAsync stops early while _clubs is empty, so the queue leaves the background
    // alone until every club has been shown.
    _clubs = std::move(clubs);
}

// ---- the guests

Audience& DJSimulatorAudienceManager::GetOrCreate(int sequence) {
    constexpr int RowLength = 25;
    constexpr float Distance = 0.75f, RowDistance = 0.5f, FirstRow = -2.7f;
    // Creates all seats up to the wanted one, which must not be negative. Seat 27 is place 2 in
    // row 1: side is 1 * 0.75, the even place puts it at x = -0.75, and y is -2.7 - 0.5 = -3.2.
    // _numbers grows along, so that a seat is a valid index in both.
    while (int(_users.size()) <= sequence) {
        const int place = int(_users.size()) % RowLength, row = int(_users.size()) / RowLength;
        Audience& user = Copy(*_userBase, _userBase->transform().Parent());
        const float side = float((place + 1) / 2) * Distance; // alternately at the right and at the left
        user.transform().SetLocalPosition({place % 2 == 0 ? -side : side, FirstRow - RowDistance * float(row), 0});
        _users.push_back(user);
        _numbers.push_back(0);
    }
    return *_users[size_t(sequence)];
}

void DJSimulatorAudienceManager::AddUser(int sequence) {
    GameObject& user = GetOrCreate(sequence).gameObject();
    // Read before the guest is switched on, so that adding the same seat twice counts it once.
    // RemoveUser does the reverse.
    _currentUsers += !user.IsActive();
    user.SetActive(true);
}

void DJSimulatorAudienceManager::RemoveUser(int sequence) {
    GameObject& user = GetOrCreate(sequence).gameObject();
    _currentUsers -= user.IsActive();
    user.SetActive(false);
}

void DJSimulatorAudienceManager::Update() {
    // Swings between -1 and 1, a full wave in about 63 frames at a speed of 0.1. The two colours
    // alternate: at 1 the first has alpha 1 and the second 0, at -1 they have 0 and 0.5.
    const float x = std::cos(_lightSpeed * float(Time::Frame()));
    for (const Ptr<Audience>& user : _users)
        if (user->IsActiveAndEnabled())
            user->SetLightColors({1, 1, 1, (x + 1) / 2}, {0, 0, 0, (1 - x) / 4});
}

// ---- what they show

Task<> DJSimulatorAudienceManager::ApplyDataAsync() {
    for (const CancellationToken destroyed = DestroyToken();;) {
        if (_dataQueue.empty()) {
            co_await NextFrame(destroyed);
            continue;
        }
        // Taken out before the await, since SetData may add to the queue while this entry is being
        // applied.
        const auto [sequence, data] = std::move(_dataQueue.front());
        _dataQueue.pop_front();
        try {
            co_await ApplyAsync(sequence, data);
        } catch (const OperationCanceled&) {
            throw;
        } catch (...) { // a club that cannot be loaded must not stop the others
            Scheduler::ReportUnobserved(std::current_exception());
        }
        // ApplyAsync can end normally although this object is being destroyed; without this check
        // the loop would go on with the next entry.
        destroyed.ThrowIfCanceled();
    }
}

Task<> DJSimulatorAudienceManager::ApplyAsync(int sequence, Data data) {
    const bool hasColor = 0 <= data.ColorIndex && data.ColorIndex < UnitNum();
    if (sequence >= 0) {
        Audience& user = GetOrCreate(sequence);
        if (hasColor)
            user.SetColor(_mainColors.at(size_t(data.ColorIndex)), _subColors.at(size_t(data.ColorIndex)));
        if (0 <= data.AnimationIndex && data.AnimationIndex < int(_animationClips.size()))
            user.SetAnimation(_animationClips[size_t(data.AnimationIndex)]->Name(), 1);
    }
    if (_clubs.empty())
        co_return;
    if (data.ClubData)
        co_return co_await SelectClubAsync(data.ClubData->first, data.ClubData->second);
    if (sequence >= 0 && hasColor)
        co_await CountColorAsync(sequence, data.ColorIndex);
    // If CountColorAsync has just changed the unit, it has set _isFever as well, and there is
    // usually nothing left to do here. Guests who come or go alter the share too, but that shows
    // only when the next data is applied.
    if (HasFever() != _isFever) {
        _isFever = !_isFever;
        React();
        _background->ToggleEffectAll(EffectFilter());
    }
}

Task<> DJSimulatorAudienceManager::SelectClubAsync(int unit, int clubIndex) {
    // The two tables get their sizes from different sources, so the number must fit both.
    if (unit < 0 || unit >= int(std::min(_clubIndexes.size(), _clubs.size())) ||
        !_clubs[size_t(unit)].contains(clubIndex))
        co_return;
    // Remembered even for a unit that is not shown; ShowClubAsync uses it once that unit leads.
    _clubIndexes[size_t(unit)] = clubIndex;
    if (unit != _currentUnitIndex)
        co_return;
    React();
    co_await ShowClubAsync();
}

Task<> DJSimulatorAudienceManager::CountColorAsync(int sequence, int colorIndex) {
    // Moves the guest from the old colour to the new one. Whoever has not chosen yet is taken from
    // colour 0, whose count may fall below zero: the first guest to pick 3 leaves -1 at 0 and 1 at
    // 3, and unit 3 takes over.
    --_lightCounts[size_t(std::exchange(_numbers[size_t(sequence)], colorIndex))];
    const int count = ++_lightCounts[size_t(colorIndex)];
    // A tie goes to the colour just chosen: with 3 against 3 the club changes.
    if (colorIndex == _currentUnitIndex || count < _lightCounts[size_t(_currentUnitIndex)])
        co_return;
    _currentUnitIndex = colorIndex;
    // Must come before React and ShowClubAsync, which choose the poses and the moving items by it.
    _isFever = HasFever();
    React();
    co_await ShowClubAsync();
}

Task<> DJSimulatorAudienceManager::ShowClubAsync() {
    const auto unit = size_t(_currentUnitIndex);
    const auto club = Zarodor::Extensions::GetOrDefault(_clubs.at(unit), _clubIndexes[unit]);
    if (club) // a unit without clubs keeps the one before
        co_await _background->SetAsync(_clothIds, club, Card::SDPose::Normal, EffectFilter());
}

bool DJSimulatorAudienceManager::HasFever() const {
    // Of 4 guests 3 must show the colour, as 4 * 0.6 is 2.4.
    return float(_currentUsers) * FeverRate <= float(_lightCounts[size_t(_currentUnitIndex)]);
}

void DJSimulatorAudienceManager::React() {
    for (const Ptr<ClubCharacter>& character : _background->Characters()) {
        character->PlayFlick(0);
        character->ChangePose(_isFever ? Card::SDPose::Good : Card::SDPose::Normal);
    }
}

ClubBackgroundModule::ItemPredicate DJSimulatorAudienceManager::EffectFilter() const {
    // The flag is copied, so a filter keeps the state it was made with, even if the fever changes
    // while the club loads.
    return [isFever = _isFever](const ClubItemObject& item) { return isFever || item.IsAlwaysAnimate; };
}

} // namespace Zav
