# The choice that an object with several destinations offers.
open MapLoadSceneSelectPopup
expect "Floor Challenge"
look destinations
