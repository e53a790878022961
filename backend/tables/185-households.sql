-- Recent networks of players, as keyed hashes of their addresses.
create table networks (
  player text not null references players,
  day date not null,
  network text not null,
  primary key (player, day, network)
);
-- Players who have recently received gifts or bargains from others.
create table helped (
  helper text not null references players,
  player text not null references players,
  at timestamptz not null,
  primary key (helper, player)
);
create index on helped (player);
-- Like `amount`, but without fading.
alter table favours add column ever bigint not null default 0;
update favours set ever = amount;
-- For the rewards of an inviter: the total so far and its last day, and the friend's rent that was included, and when.
alter table invited_players
  add column brought bigint not null default 0,
  add column brought_on date,
  add column counted bigint not null default 0,
  add column counted_on date;
update invited_players set counted = earned, brought = case when paid_made then 20000 else 0 end + case
    when paid_level >= 10 then 285000 when paid_level >= 5 then 235000 when paid_level >= 3 then 210000 else 10000 end
  from players where players.id = player and paid_level > 1;
alter table invited_players drop column paid_made;
