#pragma once
#include "client/Namespace.h"
#include "engine/core/Enum.h"

namespace Zav {

/// The filter groups of the card list, in order.
ENUM(CardFilterType, Rarity, Unit, Attribute NAMED("Style"), Skill, PassiveSkill NAMED("Passive Skill"), Episode,
     LimitedType NAMED("Limited Types"), Sugoroku NAMED("Growth"))

/// How far the board game has improved a card.
ENUM(SugorokuParameterStatus, ReachMax NAMED("Max Limit Reached"), InSugoroku NAMED("In Progress"),
     CanSugoroku NAMED("Training Available"), NotSugoroku NAMED("Training Not Available"))

/// Names the panel that filters by an event's bonus.
ENUM(EventSpecificBonusFilter, EventSpecificBonus NAMED("Event Buff Filter"))

} // namespace Zav
