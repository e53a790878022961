-- When the building started to stand there for its current owner. Null for older buildings.
alter table plots add column stands_since timestamptz;

-- The values that clans have built in contested blocks. They decide at the end of the week.
create table war_influence (
  block int not null,
  clan bigint not null references clans on delete cascade,
  influence bigint not null,
  primary key (block, clan)
);

-- The clan that holds each contested block this week.
create table war_control (
  block int primary key,
  clan bigint not null references clans on delete cascade
);
create index on war_control (clan);
