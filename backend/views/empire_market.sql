select null::text as label, null::float8 as pct, null::float8 as mult where false
