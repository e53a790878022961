-- The positions of guests in the hotel. Guests who haven't reported for a while have left, even if their row remains.
create table hotel_guests (
  player text primary key references players on delete cascade,
  room text not null,
  x int not null,
  y int not null,
  act text not null,
  acted_at timestamptz not null,
  came_at timestamptz not null,
  seen_at timestamptz not null,
  -- The guest's name style when they entered.
  level int not null,
  style jsonb not null
);
create index on hotel_guests (room, x, y);

-- Adds the need to meet other players. It starts full for existing players.
insert into needs (player, act, level, at) select id, 'meet', 100, now() from players where account is not null;
