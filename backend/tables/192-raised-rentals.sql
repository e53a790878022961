-- Since when more is asked for a ride: whoever read the price before doesn't know it yet.
alter table craft_offers add column raised_at timestamptz;
