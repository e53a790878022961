-- What each player has earned in the week in which they earned last.
create table week_incomes (
  player text primary key references players,
  week date not null,
  coins bigint not null
);
create index on week_incomes (week, coins desc);

-- Who owns most of a company, and the cheapest offers of a food.
create index on company_shares (company, count desc, player);
create index on food_offers (code, currency, price, id) where qty > 0;

-- The likes of persons, which add to a small city's score.
alter table my_cities add column liked int not null default 0;
update my_cities set liked = (select count(*) from my_city_likes where my_city_likes.owner = my_cities.owner and counts);
