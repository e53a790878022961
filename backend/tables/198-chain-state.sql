-- The state of the city's own chains after the highest block number here. A start reads this and only the blocks since.
-- Older blocks remain for queries, and for servers of the previous version.
create table chain_state (
  chain bigint not null,
  -- The same as in the changes of a block.
  kind text not null,
  place text not null,
  value json not null,
  -- The last block that changed the value.
  number int not null,
  primary key (chain, kind, place)
);

create index on chain_blocks (chain, (block->'receipt'->>'transactionHash'));
