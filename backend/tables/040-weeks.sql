-- Every week that the city has closed, and who won it. Nobody won the one before the city began to count.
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
