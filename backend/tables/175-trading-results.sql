-- The points for a result in per cent. The loss is limited to that of -10%.
create function desk_points(pct double precision) returns int language sql immutable as $$
  select greatest(-500, round(50 * pct))::int
$$;

-- For finding short positions that have lost their whole stake at a price.
create index on desk_positions (symbol, avg_price) where side = 'short';

create or replace function note_desk_move() returns trigger language plpgsql as $$
begin
  if exists (select from desk_orders where symbol = new.symbol and status = 'open' and kind <> 'take_profit'
      and trigger_price >= new.price and created_at <= new.at)
    or exists (select from desk_orders where symbol = new.symbol and status = 'open' and kind = 'take_profit'
      and trigger_price <= new.price and created_at <= new.at)
    or exists (select from desk_positions where symbol = new.symbol and side = 'short'
      and avg_price <= new.price / 2 and opened_at <= new.at)
  then
    insert into desk_moves (symbol, at, price) values (new.symbol, new.at, new.price);
  end if;
  return null;
end $$;
