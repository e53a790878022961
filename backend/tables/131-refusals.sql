-- What players and clans were refused lately, such as a wish to follow somebody. They ask again after a while.
create table refusals (
  what text not null,
  asker text not null,
  asked text not null,
  at timestamptz not null,
  primary key (what, asker, asked)
);
