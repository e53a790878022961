-- Nobody can like anybody yet.
select null::text as handle, null::int as likes where false
