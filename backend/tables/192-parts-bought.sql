-- What whoever bought a part from the last partner has paid for it: nobody takes it back for less.
alter table partners
  add column bought_for bigint,
  add column bought_in text check (bought_in in ('coins', 'korl'));
update partners set bought_for = bid.price, bought_in = bid.currency
  from (select distinct on (thing) thing, bidder, price, currency from offers
    where kind = 'share' and status = 'sold' order by thing, id desc) bid
  where bid.thing = partners.id and bid.bidder = partners.player;
