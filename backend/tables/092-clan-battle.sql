-- The best clan of the week shares a part of the pot.
update prize_rules set clan_bps = 4000;

-- Players who win only with their clan have no place. `clan_members` is how many players share the clan's prize.
alter table prizes alter column place drop not null;
alter table prizes add column clan_members int;

-- When the player came into the clan.
alter table clan_fighters add column since timestamptz not null default '-infinity';
