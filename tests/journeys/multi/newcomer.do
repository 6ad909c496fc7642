# A new player sees what is open to them.
open MultiRoomSelect
dismiss "Close" until JoinButton
look rooms
