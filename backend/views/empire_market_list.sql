select
  null::bigint as id, null::text as kind, null::int as x, null::int as y, null::text as item, null::text as seller,
  null::bigint as price, null::bigint as korl, null::int as days, null::text as tenant, null::timestamptz as end_at,
  null::timestamptz as created_at
where false
