-- What the buyer of the last partner's share paid for it. The share can't be bought back for less.
alter table partners
  add column bought_for bigint,
  add column bought_in text check (bought_in in ('coins', 'korl'));
update partners set bought_for = bid.price, bought_in = bid.currency
  from (select distinct on (thing) thing, bidder, price, currency from offers
    where kind = 'share' and status = 'sold' order by thing, id desc) bid
  where bid.thing = partners.id and bid.bidder = partners.player;
