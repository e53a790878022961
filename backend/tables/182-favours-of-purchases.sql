-- What a purchase in an agent's shop brings both sides, as noted when it was promised. It is taken back if nobody pays.
alter table agent_trades add column buyer_gain numeric not null default 0, add column seller_gain numeric not null default 0;
