-- Transfers of $KORL within the last hour. For holders, only $KORL counts that has stayed that long.
create table korl_moves (
  tx text not null,
  log int not null,
  block bigint not null,
  at timestamptz not null,
  sender text not null,
  receiver text not null,
  -- In the smallest unit of $KORL.
  korl numeric not null,
  primary key (tx, log)
);
create index on korl_moves (at);
create index on korl_moves (sender);
create index on korl_moves (receiver);
