-- The strokes of the round that somebody has begun: whoever leaves the course goes on there, on any device.
create table golf_rounds (
  player text primary key references players,
  day date not null,
  shots json not null
);
