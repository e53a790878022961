-- What each park has paid its owner so far. Whoever opens the game is asked for it, and the ledger is long.
alter table parks add column earned bigint not null default 0;
update parks set earned = coalesce(
  (select sum(delta) from ledger where player = owner and kind in ('park', 'park visitors')), 0);
