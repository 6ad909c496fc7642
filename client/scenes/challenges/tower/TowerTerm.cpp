/*
 * Writes a tower's opening period into a label, in the tower's own colour.
 */
#include "client/scenes/challenges/tower/TowerTerm.h"

#include "client/data/GameText.h"

namespace Zav {

void ShowTowerTerm(Label& label, const TowerMaster& tower) {
    // A start in 2000 or earlier and an end in 2100 or later count as open, and that side stays
    // empty.
    constexpr int Unlimited = 2100, Ever = 2000;
    label.gameObject().SetActive(!tower.IsDataInImage);
    if (tower.IsDataInImage)
        return;
    // The year is written when start and end differ in it.
    const bool isOneYear = tower.StartDate.Year() == tower.EndDate.Year();
    const char* format = isOneYear ? "{0:M/d H:mm}" : "{0:yyyy/M/d H:mm}";
    label.SetText(Format(DefinedGameTextType::DateTimeFromXToY,
                         tower.StartDate.Year() > Ever ? Format(format, tower.StartDate) : "",
                         tower.EndDate.Year() < Unlimited ? Format(format, tower.EndDate) : ""));
    // The code may lack its leading #; an unreadable one gives white.
    const std::string& code = tower.DateColorCode;
    label.SetColor(Color::Parse(code.starts_with('#') ? code : "#" + code).value_or(Color::White));
}

} // namespace Zav
