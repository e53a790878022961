-- For finding the trades of an order.
create index on share_trades (bid);
create index on share_trades (ask);
