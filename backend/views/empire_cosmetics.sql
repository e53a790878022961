select null::text as code, null::text as kind, null::text as name, null::int as gems, null::int as sort where false
