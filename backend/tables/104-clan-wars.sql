-- The clan that holds each district this week. It had the most points there at the end of the last week.
create table war_districts (
  district int primary key,
  clan bigint not null references clans on delete cascade
);
