-- Whoever owns or rents a limited building; of several titles the one that was dearest.
select distinct on (handle) handle, title
from (
  select code, owner as holder from editions
  union all
  select code, tenant from editions where rented_until > now()
) held
join limited_buildings using (code)
join players on players.id = holder
order by handle, zezo_price desc
