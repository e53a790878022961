select null::text as handle, null::int as tier where false
