-- The former name of a guest, which their device still knows, after a player with X took it.
alter table players add column gave_way text unique;
