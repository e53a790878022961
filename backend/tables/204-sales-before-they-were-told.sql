-- Skips notices of deeds and palaces sold before there were such notices. For new kinds of events, the city's own chain
-- is read from its start.
insert into chain_notes
select chain, sold, up_to from chain_notes
join (values ('nftListed', 'nftSold'), ('palaceListed', 'palaceSold')) new (listed, sold) on name = listed
on conflict do nothing;
