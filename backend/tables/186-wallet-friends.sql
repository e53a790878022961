-- Allows different inviters for the game and the wallet.
alter table invited_players add column way text not null default 'game' check (way in ('game', 'wallet'));
alter table invited_players drop constraint invited_players_pkey, add primary key (player, way);
