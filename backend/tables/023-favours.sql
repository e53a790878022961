-- The value that players have received from others for nothing, minus what they gave, after their last deal. It fades
-- with time.
create table favours (
  player text primary key references players,
  amount bigint not null,
  at timestamptz not null
);
