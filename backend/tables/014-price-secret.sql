-- Each city has its own, so that nobody can work the prices out ahead. No view, procedure or error tells it.
create table price_secret (
  secret text not null
);
insert into price_secret select string_agg(gen_random_uuid()::text, '') from generate_series(1, 3);

-- The price of an asset at any minute, past ones included. No restart moves it and nobody has to store it: the middle
-- of each half year lies by chance above or below its ends, and so does the middle of each half, down to single
-- minutes. What was seen so far tells nothing about the next minute, else players would only have to watch.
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
