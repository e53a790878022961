-- What the blocks of the city's own chains have left behind, up to the highest number here: a start reads this and the
-- blocks since. The blocks stay for whoever asks what happened, and for servers of the version before.
create table chain_state (
  chain bigint not null,
  -- As in the changes of a block.
  kind text not null,
  place text not null,
  value json not null,
  -- The block that changed it last.
  number int not null,
  primary key (chain, kind, place)
);

create index on chain_blocks (chain, (block->'receipt'->>'transactionHash'));
