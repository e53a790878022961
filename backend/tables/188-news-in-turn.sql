-- The newspaper says the same things in several ways, which take turns.
create table news_turns (
  kind text primary key,
  told int not null
);
