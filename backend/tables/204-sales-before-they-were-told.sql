-- Deeds and palaces that were sold before the city told their owners are no news: the city's own chain is read from its
-- beginning for whatever is new to follow there.
insert into chain_notes
select chain, sold, up_to from chain_notes
join (values ('nftListed', 'nftSold'), ('palaceListed', 'palaceSold')) new (listed, sold) on name = listed
on conflict do nothing;
