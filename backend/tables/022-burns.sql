-- What ties a burn of $KORL to the player who asked for it, and the price that was promised.
create table burn_codes (
  code text primary key,
  player text not null references players,
  mode text not null check (mode in ('coins', 'gems')),
  -- Of one $KORL.
  dollars numeric not null,
  made_at timestamptz not null
);
create index on burn_codes (player, made_at);

create table burns (
  tx text not null,
  log int not null,
  code text not null references burn_codes,
  at timestamptz not null,
  korl numeric not null,
  coins bigint not null,
  gems bigint not null,
  mult int not null,
  primary key (tx, log)
);
create index on burns (code);
create index on burns (at);

-- They buy looks only.
alter table players add column gems bigint not null default 0;
