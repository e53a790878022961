-- Styles that players buy with gems. Each start refills this table from the code's list.
create table styles (
  code text primary key,
  kind text not null,
  name text not null,
  gems int not null,
  sort int not null
);

create table owned_styles (
  player text not null references players,
  code text not null,
  at timestamptz not null,
  gems int not null,
  primary key (player, code)
);

alter table players
  -- The styles that the player wears, by kind.
  add column worn jsonb not null default '{}',
  add constraint no_gems check (gems >= 0);
