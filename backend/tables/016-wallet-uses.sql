-- The last block that was read for wallet activity.
create table chain_read (up_to bigint not null);
