-- How many players have predicted something of a stock, without the city's AI traders.
alter table prediction_stocks add column people int not null default 0;
