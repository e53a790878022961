-- The small cities with the most growth in each past week, by its number.
create table rising_cities (
  week int not null,
  rank int not null,
  owner text not null references players,
  growth int not null,
  prize int not null,
  primary key (week, rank)
);
create index on rising_cities (owner);
create index on my_city_likes (owner) where not counts;
