-- How far the city has read each chain, for each thing that it follows there. 0 is the public chain of a city from before
-- these notes: its next start knows the number. Servers of the version before write to chain_followed and chain_read.
create table chain_notes (
  chain bigint not null,
  name text not null,
  up_to bigint not null,
  primary key (chain, name)
);
-- The city's own chain has fewer blocks than any other.
insert into chain_notes
  select case when up_to <= (select max(number) from chain_blocks where chain = 1263489612) then 1263489612 else 0 end,
    name, up_to
  from (select name, up_to from chain_followed union all select 'transfers', up_to from chain_read) known;

-- In which chain's vault a week of the race has its number. The city's own chain has had a block in each of its weeks.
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
