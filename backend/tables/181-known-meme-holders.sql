-- Guests cost nothing, so only people of their own and AI traders make a meme popular.
alter table meme_shares add column counts boolean not null default false;
create index on meme_shares (player) where not counts;
