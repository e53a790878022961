-- Who is where in the hotel. Whoever has reported nothing for a while has left, also while the row is there.
create table hotel_guests (
  player text primary key references players on delete cascade,
  room text not null,
  x int not null,
  y int not null,
  act text not null,
  acted_at timestamptz not null,
  came_at timestamptz not null,
  seen_at timestamptz not null,
  -- The name as it was at the door.
  level int not null,
  style jsonb not null
);
create index on hotel_guests (room, x, y);

-- From now on players miss each other. Those who live here already have just met somebody.
insert into needs (player, act, level, at) select id, 'meet', 100, now() from players where account is not null;
