-- The price without players' votes, whose effect fades. Votes of AI players change it permanently.
alter table meme_steps add column base double precision not null default 10;

create or replace function meme_price(step meme_steps, now timestamptz) returns double precision language sql immutable as $$
  select step.base + (step.price - step.base) * power(0.5, extract(epoch from now - step.at)::float / 604800)
$$;
