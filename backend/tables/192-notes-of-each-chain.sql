-- The last block that was read on each chain for each kind of event. Chain 0 is the public chain of an older city,
-- whose number the next start fills in. Servers of the previous version still write to `chain_followed` and
-- `chain_read`.
create table chain_notes (
  chain bigint not null,
  name text not null,
  up_to bigint not null,
  primary key (chain, name)
);
-- Positions up to the last block of the city's own chain belong to it, as all other chains have more blocks.
insert into chain_notes
  select case when up_to <= (select max(number) from chain_blocks where chain = 1263489612) then 1263489612 else 0 end,
    name, up_to
  from (select name, up_to from chain_followed union all select 'transfers', up_to from chain_read) known;

-- The chain whose vault pays for the week. If the city's own chain had blocks in that week, it was that one.
alter table race_rounds add column chain bigint;
update race_rounds
  set chain = case when week <= (
      select to_timestamp((block->>'time')::float8) from chain_blocks where chain = 1263489612
      order by number desc limit 1
    ) then 1263489612 else 0 end
  where chain_week is not null;
alter table race_rounds drop constraint race_rounds_chain_week_key;
create unique index on race_rounds (chain, chain_week);

-- The chain that a payment was requested on, and that an event happened on.
alter table payments add column chain bigint;
alter table chain_events add column chain bigint;
