-- The $KORL required for each tier, copied from the code's list.
create table holder_tiers (
  tier int primary key,
  hold bigint not null
);
