-- Plots for sale. A large building appears once. Businesses can no longer be let.
select
  plot_listings.id, 'sale' as kind, x, y, plots.item, handle as seller, price, korl,
  null::int as days, null::text as tenant, null::timestamptz as end_at, listed_at as created_at,
  (select sum(pct)::int from partners where partners.building = plots.building and since is not null) as shared
from plot_listings
join plots using (x, y)
join players on players.id = owner
where listing = plot_listings.id
