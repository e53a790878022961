-- Buildings and vehicles of Vude Dadu and Vuvu Rud.
select map, slot, code, owner from far_places
union all
select null, null, code, player from korl_goods
