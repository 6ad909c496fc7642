# A skill that was won: somebody learns it, or the player keeps it.
account veteran
open SugorokuWonSkill
look won
tap Popup/"Next"
look confirm
tap Popup/"Cancel"
tap "Don't Change"
look decline
open SugorokuKeepSkill
look keep
tap ItemListView/"Use"
look overwrite
open SugorokuOwnSkill
look own
