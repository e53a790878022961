-- The price of a designed house. All other prices are in the catalogue.
alter table plots add column custom_cost bigint;
