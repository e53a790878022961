-- What sales that aren't paid yet will bring players, by what is sold to whom. It counts until it is paid, or until then.
create table promised_favours (
  thing text not null,
  buyer text not null references players,
  player text not null references players,
  gain bigint not null,
  until timestamptz not null
);
create index on promised_favours (player);
create index on promised_favours (thing);

-- Purchases in agents' shops were noted as if they were paid.
insert into promised_favours
  select ref, buyer, player, gain, now() + interval '1 day' from agent_trades,
    lateral (values (buyer, round(buyer_gain)), (seller, round(seller_gain))) as sides (player, gain)
  where outcome is null and kind = 'item';
update favours set amount = amount - gain
  from (select player, sum(gain) as gain from promised_favours group by player) as promised
  where promised.player = favours.player;
alter table agent_trades drop column buyer_gain, drop column seller_gain;
