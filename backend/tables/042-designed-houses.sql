-- What the design of a designed house has cost. Everywhere else, the catalogue knows a building's price.
alter table plots add column custom_cost bigint;
