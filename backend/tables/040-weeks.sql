-- All weeks that the city has closed, with their winners. The week before the city's first has none.
create table weeks (
  number int primary key,
  ended_at timestamptz not null unique,
  -- Who had the biggest empire, and is Mayor now.
  mayor text references players,
  -- Whose city was liked most.
  loved text references players,
  -- Who burned most $KORL.
  burner text references players
);
