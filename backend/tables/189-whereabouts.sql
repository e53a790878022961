-- Where players were on the last days: on which networks, and on which devices, by hashes of both. The tables `networks`
-- and `devices` stay as they are for now: servers of the version before write to them while this one is put up.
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
