# A new player sees what is open to them.
open MultiRoomSelect
look rooms
