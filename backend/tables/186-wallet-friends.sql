-- Friends come into the game, and into the wallet, maybe through two others.
alter table invited_players add column way text not null default 'game' check (way in ('game', 'wallet'));
alter table invited_players drop constraint invited_players_pkey, add primary key (player, way);
