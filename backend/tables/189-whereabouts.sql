-- Where players were on the last days: on which networks, and on which devices, by hashes of both.
alter table networks rename to whereabouts;
alter table whereabouts rename column network to place;
alter table whereabouts add column is_device boolean not null default false;
create index on whereabouts (place);
insert into whereabouts select player, current_date, device, true from devices;
drop table devices;
