-- Reserves a part of the pot for the best clan of the week.
update prize_rules set clan_bps = 4000;

-- `place` is null for players who only win with their clan. `clan_members` is the number of players who share its
-- prize.
alter table prizes alter column place drop not null;
alter table prizes add column clan_members int;

-- When the player joined the clan.
alter table clan_fighters add column since timestamptz not null default '-infinity';
