-- Players' offers of limited buildings.
select edition_listings.id, code, serial, handle as seller, kind, days, price
from edition_listings
join editions on editions.id = edition
join players on players.id = seller
where closed_at is null
