select slug, name, tagline, true as official,
  (select count(*) from adviser_payments join adviser_tasks using (ref)
    where adviser = slug and delivered_at is not null) as done,
  (select count(*) from adviser_tasks where adviser = slug and applied > 0) as followed,
  -- Breaks ties by the order of the list.
  timestamptz '2026-01-01' - sort * interval '1 second' as created_at,
  'zezo' as category,
  coalesce((select address from chain_contracts where role = 'treasury'), '') as wallet,
  0 as bond, price_usd::float as price_usd, null::float as rating, color,
  array['korl', 'avax'] as accepts, fields, template, looks_inside
from advisers
