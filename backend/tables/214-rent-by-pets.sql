-- What each kind adds to all rent, as a share: players read it before they pay.
alter table pet_kinds add column bonus real not null default 0;
