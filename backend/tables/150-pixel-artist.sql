-- What the pixel artist has drawn for players, on the last day that they asked.
create table artist_drawings (
  player text primary key references players,
  day date not null,
  amount int not null
);
