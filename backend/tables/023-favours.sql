-- What players got from others for nothing, less what they gave, as it was after their last deal. It fades with time.
create table favours (
  player text primary key references players,
  amount bigint not null,
  at timestamptz not null
);
