-- Buildings keep their number when they move or change owners. Only the plot with the building's code has it.
create sequence building_numbers;
alter table plots add building bigint unique;

create function number_building() returns trigger language plpgsql as $$
begin
  if new.item is null or new.item = 'big_part' then
    new.building := null;
  elsif new.building is null then
    new.building := nextval('building_numbers');
  end if;
  return new;
end $$;

create trigger number_building before insert or update of item on plots
  for each row execute function number_building();

update plots set item = item where item is not null;
