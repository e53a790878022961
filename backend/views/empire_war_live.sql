select war_influence.block, tag, influence from war_influence join clans on clans.id = clan
