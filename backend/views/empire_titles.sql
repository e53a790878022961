-- Players who own or rent a limited building. The most expensive one gives the title.
select distinct on (handle) handle, title
from (
  select code, owner as holder from editions
  union all
  select code, tenant from editions where rented_until > now()
) held
join limited_buildings using (code)
join players on players.id = holder
order by handle, zezo_price desc
