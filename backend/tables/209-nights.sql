-- When something ends for which other players wait, after the city has stood still for so long. Nights are a part of its days:
-- where the city opens in the evenings, a boat rented for a day would else be away for six of them. So only whole days are
-- given back, and what would have ended meanwhile goes on for an hour, if it had one left.
create function ends_after(ends timestamptz, lost interval, now timestamptz) returns timestamptz
language sql stable as $$
  select greatest(
    ends + floor(extract(epoch from lost) / 86400) * interval '24 hours',
    least(ends + lost, now + interval '1 hour')
  )
$$;
