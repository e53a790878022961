-- Extends a deadline that other players wait for after downtime. Downtime at night is normal: if a city only opens in
-- the evenings, a full extension would turn a day's rental into six. So only whole days are added. What would have
-- ended during the downtime continues for up to an hour.
create function ends_after(ends timestamptz, lost interval, now timestamptz) returns timestamptz
language sql stable as $$
  select greatest(
    ends + floor(extract(epoch from lost) / 86400) * interval '24 hours',
    least(ends + lost, now + interval '1 hour')
  )
$$;
