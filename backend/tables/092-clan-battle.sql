-- The best clan of the week shares a part of the pot.
update prize_rules set clan_bps = 4000;

-- Whoever wins only with the clan has no place. The clan's part is shared by so many.
alter table prizes alter column place drop not null;
alter table prizes add column clan_members int;

-- When the player came into the clan.
alter table clan_fighters add column since timestamptz not null default '-infinity';
