-- How far the city has read the chain for what players do with their wallets.
create table chain_read (up_to bigint not null);
