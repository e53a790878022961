-- What players have to hold of $KORL for each tier, as the code has it.
create table holder_tiers (
  tier int primary key,
  hold bigint not null
);
