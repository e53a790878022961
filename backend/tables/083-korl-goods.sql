-- Things that players have bought for $KORL for their empires and names.
create table korl_goods (
  player text not null references players,
  code text not null,
  at timestamptz not null,
  -- When it was last used. Only for things like fireworks.
  used_at timestamptz,
  primary key (player, code)
);
