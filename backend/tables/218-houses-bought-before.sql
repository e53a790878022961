-- Adds the part paid in $KORL for earlier houses at the lakes, based on their payments.
update lake_lots set in_korl = least(spent, due)
from (
  select (seen::json ->> 'lot')::int as lot, sum((seen::json ->> 'due')::bigint) as due
  from payments where kind = 'hbuild' and outcome = 'credited' and seen like '{"lot":%' group by 1
) paid
where id = lot;
