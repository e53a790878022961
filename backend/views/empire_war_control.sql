select war_control.block, tag from war_control join clans on clans.id = clan
