-- Which clan holds a district of the clan wars this week: the one with the most points there when the last week ended.
create table war_districts (
  district int primary key,
  clan bigint not null references clans on delete cascade
);
