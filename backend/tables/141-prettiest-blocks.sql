-- Neighbourhoods that won the weekly prize for beauty.
create table pretty_blocks (
  week int not null,
  rank int not null,
  block int not null,
  prize bigint not null,
  primary key (week, rank)
);
