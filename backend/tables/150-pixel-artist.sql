-- The number of pictures that the pixel artist has drawn for each player on the last day.
create table artist_drawings (
  player text primary key references players,
  day date not null,
  amount int not null
);
