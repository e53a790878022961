-- Who holds the deeds and palaces that were sold, and what they ask for them.
select contract, token, holder, price from tokens
