-- The name that a guest's device still knows, after somebody whom X vouches for got it.
alter table players add column gave_way text unique;
