select null::text as kind, null::text as text, null::timestamptz as at, null::int as x, null::int as y where false
