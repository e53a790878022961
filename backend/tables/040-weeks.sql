-- All closed weeks, with their winners. The week before the city's first one has none.
create table weeks (
  number int primary key,
  ended_at timestamptz not null unique,
  -- The owner of the biggest empire, who becomes Mayor.
  mayor text references players,
  -- The player with the most liked city.
  loved text references players,
  -- The player who burned the most $KORL.
  burner text references players
);
