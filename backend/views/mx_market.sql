-- The memes that are traded: none before their market opens.
select '' as ticker, 0.0 as price, 0 as likes, 0 as holders where false
