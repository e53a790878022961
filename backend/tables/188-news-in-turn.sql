-- The newspaper has several versions of each message. Counts which one is next.
create table news_turns (
  kind text primary key,
  told int not null
);
