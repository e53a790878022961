-- The share that each kind adds to all rents. Players see it before they pay.
alter table pet_kinds add column bonus real not null default 0;
