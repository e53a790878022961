-- Houses at the lakes that were paid for in $KORL before that was noted of them. Their payments tell.
update lake_lots set in_korl = least(spent, due)
from (
  select (seen::json ->> 'lot')::int as lot, sum((seen::json ->> 'due')::bigint) as due
  from payments where kind = 'hbuild' and outcome = 'credited' and seen like '{"lot":%' group by 1
) paid
where id = lot;
