-- What has come of an order is asked for with each of its trades.
create index on share_trades (bid);
create index on share_trades (ask);
