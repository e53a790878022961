-- The neighbourhoods that won a week.
create table pretty_blocks (
  week int not null,
  rank int not null,
  block int not null,
  prize bigint not null,
  primary key (week, rank)
);
