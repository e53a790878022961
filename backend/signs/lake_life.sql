select id, night, likes, earned, null::timestamptz as ends_at, null::bigint as dancers from lake_lots
union all
select lot, null, null, null, ends_at, (select count(*) from lake_dancers where party = id) from lake_parties
