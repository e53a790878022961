-- AI players. They have neither an account nor a device.
alter table players add column is_neighbour boolean not null
  generated always as (account is null and device is null) stored;
