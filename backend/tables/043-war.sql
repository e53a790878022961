-- Since when a building has stood there for its owner. None: for as long as anybody remembers.
alter table plots add column stands_since timestamptz;

-- What clans have built in the blocks that they fight for, as it will count when the week ends.
create table war_influence (
  block int not null,
  clan bigint not null references clans on delete cascade,
  influence bigint not null,
  primary key (block, clan)
);

-- The clan that holds each of them this week.
create table war_control (
  block int primary key,
  clan bigint not null references clans on delete cascade
);
create index on war_control (clan);
