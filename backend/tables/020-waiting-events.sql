-- For finding unprocessed events, which happens every few seconds.
create index on chain_events (tx) where outcome is null;

comment on column refunds.payer is 'For a swap this is Relay''s account: the reference in payments tells whose purchase it was.';
