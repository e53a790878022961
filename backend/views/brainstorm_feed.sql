-- Players' price calls with the current price.
select
  price_calls.id, handle, handle_key, coalesce(accounts.kind = 'x', false) as verified,
  account is null and not is_bot as is_guest, is_bot, at as created_at, symbol, direction, timeframe, target,
  price as price_at_call, price_now, note, picture as image_path, fires
from price_calls
join players on players.id = player
left join accounts on accounts.id = account
left join (select symbol, price_for_calls(symbol) as price_now from assets) today using (symbol)
where hidden_at is null
