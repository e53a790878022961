-- What players have put away at the bank.
create table savings (
  player text primary key references players,
  amount bigint not null check (amount >= 0),
  -- What has lain there since the running day began, and when that was.
  counted bigint not null,
  since timestamptz not null,
  -- What full days have brought so far: still to collect, and collected.
  interest bigint not null,
  earned bigint not null
);
