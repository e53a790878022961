-- Votes now change the price at once. While it rose slowly, players who saw that could buy without any risk.
insert into meme_steps
  select meme, now(), meme_price(latest, now()), goal
  from (select distinct on (meme) * from meme_steps order by meme, at desc) latest
  on conflict do nothing;
alter table meme_steps drop column goal;

-- The effect of votes halves every week.
create or replace function meme_price(step meme_steps, now timestamptz) returns double precision language sql immutable as $$
  select 10 + (step.price - 10) * power(0.5, extract(epoch from now - step.at)::float / 604800)
$$;
