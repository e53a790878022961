-- The total that each park has paid its owner. It is read whenever the owner opens the game, and summing up the long
-- ledger would be slow.
alter table parks add column earned bigint not null default 0;
update parks set earned = coalesce(
  (select sum(delta) from ledger where player = owner and kind in ('park', 'park visitors')), 0);
