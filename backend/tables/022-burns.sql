-- Connects burns of $KORL with the players who requested them, and stores the promised price.
create table burn_codes (
  code text primary key,
  player text not null references players,
  mode text not null check (mode in ('coins', 'gems')),
  -- The price of one $KORL.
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

-- Gems can only buy looks.
alter table players add column gems bigint not null default 0;
