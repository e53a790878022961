-- For frequent searches in large tables.
create index on tokens (holder);
create index on creation_mints (maker);
create index on park_items (code);
create index on park_visits (player, day);
create index on park_likes (at);

-- The number of rows that refer to a thing, such as the visits of a park. Counting them for each list would be slow.
create table tallies (
  rows_of text not null,
  thing text not null,
  count int not null,
  primary key (rows_of, thing)
);

-- The argument is the column that refers to the thing.
create function tally() returns trigger language plpgsql as $$
begin
  execute format(
    'insert into tallies select %L, %I, count(*) from added group by 2 order by 2
      on conflict (rows_of, thing) do update set count = tallies.count + excluded.count',
    tg_table_name, tg_argv[0]);
  return null;
end $$;

create trigger tally after insert on park_visits referencing new table as added
  for each statement execute function tally('owner');
create trigger tally after insert on my_city_visits referencing new table as added
  for each statement execute function tally('owner');
create trigger tally after insert on my_city_likes referencing new table as added
  for each statement execute function tally('owner');

insert into tallies
  select 'park_visits', owner, count(*) from park_visits group by owner
  union all select 'my_city_visits', owner, count(*) from my_city_visits group by owner
  union all select 'my_city_likes', owner, count(*) from my_city_likes group by owner;

-- Counts the accounts, as the number of a company's shares depends on it.
create function tally_accounts() returns trigger language plpgsql as $$
declare
  more int := count(new.account) - count(old.account);
begin
  if more <> 0 then
    insert into tallies values ('players', 'with an account', more)
      on conflict (rows_of, thing) do update set count = tallies.count + excluded.count;
  end if;
  return null;
end $$;

create trigger tally_accounts after insert or delete or update of account on players
  for each row execute function tally_accounts();

insert into tallies select 'players', 'with an account', count(*) from players where account is not null;

-- The totals of all owners of a company.
create table company_sums (
  company text primary key,
  holders int not null,
  count int not null,
  -- The owners and shares for $KORL.
  traders int not null,
  traded int not null
);

create function sum_company() returns trigger language plpgsql as $$
begin
  insert into company_sums values (
    coalesce(new.company, old.company),
    (coalesce(new.count, 0) > 0)::int - (coalesce(old.count, 0) > 0)::int,
    coalesce(new.count, 0) - coalesce(old.count, 0),
    (coalesce(new.traded, 0) > 0)::int - (coalesce(old.traded, 0) > 0)::int,
    coalesce(new.traded, 0) - coalesce(old.traded, 0)
  ) on conflict (company) do update set holders = company_sums.holders + excluded.holders,
    count = company_sums.count + excluded.count, traders = company_sums.traders + excluded.traders,
    traded = company_sums.traded + excluded.traded;
  return null;
end $$;

create trigger sum_company after insert or delete or update of count, traded on company_shares
  for each row execute function sum_company();

insert into company_sums
  select company, count(*) filter (where count > 0), sum(count), count(*) filter (where traded > 0), sum(traded)
  from company_shares group by company;

-- Players' conversations, with the time of the last message. Some players have thousands.
create table chats (
  player text not null references players,
  other text not null references players,
  at timestamptz not null,
  primary key (player, other)
);
create index on chats (player, at);
create index on messages (receiver, sender) where not seen;

create function note_chat() returns trigger language plpgsql as $$
begin
  insert into chats values (new.sender, new.receiver, new.at), (new.receiver, new.sender, new.at)
    on conflict (player, other) do update set at = greatest(chats.at, excluded.at);
  return null;
end $$;

create trigger note_chat after insert on messages for each row execute function note_chat();

insert into chats
  select player, other, max(at) from (
    select sender as player, receiver as other, at from messages union all select receiver, sender, at from messages
  ) letters group by player, other;

-- For sorting parks by rating.
create index on parks (((day ->> 'rating')::int), ((day ->> 'rides')::int));

-- The market searches names without accents and case, and shows featured works first.
alter table creations add column plain_name text not null
  generated always as (lower(regexp_replace(normalize(name, NFD), '[\u0300-\u036f]', '', 'g'))) stored;
create index on creations (featured_until) where featured_until is not null;
create index on tokens (contract, price, token) where price > 0;
