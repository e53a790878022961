-- On which networks players were on the last days, by a keyed hash of the address.
create table networks (
  player text not null references players,
  day date not null,
  network text not null,
  primary key (player, day, network)
);
-- Who got something from whom lately: a present, or a bargain.
create table helped (
  helper text not null references players,
  player text not null references players,
  at timestamptz not null,
  primary key (helper, player)
);
create index on helped (player);
-- The same as the amount, but nothing of it fades.
alter table favours add column ever bigint not null default 0;
update favours set ever = amount;
-- The rent that invited friends have brought the player who invited them, the last day of that, the rent of theirs that
-- was counted for it, and when it was last counted.
alter table invited_players
  add column brought bigint not null default 0,
  add column brought_on date,
  add column counted bigint not null default 0,
  add column counted_on date;
update invited_players set counted = earned, brought = case when paid_made then 20000 else 0 end + case
    when paid_level >= 10 then 285000 when paid_level >= 5 then 235000 when paid_level >= 3 then 210000 else 10000 end
  from players where players.id = player and paid_level > 1;
alter table invited_players drop column paid_made;
