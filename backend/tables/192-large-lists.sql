-- Players' incomes in the last week in which they earned anything.
create table week_incomes (
  player text primary key references players,
  week date not null,
  coins bigint not null
);
create index on week_incomes (week, coins desc);

-- For finding a company's largest owners and the cheapest offers of a food.
create index on company_shares (company, count desc, player);
create index on food_offers (code, currency, price, id) where qty > 0;

-- The likes of real people, which raise the score.
alter table my_cities add column liked int not null default 0;
update my_cities set liked = (select count(*) from my_city_likes where my_city_likes.owner = my_cities.owner and counts);
