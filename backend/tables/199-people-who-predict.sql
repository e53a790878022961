-- The number of players who have predicted the stock, without AI traders.
alter table prediction_stocks add column people int not null default 0;
