-- Limited buildings, with the lowest asking price, the last sale, and the last day's turnover.
select
  code, name, limited_buildings.blurb, title, supply, zezo_price, limited_buildings.sort,
  (select count(*) from editions where editions.code = limited_buildings.code) as minted,
  floor, last, coalesce(vol24, 0) as vol24
from limited_buildings
join items using (code)
left join (
  select
    editions.code,
    min(price) filter (where kind = 'sale' and closed_at is null) as floor,
    (array_agg(price order by sold_at desc) filter (where kind = 'sale' and sold_at is not null))[1] as last,
    sum(price * coalesce(days, 1)) filter (where sold_at > now() - interval '1 day') as vol24
  from edition_listings join editions on editions.id = edition
  group by editions.code
) trades using (code)
