-- What stands on Vude Dadu and Vuvu Rud, and which vehicles move there.
select map, slot, code, owner from far_places
union all
select null, null, code, player from korl_goods
