-- Recent networks and devices of players, as hashes. The tables `networks` and `devices` remain, as servers of the
-- previous version write to them during the update.
create table whereabouts (
  player text not null references players,
  day date not null,
  place text not null,
  is_device boolean not null default false,
  primary key (player, day, place)
);
create index on whereabouts (place);
insert into whereabouts select player, day, network from networks;
insert into whereabouts select player, current_date, device, true from devices on conflict do nothing;
