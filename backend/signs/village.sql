select id, owner, name, ask, work, null::int as bed, null::text as crop, null::timestamptz as ready_at from village_homes
union all
select home, null, null, null, null, bed, crop, ready_at from garden_beds
union all
select garden, null, null, id, null, spot, null, null from nft_editions where garden is not null
