-- Recent requests between players and clans, such as to follow a player, and whether they were refused.
create table asks (
  what text not null,
  asker text not null,
  asked text not null,
  at timestamptz not null,
  refused_at timestamptz
);
create index on asks (asker, asked);
