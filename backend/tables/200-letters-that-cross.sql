-- Inserts the rows in a fixed order. Otherwise, two players who wrote to each other at the same moment caused a
-- deadlock.
create or replace function note_chat() returns trigger language plpgsql as $$
begin
  insert into chats
    select player, other, new.at from (values (new.sender, new.receiver), (new.receiver, new.sender)) sides (player, other)
    order by player
    on conflict (player, other) do update set at = greatest(chats.at, excluded.at);
  return null;
end $$;
