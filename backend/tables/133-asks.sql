-- What players and clans have asked of each other lately, such as to follow somebody, and whether that was refused.
create table asks (
  what text not null,
  asker text not null,
  asked text not null,
  at timestamptz not null,
  refused_at timestamptz
);
create index on asks (asker, asked);
