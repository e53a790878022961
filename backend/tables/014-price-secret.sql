-- Random for each city, so that players can't predict prices. No view, procedure or error reveals it.
create table price_secret (
  secret text not null
);
insert into price_secret select string_agg(gen_random_uuid()::text, '') from generate_series(1, 3);

-- The price of an asset at any minute, also in the past. It needs no storage, and restarts don't change it. The middle
-- of each half year is randomly above or below its ends, and so is the middle of each half, down to single minutes.
-- Past prices reveal nothing about the next minute, so players can't win by watching them.
create or replace function price_at(asset text, at timestamptz) returns numeric
language sql stable as $$
  with traded as materialized (
    select floor(seconds_traded(is_coin, at) / 60) as minute from assets where symbol = asset
  ), heights as (
    select wave, number, 'middle' as place, 1 - abs(2 * (minute / 2 ^ wave - number) - 1) as share
    from traded, generate_series(1, 18) wave, lateral (select floor(minute / 2 ^ wave) as number) its
    union all
    select 18, number, 'end', 1 - abs(minute / 2 ^ 18 - number)
    from traded, lateral (values (floor(minute / 2 ^ 18)), (floor(minute / 2 ^ 18) + 1)) ends (number)
  ), chances as materialized (
    select wave, share, encode(sha256(convert_to(concat_ws(' ', secret, asset, wave, number, place), 'UTF8')), 'hex') as dice
    from heights, price_secret
  )
  select round((usual * exp(swing * sum(
    share * sqrt(60 * 2 ^ wave / case when is_coin then 31557600 else 5896800 end) / 2
    * sqrt(-2 * ln((one + 1) / 2 ^ 32)) * cos(2 * pi() * other / 2 ^ 32)
  )))::numeric, 8)
  from assets, chances,
    lateral (select ('x' || left(dice, 8))::bit(32)::bigint as one, ('x' || right(dice, 8))::bit(32)::bigint as other) halves
  where symbol = asset
  group by symbol
$$;
