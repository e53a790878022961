-- A thing that the player is paying for. It prevents them from paying twice, even by different methods.
alter table payments add column thing text;
