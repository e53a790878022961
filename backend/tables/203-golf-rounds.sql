-- The strokes of an unfinished round, so that players can continue it on any device.
create table golf_rounds (
  player text primary key references players,
  day date not null,
  shots json not null
);
