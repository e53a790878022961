-- Whether the holder is a real person or an AI trader. Others don't count for popularity, as guest accounts are free.
alter table meme_shares add column counts boolean not null default false;
create index on meme_shares (player) where not counts;
