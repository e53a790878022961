-- For quick searches in a city with a hundred thousand players.
create index on clan_fighters (player);
create index on likes (liked, week);
create index on chat_lines (channel, at);
create index on players (created_at);

-- Players whom others may meet: those who own land, are new, or were online within a week.
create view around_lately as
  select owner as player from plots where owner is not null
  union select player from online where until > now() - interval '7 days'
  union select id from players where created_at > now() - interval '7 days';

-- The latest net worth of all players. Avoids computing them all for a player's rank.
create table worths (
  player text primary key references players,
  value bigint not null
);
create index on worths (value);
