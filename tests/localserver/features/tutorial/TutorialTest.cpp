/*
 * Takes a new user through the tutorial and asks the server for phase and cards between the steps,
 * since that is what a restarted program has to go on. The constructor turns skipping off, starts
 * the server and then creates the user. One test follows survey, first cards and first draw in
 * that order; the other compares the button records of a newcomer with the master rows.
 */
#include "shared/masters/CardMaster.h"
#include "shared/masters/TutorialMasters.h"
#include "shared/services/ICardService.h"
#include "shared/services/IGachaService.h"
#include "shared/services/ISurveyService.h"
#include "tests/localserver/SampleServerTest.h"

using namespace LocalServer;

namespace {

class TutorialTest : public SampleServerTest {
  protected:
    TutorialTest() {
        // The option must be set before Start and the user created after it, or the account would
        // not begin at the first phase.
        options.skipsTutorial = false;
        Start();
        CreateUser();
    }
};

TEST_F(TutorialTest, AProgramKilledAtAnyTimeFindsWhatTheServerHasGiven) {
    constexpr int Survey = 2, Lanterns = 1, FirstDraw = 1011, Members = 4;
    EXPECT_EQ(GetUser().TutorialPhase, TutorialPhase::StartVersion2);
    EXPECT_TRUE(GetUser().Cards().empty());

    Run(ISurveyService{client}.DecideUnitResultAsync(Survey, Lanterns));
    Run(IUserService{client}.ProcessTutorialPhaseAsync(TutorialPhase::FinishUnitMatchingVersion2));
    const Inventory given = Run(ICardService{client}.AddUnitInitCardsAsync(Lanterns));
    EXPECT_EQ(given.Cards.size(), Members);
    for (const auto& [id, card] : given.Cards) {
        EXPECT_EQ(card->Master()->Rarity()->StarCount, 2) << id;
        EXPECT_GT(card->Level.Value, 1) << id;
    }

    const IGachaService gacha{client};
    Run(gacha.DrawGachaAsync(FirstDraw, 0));
    // The draw can be repeated, and neither result reaches the user's cards, so the count stays at
    // 4. DecideRerollableGachaAsync then gives the cards and moves the phase in a single request.
    Run(gacha.DrawGachaAsync(FirstDraw, 0));
    EXPECT_EQ(GetUser().Cards().size(), Members) << "nothing is given before the player accepts";
    Run(gacha.DecideRerollableGachaAsync(FirstDraw));
    EXPECT_GT(GetUser().Cards().size(), Members);
    EXPECT_EQ(GetUser().TutorialPhase, TutorialPhase::FinishGachaVersion2) << "or the draw, now used up, would be next";
}

TEST_F(TutorialTest, WhatTheFirstRankUnlocksIsOpenToNewcomers) {
    const auto records = GetUser().TutorialButtonRecords;
    // The comparison with a bool demands exactly one record for a row that rank 1 unlocks and none
    // for other rows, so a doubled record fails as well.
    for (const auto& row : TutorialButtonMaster::GetList())
        EXPECT_EQ(std::ranges::count(records, row->Id, &TutorialButtonRecord::Id),
                  row->BlockType == TutorialButtonBlockType::Rank && row->Value == 1)
            << row->Id;
}

} // namespace
