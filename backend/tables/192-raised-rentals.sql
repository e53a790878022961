-- When the price of a rental was raised. Players who loaded the page before don't know the new price.
alter table craft_offers add column raised_at timestamptz;
